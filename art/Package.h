#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

// One file to make.
struct Task {
  std::string path;    // below the packaged resource folder
  std::string inputs;  // everything its content follows from
  std::function<void(const std::filesystem::path& file)> make;
};

// The packaged resource folder `to`: real art where `real` holds it, stand-ins elsewhere.
class Package {
 public:
  Package(std::filesystem::path real, std::filesystem::path to)
      : real_(std::move(real)), to_(std::move(to)) {}

  // Makes the files that are missing or whose inputs or `version` changed since the last time, on `jobs`
  // threads, links to the real art and removes what nobody asks for any more. Gives the number of files made;
  // throws std::runtime_error when one of them could not be.
  size_t fill(std::vector<Task> tasks, uint32_t version, unsigned jobs) const;

 private:
  void linkRealArt() const;

  std::filesystem::path real_, to_;
};
