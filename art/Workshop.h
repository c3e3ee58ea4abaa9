#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "art/Effects.h"
#include "art/Needs.h"
#include "art/Picture.h"

// One file to make.
struct Task {
  std::string path;    // below the packaged resource folder
  std::string inputs;  // everything its content follows from
  std::function<void(const std::filesystem::path& file)> make;
};

// Knows for every path that layouts or tables name what has to lie there.
class Workshop {
 public:
  explicit Workshop(Needs needs);

  std::vector<Task> tasks() const;

 private:
  Picture picture(const std::string& path) const;
  void addPicture(const Picture& picture, std::vector<Task>& tasks) const;
  void addSheet(const std::string& sheet, const std::vector<std::string>& frames,
                std::vector<Task>& tasks) const;
  void addEffect(const std::string& file, const Effect& effect, std::vector<Task>& tasks) const;

  Needs needs_;
  std::map<std::string, Recipe> recipes_;
  Effects effects_;
};
