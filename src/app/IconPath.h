#pragma once

#include <string>

#include "app/Pieces.h"

// Where the pictures of an icon id lie.
namespace IconPath {

// The large portrait of the master with that icon id.
inline std::string masterBigIcon(int icon) {
  return headPicture(icon, "lihui");
}

}  // namespace IconPath
