/*
 * Loads the basic modules and can later throw out whatever was added since a remembered state,
 * then load the basics again. keepLoadedModules has to run before the first reload, or nothing
 * counts as fixed and everything is unloaded.
 */
#include "ReloadModules.h"

#include <algorithm>
#include <any>

#include "config.h"
#include "engine/FileUtils.h"
#include "engine/Globals.h"
#include "engine/Log.h"
#include "engine/Modules.h"

namespace {

struct FixedModules {
  std::vector<std::string> loaded, loaders;
} fixedModules;

// Works on a copy of the names, so the loops below can unload while they go through it.
std::vector<std::string> without(std::vector<std::string> names, const std::vector<std::string>& fixed) {
  std::erase_if(names, [&](const std::string& name) {
    return std::find(fixed.begin(), fixed.end(), name) != fixed.end();
  });
  return names;
}

}  // namespace

void preloadModules() {
  loadConfig();
  loadModule("framework.init", [](const std::string&) {
    if (FORBID_NEW_GLOBALS) forbidNewGlobals();
    return std::any();
  });
}

void keepLoadedModules() {
  fixedModules = {loadedModules(), registeredLoaders()};
}

void ReloadModules() {
  for (const std::string& name : without(loadedModules(), fixedModules.loaded)) {
    unloadModule(name);
    print("卸载" + name);
  }
  for (const std::string& name : without(registeredLoaders(), fixedModules.loaders)) {
    removeLoader(name);
    print("卸载" + name);
  }
  forgetFoundFiles();
  // Lifted first, since modules that load again may set globals anew.
  allowNewGlobals();
  preloadModules();
  forbidNewGlobals();
}
