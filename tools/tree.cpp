/*
 * Loads a layout XML file with pugixml and writes it as tab-separated text, one line per visited
 * node, parents before their children. Each line starts with the layout path, the parent's name
 * and the node's kind, then seven fixed columns, then the remaining attributes as name=value. The
 * recursion passes only the path, node and stream, so each line is built from its node and that
 * node's parent.
 */
#include "tools/tree.h"

#include <array>
#include <cstdio>
#include <pugixml.hpp>
#include <sstream>
#include <stdexcept>
#include <string_view>

namespace {

// The attribute that names what a kind shows first.
std::string_view mainResource(std::string_view kind) {
  if (kind == "button") return "normal";
  if (kind == "checkbox") return "back";
  if (kind == "slider") return "track";
  if (kind == "armature") return "armature";
  if (kind == "nest") return "layout";
  if (kind == "particle") return "file";
  return "image";
}

std::string cell(std::string_view value, std::string_view empty = "-") {
  if (value.empty()) return std::string(empty);
  std::string text;
  for (char c : value) {
    if (c == '\n') {
      text += "\\n";
    } else {
      // Tabs and newlines inside a value would split a column or a record.
      text += c == '\t' ? ' ' : c;
    }
  }
  return text;
}

// A digit strip's box follows its text.
std::string atlasSize(const pugi::xml_node& node, std::string_view column) {
  float width = 0, height = 0;
  if (std::sscanf(node.attribute("cell").value(), "%f %f", &width, &height) != 2) return "";
  // A cell of "12 20" with text "100" gives width 36 and height 20; the length is counted in
  // bytes.
  if (column == "width") width *= static_cast<float>(std::string_view(node.attribute("text").value()).size());
  std::ostringstream text;
  text << (column == "width" ? width : height);
  return text.str();
}

void printNode(const std::string& path, const pugi::xml_node& node, std::ostream& out) {
  std::string_view kind = node.name();
  // Returning before the recursion drops the whole subtree too.
  if (kind == "timeline") return;
  bool root = kind == "root";
  const char* text = kind == "button" ? "title" : "text";
  std::array<std::string_view, 7> columns = {"name", mainResource(kind), text, "width", "height", "x", "y"};
  out << path << '\t' << (root ? "-" : node.parent().attribute("name").value()) << '\t' << kind;
  for (size_t i = 0; i < columns.size(); ++i) {
    bool place = i >= 5 && !root;
    // data() needs null-terminated names, which holds because every column is a string literal.
    std::string value = node.attribute(columns[i].data()).value();
    if (value.empty() && kind == "atlas" && (i == 3 || i == 4)) value = atlasSize(node, columns[i]);
    if (value.empty() && kind == "input" && i == 2) value = node.attribute("placeholder").value();
    out << '\t' << cell(value, place ? "0" : "-");
  }
  for (const auto& attribute : node.attributes()) {
    bool printed = false;
    // Compares names, not values, so a placeholder shown in the text column appears again here.
    for (std::string_view column : columns) printed |= column == attribute.name();
    if (!printed) out << '\t' << attribute.name() << '=' << cell(attribute.value());
  }
  out << '\n';
  for (const auto& child : node.children()) printNode(path, child, out);
}

}  // namespace

void printTree(const std::string& layoutPath, const std::string& file, std::ostream& out) {
  pugi::xml_document document;
  pugi::xml_parse_result result = document.load_file(file.c_str());
  // Throws before any output is written.
  if (!result) throw std::runtime_error(file + ": " + result.description());
  printNode(layoutPath, document.document_element(), out);
}
