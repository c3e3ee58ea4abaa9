#pragma once

#include <any>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

// A module is data (build flags, a layout, a table) loaded by its dotted name, at most once, and kept until
// it is unloaded. The next call then loads it anew, from the first folder of the search list that holds it.

using ModuleLoader = std::function<std::any(const std::string& name)>;

// A loader registered under the module's name is asked before `load`.
const std::any& loadModule(const std::string& name, const ModuleLoader& load);

// The module's data as a T, which `load(name)` answers as a shared pointer.
template <class T, class Load>
std::shared_ptr<const T> loadModule(const std::string& name, const Load& load) {
  using Data = std::shared_ptr<const T>;
  const ModuleLoader loadData = [&](const std::string& n) -> std::any { return Data(load(n)); };
  const std::any& module = loadModule(name, loadData);
  if (const Data* data = std::any_cast<Data>(&module)) return *data;
  throw std::runtime_error("module " + name + " holds something else than was asked for");
}

void unloadModule(const std::string& name);
std::vector<std::string> loadedModules();

void addLoader(const std::string& name, ModuleLoader loader);
void removeLoader(const std::string& name);
std::vector<std::string> registeredLoaders();
