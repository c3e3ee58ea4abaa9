/*
 * Keeps loaded modules and registered loaders in two tables by name. A module is looked up first,
 * then a registered loader is asked, and the caller's own loader last.
 */
#include "engine/Modules.h"

#include <unordered_map>

namespace {

template <class Value>
using Registry = std::unordered_map<std::string, Value>;

Registry<std::any>& modules() {
  static Registry<std::any> loaded;
  return loaded;
}

Registry<ModuleLoader>& loaders() {
  static Registry<ModuleLoader> registered;
  return registered;
}

template <class Value>
std::vector<std::string> names(const Registry<Value>& registry) {
  std::vector<std::string> names;
  for (const auto& entry : registry) names.push_back(entry.first);
  return names;
}

}  // namespace

const std::any& loadModule(const std::string& name, const ModuleLoader& load) {
  if (auto loaded = modules().find(name); loaded != modules().end()) return loaded->second;
  auto registered = loaders().find(name);
  std::any module = registered != loaders().end() ? registered->second(name) : load(name);
  // Stored only once loading is done, so a loader that throws leaves nothing behind and the next
  // call tries again. The reference stays good while other modules are added, until this one is
  // unloaded.
  return modules()[name] = std::move(module);
}

void unloadModule(const std::string& name) {
  modules().erase(name);
}

std::vector<std::string> loadedModules() {
  return names(modules());
}

void addLoader(const std::string& name, ModuleLoader loader) {
  loaders()[name] = std::move(loader);
}

void removeLoader(const std::string& name) {
  loaders().erase(name);
}

std::vector<std::string> registeredLoaders() {
  return names(loaders());
}
