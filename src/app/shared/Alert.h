#pragma once

#include <functional>
#include <string>

// The dialog over everything else that asks for a choice or tells something that must be read.
namespace Alert {

enum Kind { TYPE_OK, TYPE_YES_NO };

// The callback gets true for yes and OK.
void show(const std::string& title, const std::string& text, Kind kind = TYPE_OK,
          std::function<void(bool yes)> answer = {});

}  // namespace Alert
