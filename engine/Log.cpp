#include "engine/Log.h"

#include <cstdio>

namespace {

bool printing = true;

void writeLine(std::FILE* stream, std::string_view line) {
  std::fwrite(line.data(), 1, line.size(), stream);
  std::fputc('\n', stream);
  std::fflush(stream);
}

}  // namespace

void print(std::string_view line) {
  if (printing) writeLine(stdout, line);
}

void printInRelease([[maybe_unused]] bool on) {
#ifdef NDEBUG
  printing = on;
#endif
}

void logError(std::string_view line) {
  writeLine(stderr, line);
}
