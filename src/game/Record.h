#pragma once

#include <map>
#include <pugixml.hpp>
#include <string>
#include <string_view>

// Named values of one thing: a row of a configuration table, an item, the player.
class Record {
 public:
  Record() = default;
  explicit Record(const pugi::xml_node& element);  // one value an attribute
  Record(const Record&) = default;
  Record(Record&&) = default;
  Record& operator=(Record other);

  bool has(std::string_view name) const { return values_.find(name) != values_.end(); }
  const std::string& text(std::string_view name) const;  // empty when there is none
  double number(std::string_view name) const;            // 0 when there is none
  int whole(std::string_view name) const;                // the nearest that an int holds
  void set(const std::string& name, std::string value);
  void set(const std::string& name, double value);
  void add(const std::string& name, double value) { set(name, number(name) + value); }
  void remove(const std::string& name);

  auto begin() const { return values_.begin(); }
  auto end() const { return values_.end(); }

 private:
  std::map<std::string, std::string, std::less<>> values_;
};

// Grows with every change of any record. What keeps the game's data elsewhere calls `changed`.
unsigned long changes();
void changed();
