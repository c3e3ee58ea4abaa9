/*
 * Keeps named values in one table for the whole program, where a global's kind is settled by its
 * first value and later values have to match it.
 */
#include "engine/Globals.h"

namespace {

struct Globals {
  std::unordered_map<std::string, GlobalValue> values;
  bool newAllowed = true;
};

// Made on first use, so other files can declare globals while their own statics are being set up.
Globals& globals() {
  static Globals instance;
  return instance;
}

}  // namespace

void setGlobal(const std::string& name, GlobalValue value) {
  if (!globals().newAllowed && !findGlobal(name))
    throw std::runtime_error("global " + name + " is not declared");
  declareGlobal(name, std::move(value));
}

void allowNewGlobals() {
  globals().newAllowed = true;
}

void forbidNewGlobals() {
  globals().newAllowed = false;
}

const GlobalValue* findGlobal(const std::string& name) {
  auto found = globals().values.find(name);
  return found == globals().values.end() ? nullptr : &found->second;
}

GlobalValue& declareGlobal(const std::string& name, GlobalValue value) {
  auto [global, isNew] = globals().values.try_emplace(name, value);
  if (isNew) return global->second;
  // Beyond catching mistakes, this keeps references into the variant good: assigning the same kind
  // changes the value in place.
  if (global->second.index() != value.index()) {
    throw std::runtime_error("global " + name + " holds another kind of value");
  }
  return global->second = std::move(value);
}
