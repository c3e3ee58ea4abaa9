#pragma once

#include <condition_variable>
#include <deque>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <utility>
#include <vector>

#include "engine/Bitmap.h"

struct PictureFile;

// Reads and decodes picture files on threads of its own.
class Decoder {
 public:
  struct Cut {
    int x, y, width, height;
  };
  struct Job {
    PictureFile* file;      // whose pictures these are
    std::string place;      // in the file system
    bool multiplied;        // as Bitmap::decode takes it
    std::vector<Cut> cuts;  // parts of a sheet; none for the whole picture

    std::vector<Bitmap> pictures;
    std::string fault;  // why there are none
    size_t bytes() const;
  };

  Decoder() = default;
  ~Decoder();

  void add(Job job);
  // The next job, in the order in which they were added, so that textures are filled the same way every time.
  // Waits for it until that time of the clock; none when it comes later, or brings more bytes than that.
  std::optional<Job> take(double until, size_t most);
  size_t underWay() const { return addedJobs_ - takenJobs_; }

 private:
  void work();

  std::mutex mutex_;
  std::condition_variable added_, finished_;
  std::deque<std::pair<size_t, Job>> waiting_;  // by number
  std::map<size_t, Job> done_;
  bool ending_ = false;
  size_t addedJobs_ = 0, takenJobs_ = 0;
  std::vector<std::thread> threads_;
};
