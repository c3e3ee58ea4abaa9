// Paints stand-ins for the pictures, animations and particle files that the layouts name and the real art
// does not hold yet, and links to the real ones, so that the packaged folder is complete.

#include <atomic>
#include <fstream>
#include <iostream>
#include <iterator>
#include <map>
#include <thread>

#include "art/Noise.h"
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

// Changes whenever the program or a shape does, so that everything is painted anew.
uint32_t painterVersion() {
  uint32_t version = hashOf(contentOf("/proc/self/exe"));
  for (const auto& file : fs::directory_iterator(std::string(ART_FOLDER) + "/shapes"))
    version ^= hashOf(contentOf(file.path()));
  return version;
}

// What the last run made: path to the hash of its inputs.
using Manifest = std::map<std::string, uint32_t>;

Manifest readManifest(const fs::path& file) {
  Manifest manifest;
  std::ifstream in(file);
  std::string path;
  for (uint32_t hash; in >> hash && std::getline(in >> std::ws, path);) manifest[path] = hash;
  return manifest;
}

void linkRealArt(const fs::path& real, const fs::path& to) {
  for (const char* folder : {"UI", "TX", "Default"}) {
    if (!fs::exists(real / folder)) continue;
    for (const auto& entry : fs::recursive_directory_iterator(real / folder)) {
      if (!entry.is_regular_file()) continue;
      const fs::path link = to / fs::relative(entry.path(), real);
      if (fs::is_symlink(link) && fs::read_symlink(link) == entry.path()) continue;
      fs::create_directories(link.parent_path());
      fs::remove(link);
      fs::create_symlink(entry.path(), link);
    }
  }
}
}  // namespace

int main(int count, char** words) try {
  Arguments arguments;
  if (!parse(count, words, arguments)) {
    std::cerr << "usage: paint --layouts FOLDER... --real FOLDER --to FOLDER [-j N]\n";
    return 2;
  }
  const fs::path manifestFile = arguments.to / ".painted";
  const Manifest before = readManifest(manifestFile);
  const uint32_t version = painterVersion();
  Manifest now;
  std::vector<Task> tasks;
  for (Task& task : Workshop(readNeeds(arguments.layouts)).tasks()) {
    if (fs::exists(arguments.real / task.path)) continue;
    const uint32_t hash = now[task.path] = hashOf(task.inputs) ^ version;
    const auto old = before.find(task.path);
    const fs::path file = arguments.to / task.path;
    if (old == before.end() || old->second != hash || !fs::exists(file) || fs::is_symlink(file))
      tasks.push_back(std::move(task));
  }
  for (const auto& [path, hash] : before)
    if (!now.contains(path)) fs::remove(arguments.to / path);
  linkRealArt(arguments.real, arguments.to);

  std::atomic<size_t> next = 0;
  std::atomic<bool> failed = false;
  const auto work = [&] {
    for (size_t i; (i = next++) < tasks.size();) try {
        const fs::path file = arguments.to / tasks[i].path;
        if (fs::is_symlink(file)) fs::remove(file);
        tasks[i].make(file);
      } catch (const std::exception& error) {
        std::cerr << tasks[i].path + ": " + error.what() + "\n";
        failed = true;
      }
  };
  std::vector<std::thread> threads;
  for (unsigned i = 0; i < arguments.jobs; ++i) threads.emplace_back(work);
  for (std::thread& thread : threads) thread.join();
  if (failed) return 1;

  fs::create_directories(arguments.to);
  std::ofstream manifest(manifestFile);
  for (const auto& [path, hash] : now) manifest << hash << ' ' << path << '\n';
  std::cout << "painted " << tasks.size() << " of " << now.size() << " files\n";
  return 0;
} catch (const std::exception& error) {
  std::cerr << error.what() << '\n';
  return 1;
}
