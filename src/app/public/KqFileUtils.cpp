/*
 * Removes downloaded files that no longer fit the installed package. `load` gathers the list of
 * files and the build's native version; `deleteOldFiles` compares that version with a stamp from
 * an earlier run and chooses between the listed files and the whole folder.
 */
#include "app/public/KqFileUtils.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "ReloadModules.h"
#include "engine/DataFile.h"
#include "engine/FileUtils.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "info.h"

namespace fs = std::filesystem;

namespace {

// A path that does not exist is no error for `remove_all` and counts as deleted.
bool deleteAll(const fs::path& path) {
  std::error_code error;
  fs::remove_all(path, error);
  if (error) logError("cannot delete " + path.string() + ": " + error.message());
  return !error;
}

}  // namespace

std::string downloadFolder() {
  return writablePath() + "KQdownloaded";
}

void deleteDownloads() {
  deleteAll(downloadFolder());
  forgetFoundFiles();
}

std::shared_ptr<const KqFileUtils> KqFileUtils::load() {
  return loadModule<KqFileUtils>("src.app.public.KqFileUtils", [](const std::string&) {
    auto utils = std::make_shared<KqFileUtils>();
    readDataFile("src/app/public/KqFileUtils.xml", [&](pugi::xml_node root) {
      // Each root that is read replaces the list, so entries from two copies do not add up.
      utils->oldFiles_.clear();
      for (pugi::xml_node file : root.children("file")) {
        utils->oldFiles_.push_back(file.attribute("path").value());
      }
    });
    utils->nativeVersion_ = buildInfo()->native_version;
    return utils;
  });
}

void KqFileUtils::deleteOldFiles() const {
  std::vector<fs::path> old;
  const fs::path folder = downloadFolder();
  for (const std::string& file : oldFiles_) {
    // Joining an absolute path would discard the folder, and ".." would climb out of it, hence the
    // check before anything is deleted.
    if (staysInside(file)) old.push_back(folder / file);
  }
  const std::string stamp = writablePath() + "native_version";
  int lastVersion = nativeVersion_;
  // If there is no stamp, the value keeps the current version and only listed files go. With stamp
  // 3 and build 4, the whole folder goes.
  std::ifstream(stamp) >> lastVersion;
  if (lastVersion != nativeVersion_) old = {folder};

  // Leaves only what is really there, so that modules are not reloaded for nothing.
  std::erase_if(old, [](const fs::path& path) { return !fs::exists(path); });
  // Stops at the first failure. The stamp then stays as it was, and the next run sees the same
  // difference and tries again.
  const bool deleted = std::all_of(old.begin(), old.end(), deleteAll);
  if (deleted) std::ofstream(stamp) << nativeVersion_ << '\n';
  if (!old.empty()) ReloadModules();
}
