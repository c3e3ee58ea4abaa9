#pragma once

#include <string>

// Where the pictures of an icon id lie.
namespace IconPath {

// The large portrait of the master with that icon id.
inline std::string masterBigIcon(const std::string& icon) {
  return "UI/icon/lihui/" + icon + ".png";
}

}  // namespace IconPath
