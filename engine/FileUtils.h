#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Files are named by relative paths ("UI/GeneralUI/a.png") and looked up along the search list: the first
// folder that holds the path wins. Paths come from data, so absolute ones and those with ".." are never
// found.

std::string fullPath(std::string_view path);                // empty when no folder holds the file
std::vector<std::string> allCopies(std::string_view path);  // every folder's copy, in search order
// Whether a path from data stays below the folder that it is looked up in.
bool staysInside(std::string_view path);
std::optional<std::string> readFile(std::string_view path);
// The content of a file whose place in the file system is known.
std::optional<std::string> readWhole(const std::string& place);

const std::vector<std::string>& searchPaths();
void setSearchPaths(std::vector<std::string> folders);
void addSearchPath(std::string folder);  // at the end of the list

// Found places are remembered; forget them when files were added to a search folder or deleted there.
void forgetFoundFiles();

// Relative folders of the search list stand below the package folder, by default `package` beside the
// executable.
const std::string& packageFolder();
void setPackageFolder(std::string folder);

// Where the program may write. Absolute, ends with a slash; made when it is not there.
const std::string& writablePath();
void setWritablePath(const std::string& folder);

// Shows a message box for each file that is read but not there.
void setMissingFileNotice(bool on);
