#pragma once

// Counts what a benchmark allocates. Replaces the program's allocation, so only its one source file includes
// this.

#include <cstdlib>
#include <new>

inline size_t allocations = 0;

void* operator new(size_t size) {
  ++allocations;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept {
  std::free(memory);
}
void operator delete(void* memory, size_t) noexcept {
  std::free(memory);
}
