/*
 * Keeps records in a linked list, so that pointers to them outlast adding and removing others. The
 * price is that finding one by ID or place walks through the list.
 */
#include "game/Records.h"

#include <algorithm>
#include <stdexcept>

Record* Records::find(int id) {
  auto found = std::find_if(all_.begin(), all_.end(), [id](const Record& r) { return r.whole("id") == id; });
  return found == all_.end() ? nullptr : &*found;
}

Record& Records::of(int id) {
  if (Record* known = find(id)) return *known;
  Record fresh;
  fresh.set("id", id);
  return add(std::move(fresh));
}

// Does not look for the same ID: find answers with the first such record, remove takes them all.
Record& Records::add(Record record) {
  all_.push_back(std::move(record));
  changed();
  return all_.back();
}

Record& Records::addFirst(Record record) {
  all_.push_front(std::move(record));
  changed();
  return all_.front();
}

Record& Records::operator[](size_t place) {
  if (place >= all_.size()) throw std::out_of_range("there is no record " + std::to_string(place + 1));
  return *std::next(all_.begin(), static_cast<std::ptrdiff_t>(place));
}

void Records::remove(int id) {
  if (all_.remove_if([id](const Record& r) { return r.whole("id") == id; })) changed();
}

void Records::clear() {
  all_.clear();
  changed();
}

int Records::neighbour(int id, int by) const {
  auto here = std::find_if(all_.begin(), all_.end(), [id](const Record& r) { return r.whole("id") == id; });
  const auto count = static_cast<int>(all_.size());
  const auto place = static_cast<int>(std::distance(all_.begin(), here));
  // Adding count keeps the sum from going negative: of 5 records, one step back from place 0 is (0
  // - 1 + 5) % 5 = 4. The list must not be empty.
  return (*this)[static_cast<size_t>((place + by % count + count) % count)].whole("id");
}
