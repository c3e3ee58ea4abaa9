/*
 * Brings the client up in layers: search paths, fonts, libraries and modules of the package first,
 * then the download folders in front of them, then a reload of the modules. runApplication relies
 * on startUp having filled `fileUtils`; after startPackaged alone that pointer is null.
 */
#include "startup.h"

#include <google/protobuf/stubs/common.h>

#include "Options.h"
#include "ReloadModules.h"
#include "app/MyApp.h"
#include "app/public/KqFileUtils.h"
#include "app/shared/Windows.h"
#include "app/windowTable.h"
#include "engine/FileUtils.h"
#include "engine/FontFinder.h"
#include "engine/Globals.h"
#include "engine/Log.h"
#include "engine/Modules.h"

namespace {

std::shared_ptr<const KqFileUtils> fileUtils;  // the packaged copy, whatever an update brings

// Compiled into the client; a place in the registry is all that is left of loading them.
void loadCompiled(const std::string& name) {
  loadModule(name, [](const std::string&) { return std::any(); });
}

void loadLibraries() {
  // Stops the program when the protobuf headers it was built with and the linked library do not
  // fit together.
  GOOGLE_PROTOBUF_VERIFY_VERSION;
  for (const char* library : {"socket", "protobuf", "filesystem"}) loadCompiled(library);
}

void searchDownloadsFirst() {
  std::vector<std::string> folders = searchPaths();
  for (const char* folder :
       {"", "/src/", "/res/", "/res/screens", "/res/data", "/src/packages/protobuf", "/src/fight"}) {
    // Each folder goes to the very front, so the last one listed is searched first: src/fight,
    // then the others backwards to the download folder itself, and the packaged paths after them
    // all.
    folders.insert(folders.begin(), downloadFolder() + folder);
  }
  setSearchPaths(std::move(folders));
}

}  // namespace

void startPackaged() {
  setMissingFileNotice(false);
  for (const char* folder :
       {"src/", "res/", "res/screens", "res/data", "src/packages/protobuf", "src/fight"}) {
    addSearchPath(folder);
  }
  describeFonts({{"SIMHEI.TTF", {.lineHeight = 1.14f}},
                 {"huakanglijingheiW8.TTF", {.lineHeight = 1, .bold = true}},
                 {"huakangheiti_w12.TTF", {.lineHeight = 1, .bold = true}}});
  loadLibraries();
  keepLoadedModules();
  preloadModules();
  setWindows(windowTable());
}

void startUp() {
  startPackaged();
  // Must come before the downloads join the search paths, or a downloaded copy could be found
  // instead.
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
  // Reached after an error as well. The local `app` ended with the try block, so the registry's
  // pointer is the one left to let go of here.
  declareGlobal("MyApp", std::shared_ptr<void>());  // closes the display while all that it needs is there
  return ended;
}
