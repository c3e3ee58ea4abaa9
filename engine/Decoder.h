#pragma once

#include <condition_variable>
#include <deque>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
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
  // The next job that is done; waits for it until that time of the clock. None when it comes later, or brings
  // more bytes than that.
  std::optional<Job> take(double until, size_t most);
  size_t underWay() const { return underWay_; }

 private:
  void work();

  std::mutex mutex_;
  std::condition_variable added_, finished_;
  std::deque<Job> waiting_, done_;
  bool ending_ = false;
  size_t underWay_ = 0;  // added but not taken yet
  std::vector<std::thread> threads_;
};
