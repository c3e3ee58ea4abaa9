#pragma once

#include <map>
#include <string>

#include "engine/Layout.h"

// The layout that a file of this text gives. What it nests comes from `pieces`, by path.
inline Layout buildLayout(const std::string& text, const std::map<std::string, std::string>& pieces = {}) {
  auto read = [&](const auto& self, const std::string& file) -> LayoutTemplate::Ptr {
    pugi::xml_document document;
    document.load_string(file.c_str());
    return LayoutTemplate::read(document.document_element(), [&](std::string_view path) {
      return self(self, pieces.at(std::string(path)));
    });
  };
  return read(read, text)->create();
}
