/*
 * Looks up relative paths in the folders of the search list and reads files whole. All functions
 * share one Files record: the folders, the places found so far, the package folder and the
 * writable one. Changing the search list or the package folder empties the found places, as they
 * may no longer be the first match.
 */
#include "engine/FileUtils.h"

#include <SDL.h>
#include <sys/stat.h>

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "engine/TextMap.h"

namespace {

struct Files {
  std::vector<std::string> folders = {""};  // the package folder itself
  // Holds only hits; a path that was not found is searched for again each time.
  TextMap<std::string> found;
  std::string package;
  std::string writable = "./";
  bool missingFileNotice = false;
};

Files& files() {
  // Made at the first call, so it is ready even for code that runs before main.
  static Files instance;
  return instance;
}

std::string withSlash(std::string folder) {
  if (!folder.empty() && folder.back() != '/') folder += '/';
  return folder;
}

bool isFile(const std::string& path) {
  struct stat status;
  return stat(path.c_str(), &status) == 0 && S_ISREG(status.st_mode);
}

std::string placeIn(const std::string& folder, std::string_view path) {
  // The empty folder gives the package folder itself; one that starts with a slash is used as it
  // is.
  std::string place = folder.starts_with('/') ? folder : packageFolder() + folder;
  return withSlash(std::move(place)).append(path);
}

}  // namespace

// Compares whole parts between slashes: "UI/../a.png" is refused, "UI/a..b.png" passes. A zero
// byte is refused because the system's calls would end the path there.
bool staysInside(std::string_view path) {
  if (path.empty() || path.front() == '/' || path.find('\0') != path.npos) return false;
  for (size_t start = 0; start <= path.size();) {
    size_t end = std::min(path.find('/', start), path.size());
    if (path.substr(start, end - start) == "..") return false;
    start = end + 1;
  }
  return true;
}

std::string fullPath(std::string_view path) {
  auto& found = files().found;
  // Needs no staysInside: only paths that passed it are ever remembered.
  if (auto known = found.find(path); known != found.end()) return known->second;
  if (!staysInside(path)) return "";
  for (const std::string& folder : files().folders) {
    std::string place = placeIn(folder, path);
    if (isFile(place)) return found.emplace(path, place).first->second;
  }
  return "";
}

std::vector<std::string> allCopies(std::string_view path) {
  std::vector<std::string> copies;
  if (!staysInside(path)) return copies;
  for (const std::string& folder : files().folders) {
    std::string place = placeIn(folder, path);
    if (isFile(place)) copies.push_back(std::move(place));
  }
  return copies;
}

std::optional<std::string> readWhole(const std::string& place) {
  // Opened at its end, so that tellg gives the size.
  std::ifstream file(place, std::ios::binary | std::ios::ate);
  if (!file) return std::nullopt;
  std::string content(static_cast<size_t>(file.tellg()), '\0');
  file.seekg(0);
  file.read(content.data(), static_cast<std::streamsize>(content.size()));
  // Keeps only what was really read, should the file have shrunk meanwhile.
  content.resize(static_cast<size_t>(file.gcount()));
  return content;
}

std::optional<std::string> readFile(std::string_view path) {
  std::string place = fullPath(path);
  if (!place.empty()) return readWhole(place);
  if (files().missingFileNotice) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_WARNING, "File not found", std::string(path).c_str(), nullptr);
  }
  return std::nullopt;
}

const std::vector<std::string>& searchPaths() {
  return files().folders;
}

void setSearchPaths(std::vector<std::string> folders) {
  files().folders = std::move(folders);
  forgetFoundFiles();
}

void addSearchPath(std::string folder) {
  files().folders.push_back(std::move(folder));
  forgetFoundFiles();
}

void forgetFoundFiles() {
  files().found.clear();
}

const std::string& packageFolder() {
  std::string& package = files().package;
  // Worked out at first use, unless setPackageFolder came before. SDL's base path ends with a
  // separator and belongs to the caller, hence SDL_free.
  if (package.empty()) {
    char* base = SDL_GetBasePath();
    package = std::string(base ? base : "./") + "package/";
    SDL_free(base);
  }
  return package;
}

void setPackageFolder(std::string folder) {
  files().package = withSlash(std::move(folder));
  forgetFoundFiles();
}

const std::string& writablePath() {
  return files().writable;
}

void setWritablePath(const std::string& folder) {
  // Throws when the folder cannot be made; the old writable path then stays.
  std::filesystem::create_directories(folder);
  // Absolute, so that a later change of the working directory does not move it.
  files().writable = withSlash(std::filesystem::absolute(folder));
}

void setMissingFileNotice(bool on) {
  files().missingFileNotice = on;
}
