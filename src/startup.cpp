#include "startup.h"

#include <google/protobuf/stubs/common.h>

#include <algorithm>

#include "Options.h"
#include "app/MyApp.h"
#include "app/public/KqFileUtils.h"
#include "config.h"
#include "engine/FileUtils.h"
#include "engine/Globals.h"
#include "engine/Log.h"
#include "engine/Modules.h"

namespace {

struct FixedModules {
  std::vector<std::string> loaded, loaders;
} fixedModules;

std::shared_ptr<const KqFileUtils> fileUtils;  // the packaged copy, whatever an update brings

// Compiled into the client; a place in the registry is all that is left of loading them.
void loadCompiled(const std::string& name) {
  loadModule(name, [](const std::string&) { return std::any(); });
}

void loadLibraries() {
  GOOGLE_PROTOBUF_VERIFY_VERSION;
  for (const char* library : {"socket", "protobuf", "filesystem"}) loadCompiled(library);
}

void loadFramework() {
  loadModule("framework.init", [](const std::string&) {
    if (FORBID_NEW_GLOBALS) forbidNewGlobals();
    return std::any();
  });
}

void preload() {
  loadConfig();
  loadFramework();
}

void searchDownloadsFirst() {
  std::vector<std::string> folders = searchPaths();
  for (const char* folder :
       {"", "/src/", "/res/", "/res/screens", "/res/data", "/src/packages/protobuf", "/src/fight"}) {
    folders.insert(folders.begin(), downloadFolder() + folder);
  }
  setSearchPaths(std::move(folders));
}

std::vector<std::string> without(std::vector<std::string> names, const std::vector<std::string>& fixed) {
  std::erase_if(names, [&](const std::string& name) {
    return std::find(fixed.begin(), fixed.end(), name) != fixed.end();
  });
  return names;
}

}  // namespace

void startPackaged() {
  setMissingFileNotice(false);
  for (const char* folder :
       {"src/", "res/", "res/screens", "res/data", "src/packages/protobuf", "src/fight"}) {
    addSearchPath(folder);
  }
  loadLibraries();
  fixedModules = {loadedModules(), registeredLoaders()};
  preload();
}

void startUp() {
  startPackaged();
  fileUtils = KqFileUtils::load();
  searchDownloadsFirst();
  declareGlobal("ReloadModules", std::function<void()>(ReloadModules));
  ReloadModules();
  loadCompiled("app.public.GlobalHelper");
}

bool runApplication(const Options& options) {
  bool ended = false;
  try {
    const std::shared_ptr<MyApp> app = MyApp::create(options);
    declareGlobal("MyApp", app);
    fileUtils->deleteOldFiles();
    app->run(options.scene);
    ended = true;
  } catch (const std::exception& error) {
    logError(error.what());
  }
  declareGlobal("MyApp", std::shared_ptr<void>());  // closes the display while all that it needs is there
  return ended;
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
  allowNewGlobals();
  preload();
  forbidNewGlobals();
}
