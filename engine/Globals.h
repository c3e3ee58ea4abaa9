#pragma once

#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>

// Values that the whole program knows by name, so that data files can set and ask for them.
using GlobalValue = std::variant<bool, double, std::string, std::function<void()>, std::shared_ptr<void>>;

// Sets a global. Throws when it holds another kind of value, and when it is new while new ones are forbidden.
void setGlobal(const std::string& name, GlobalValue value);

void allowNewGlobals();
void forbidNewGlobals();

const GlobalValue* findGlobal(const std::string& name);  // null when there is none

// Makes a global, also while new ones are forbidden. The reference stays good and follows every change.
GlobalValue& declareGlobal(const std::string& name, GlobalValue value);

template <class T>
const T& declareGlobal(std::string_view name) {
  return std::get<T>(declareGlobal(std::string(name), T()));
}
