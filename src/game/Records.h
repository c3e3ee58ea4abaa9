#pragma once

#include <iterator>
#include <list>

#include "game/Record.h"

// Records known by their "id", in the order in which they came. One keeps its place in memory until it is
// removed.
class Records {
 public:
  Record* find(int id);  // null when there is none
  const Record* find(int id) const { return const_cast<Records*>(this)->find(id); }
  Record& of(int id);  // a new one when there is none
  Record& add(Record record);
  Record& addFirst(Record record);
  void remove(int id);
  int neighbour(int id, int by) const;  // who stands so many places from there, round the end
  void clear();

  size_t size() const { return all_.size(); }
  bool empty() const { return all_.empty(); }
  Record& front() { return all_.front(); }
  const Record& front() const { return all_.front(); }
  Record& operator[](size_t place);
  const Record& operator[](size_t place) const { return const_cast<Records&>(*this)[place]; }
  auto begin() { return all_.begin(); }
  auto end() { return all_.end(); }
  auto begin() const { return all_.begin(); }
  auto end() const { return all_.end(); }

 private:
  std::list<Record> all_;
};
