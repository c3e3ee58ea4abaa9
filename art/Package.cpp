#include "art/Package.h"

#include <algorithm>
#include <atomic>
#include <fstream>
#include <iostream>
#include <map>
#include <mutex>
#include <stdexcept>
#include <thread>

#include "art/Noise.h"

namespace fs = std::filesystem;

namespace {
// What the last run made: path to the hash of its inputs.
using Manifest = std::map<std::string, uint32_t>;

Manifest readManifest(const fs::path& file) {
  Manifest manifest;
  std::ifstream in(file);
  std::string path;
  for (uint32_t hash; in >> hash && std::getline(in >> std::ws, path);) manifest[path] = hash;
  return manifest;
}

// Runs `work` for every number below `count`, and throws the first thing that went wrong.
void runAll(size_t count, unsigned jobs, const std::function<void(size_t)>& work) {
  std::atomic<size_t> next = 0;
  std::mutex lock;
  std::string failure;
  const auto run = [&] {
    for (size_t i; (i = next++) < count;) try {
        work(i);
      } catch (const std::exception& error) {
        const std::lock_guard guard(lock);
        if (failure.empty()) failure = error.what();
      }
  };
  std::vector<std::thread> threads;
  for (unsigned i = 0; i < jobs; ++i) threads.emplace_back(run);
  for (std::thread& thread : threads) thread.join();
  if (!failure.empty()) throw std::runtime_error(failure);
}
}  // namespace

void Package::linkRealArt() const {
  for (const char* folder : {"UI", "TX", "Default", "sound"}) {
    if (!fs::exists(real_ / folder)) continue;
    for (const auto& entry : fs::recursive_directory_iterator(real_ / folder)) {
      if (!entry.is_regular_file()) continue;
      const fs::path link = to_ / fs::relative(entry.path(), real_);
      if (fs::is_symlink(link) && fs::read_symlink(link) == entry.path()) continue;
      fs::create_directories(link.parent_path());
      fs::remove(link);
      fs::create_symlink(entry.path(), link);
    }
  }
}

size_t Package::fill(std::vector<Task> tasks, uint32_t version, unsigned jobs) const {
  const fs::path manifestFile = to_ / ".painted";
  const Manifest before = readManifest(manifestFile);
  Manifest now;
  std::erase_if(tasks, [&](const Task& task) {
    if (fs::exists(real_ / task.path)) return true;
    const uint32_t hash = now[task.path] = hashOf(task.inputs) ^ version;
    const auto old = before.find(task.path);
    const fs::path file = to_ / task.path;
    return old != before.end() && old->second == hash && fs::exists(file) && !fs::is_symlink(file);
  });
  for (const auto& [path, hash] : before)
    if (!now.contains(path)) fs::remove(to_ / path);
  linkRealArt();
  // Whoever misspells a picture's path in a layout finds it here.
  for (const Task& task : tasks)
    if (!before.empty() && !before.contains(task.path)) std::cout << "New stand-in: " << task.path << '\n';
  // A run that breaks off must not leave half of its files listed as done.
  fs::remove(manifestFile);
  runAll(tasks.size(), jobs, [&](size_t i) {
    const fs::path file = to_ / tasks[i].path;
    fs::create_directories(file.parent_path());
    fs::remove(file);  // never write through a link
    tasks[i].make(file);
  });
  fs::create_directories(to_);
  std::ofstream manifest(manifestFile);
  for (const auto& [path, hash] : now) manifest << hash << ' ' << path << '\n';
  return tasks.size();
}
