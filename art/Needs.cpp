/*
 * Gathers from the XML layouts what each picture, armature and particle file has to be. readNeeds
 * sorts the files it finds and feeds their root elements to one Reader, which recurses through the
 * nodes and merges everything into a single Needs. Several nodes may name the same picture, so the
 * order of files and nodes decides some ties.
 */
#include "art/Needs.h"

#include <algorithm>
#include <cstdio>
#include <iostream>
#include <pugixml.hpp>

namespace fs = std::filesystem;

namespace {
class Reader {
 public:
  Needs needs;

  void read(const pugi::xml_node& element) {
    const std::string kind = element.name();
    if (kind == "button") {
      add(element, "normal", Role::Button);
      add(element, "pressed", Role::Button, State::Pressed, "normal");
      add(element, "disabled", Role::Button, State::Disabled, "normal");
    } else if (kind == "checkbox") {
      add(element, "back", Role::Tab);
      add(element, "back-selected", Role::Tab, State::Pressed, "back");
      add(element, "cross", Role::Mark, State::Selected, "back");
      add(element, "back-disabled", Role::Tab, State::Disabled, "back");
      add(element, "cross-disabled", Role::Mark, State::Disabled, "back");
    } else if (kind == "slider") {
      add(element, "track", Role::Track);
      add(element, "progress", Role::Bar);
      add(element, "thumb", Role::Button);
    } else if (kind == "key") {
      if (std::string(element.parent().attribute("property").value()) == "picture")
        add(element, "value", Role::Picture);
    } else if (kind == "armature") {
      // Nodes sharing a file share one entry. A movement loops if at least one node loops it, and
      // a missing `loop` counts as looping.
      Armature& armature = needs.armatures[element.attribute("file").value()];
      armature.name = element.attribute("armature").value();
      armature.movements[element.attribute("movement").value()] |=
          std::string(element.attribute("loop").value()) != "no";
    } else if (kind == "particle") {
      needs.particles.insert(element.attribute("file").value());
    } else {
      add(element, "image",
          kind == "atlas"    ? Role::Digits
          : kind == "bar"    ? Role::Bar
          : kind == "sprite" ? Role::Sprite
                             : Role::Picture);
    }
    for (const auto& child : element.children()) read(child);
  }

 private:
  // Merges one attribute's picture into its Need; `normal` names the attribute that holds the
  // control's resting picture.
  void add(const pugi::xml_node& element, const char* attribute, Role role, State state = State::Normal,
           const char* normal = "") {
    const std::string path = element.attribute(attribute).value();
    if (path.empty()) return;
    // Asked before operator[] below, which creates the entry.
    const bool known = needs.pictures.contains(path);
    Need& need = needs.pictures[path];
    const std::string of = element.attribute(normal).value();
    // The lowest state wins and the first node wins a tie: a picture met as Disabled and later as
    // Pressed becomes Pressed.
    if (!known || state < need.state) {
      need.role = role;
      need.state = state;
      need.of = of == path ? "" : of;
      if (of == path) need.state = State::Normal;
      need.node = element.attribute("name").value();
    }
    const std::string sheet = element.attribute("sheet").value();
    if (sheet.empty())
      need.alone = true;
    else
      need.sheet = sheet;
    const double width = element.attribute("width").as_double(),
                 height = element.attribute("height").as_double();
    // The node's size is not that of its digits or thumb, so these count as unsized.
    const bool ownSize = role == Role::Digits || std::string(attribute) == "thumb";
    if (width > 0 && height > 0 && !ownSize) {
      // Compared by area and replaced as a pair: after 100 by 40, a node of 60 by 80 wins with
      // 4800 against 4000.
      if (width * height > need.width * need.height) need.width = width, need.height = height;
    } else {
      need.sized = false;
    }
    Box in;
    // Twice the left margin plus the middle is the texture width the insets imply; the widest
    // wins, and the later on a tie.
    if (std::sscanf(element.attribute("insets").value(), "%lf %lf %lf %lf", &in.x, &in.y, &in.width,
                    &in.height) == 4 &&
        in.x >= 0 && in.y >= 0 && in.x * 2 + in.width >= need.insets.x * 2 + need.insets.width)
      need.insets = in;
    // Without a `cell` the earlier values stay.
    std::sscanf(element.attribute("cell").value(), "%lf %lf", &need.cellWidth, &need.cellHeight);
  }
};
}  // namespace

Needs readNeeds(const std::vector<fs::path>& layoutFolders) {
  std::vector<fs::path> files;
  for (const fs::path& folder : layoutFolders)
    for (const auto& entry : fs::recursive_directory_iterator(folder))
      if (entry.path().extension() == ".xml") files.push_back(entry.path());
  // Directory iteration has no fixed order; sorting keeps the merge repeatable.
  std::sort(files.begin(), files.end());
  Reader reader;
  for (const fs::path& file : files) {
    pugi::xml_document document;
    const auto result = document.load_file(file.c_str());
    if (result)
      reader.read(document.document_element());
    else
      std::cerr << file.string() << ": " << result.description() << '\n';
  }
  // A member of a local is not moved implicitly.
  return std::move(reader.needs);
}
