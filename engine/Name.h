#pragma once

#include <string>
#include <string_view>

// A text that is kept once for the whole program: it copies and compares as a pointer. For names and paths,
// which repeat a lot and never change.
class Name {
 public:
  Name() : text_(&none()) {}
  explicit Name(std::string_view text);

  const std::string& str() const { return *text_; }
  bool empty() const { return text_->empty(); }
  bool operator==(const Name&) const = default;

 private:
  static const std::string& none();

  const std::string* text_;
};
