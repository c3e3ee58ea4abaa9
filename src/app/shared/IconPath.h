#pragma once

#include <string>

#include "app/shared/Pieces.h"

// Where the pictures of an icon id lie.
namespace IconPath {

// The large portrait of the master with that icon id.
inline std::string masterBigIcon(int icon) {
  return headPicture(icon, "lihui");
}

// The plate of a row of the table "st_grade".
inline std::string gradePlate(const Record& grade) {
  return "UI/HeroUI/InfoUI/InfoUI_baseMap_class_0" + grade.text("colour") + ".png";
}

}  // namespace IconPath
