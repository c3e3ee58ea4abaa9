/*
 * Writes lines to the console, each flushed at once. Plain output can be switched off, errors
 * cannot, and their count goes on.
 */
#include "engine/Log.h"

#include <atomic>
#include <cstdio>
#include <mutex>
#include <set>

namespace {

bool printing = true, silent = false;
// Atomic because errors may come from several threads.
std::atomic<size_t> errors = 0;

void writeLine(std::FILE* stream, std::string_view line) {
  std::fwrite(line.data(), 1, line.size(), stream);
  std::fputc('\n', stream);
  std::fflush(stream);
}

}  // namespace

void print(std::string_view line) {
  if (printing && !silent) writeLine(stdout, line);
}

void printInRelease([[maybe_unused]] bool on) {
#ifdef NDEBUG
  printing = on;
#endif
}

void printNothing() {
  silent = true;
}

void logError(std::string_view line) {
  ++errors;
  writeLine(stderr, line);
}

void logErrorOnce(const std::string& line) {
  static std::mutex lock;  // sounds are read beside the frames
  static std::set<std::string> logged;
  // Guards the set and, with it, the printing of a new line.
  const std::lock_guard guard(lock);
  if (logged.insert(line).second) logError(line);
}

size_t loggedErrors() {
  return errors;
}
