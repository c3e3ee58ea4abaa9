// Makes stand-ins for the sounds, and for the pictures, animations and particle files that the layouts name,
// as far as the real art does not hold them yet, and links to the real ones, so that the packaged folder is
// complete.

#include <fstream>
#include <iostream>
#include <iterator>
#include <thread>

#include "art/Noise.h"
#include "art/Sounds.h"
#include "art/Workshop.h"

namespace fs = std::filesystem;

namespace {
struct Arguments {
  std::vector<fs::path> layouts;
  fs::path real, to;
  unsigned jobs = std::max(1u, std::thread::hardware_concurrency());
};

bool parse(int count, char** words, Arguments& arguments) {
  for (int i = 1; i < count; ++i) {
    const std::string word = words[i];
    if (word == "--layouts") {
      while (i + 1 < count && words[i + 1][0] != '-') arguments.layouts.emplace_back(words[++i]);
    } else if (i + 1 == count) {
      return false;
    } else if (word == "--real") {
      arguments.real = fs::absolute(words[++i]);
    } else if (word == "--to") {
      arguments.to = words[++i];
    } else if (word == "-j") {
      arguments.jobs = static_cast<unsigned>(std::max(1, std::atoi(words[++i])));
    } else {
      return false;
    }
  }
  return !arguments.layouts.empty() && !arguments.real.empty() && !arguments.to.empty();
}

std::string contentOf(const fs::path& file) {
  std::ifstream in(file, std::ios::binary);
  return {std::istreambuf_iterator<char>(in), {}};
}

// Changes whenever the program, a shape or a person does, so that everything is painted anew.
uint32_t painterVersion() {
  uint32_t version =
      hashOf(contentOf("/proc/self/exe")) ^ hashOf(contentOf(std::string(ART_FOLDER) + "/people.txt"));
  for (const auto& file : fs::directory_iterator(std::string(ART_FOLDER) + "/shapes"))
    version ^= hashOf(contentOf(file.path()));
  return version;
}

}  // namespace

int main(int count, char** words) try {
  Arguments arguments;
  if (!parse(count, words, arguments)) {
    std::cerr << "usage: paint --layouts FOLDER... --real FOLDER --to FOLDER [-j N]\n";
    return 2;
  }
  std::vector<Task> tasks = soundTasks();  // the longest ones first
  for (Task& task : Workshop(readNeeds(arguments.layouts)).tasks()) tasks.push_back(std::move(task));
  const size_t made = Package(arguments.real, arguments.to).fill(tasks, painterVersion(), arguments.jobs);
  std::cout << "painted " << made << " of " << tasks.size() << " files\n";
  return 0;
} catch (const std::exception& error) {
  std::cerr << error.what() << '\n';
  return 1;
}
