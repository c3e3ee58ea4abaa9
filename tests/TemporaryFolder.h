/*
 * Gives a test a directory of its own below the system's temporary one, made by the constructor
 * and deleted with its contents by the destructor, with files named relative to it.
 */
#pragma once

#include <stdlib.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>

// A folder to fill with files; gone with the object.
class TemporaryFolder {
 public:
  TemporaryFolder() {
    // mkdtemp writes the real name over the six X, so it needs a buffer that can be changed.
    root_ = mkdtemp((std::filesystem::temp_directory_path() / "client-XXXXXX").string().data());
  }
  ~TemporaryFolder() { std::filesystem::remove_all(root_); }
  // A copy would delete the folder while the other still uses it.
  TemporaryFolder(const TemporaryFolder&) = delete;
  TemporaryFolder& operator=(const TemporaryFolder&) = delete;

  std::string path(const std::string& file) const { return root_ + "/" + file; }
  void write(const std::string& file, const std::string& text) const {
    std::filesystem::create_directories(std::filesystem::path(path(file)).parent_path());
    std::ofstream(path(file), std::ios::binary) << text;
  }
  std::string read(const std::string& file) const {
    // A file that is not there reads as an empty text.
    std::ifstream in(path(file), std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
  }

 private:
  std::string root_;
};
