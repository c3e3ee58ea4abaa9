#pragma once

#include <string>
#include <vector>

#include "art/Effects.h"
#include "art/Needs.h"
#include "art/Package.h"
#include "art/Picture.h"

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
