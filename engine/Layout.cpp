#include "engine/Layout.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <set>

#include "engine/FileUtils.h"
#include "engine/Log.h"

namespace {

std::unordered_map<std::string, LayoutTemplate::Ptr>& kept() {
  static std::unordered_map<std::string, LayoutTemplate::Ptr> templates;
  return templates;
}

std::string wholeFile(const std::string& file) {
  std::ifstream stream(file, std::ios::binary);
  return {std::istreambuf_iterator<char>(stream), {}};
}

LayoutTemplate::Ptr load(const std::string& file) {
  LayoutTemplate::Ptr& known = kept()[file];
  if (known) return known;
  static std::set<std::string> loading;
  if (!loading.insert(file).second) throw LayoutError(file + ":1: the layout nests itself");
  struct Done {
    const std::string& file;
    ~Done() { loading.erase(file); }
  } done{file};
  std::vector<std::string> copies = allCopies(file);
  if (copies.empty()) throw LayoutError(file + ":1: there is no such file");
  for (const std::string& copy : copies) {
    try {
      return kept()[file] = LayoutTemplate::read(wholeFile(copy), copy, layoutTemplate);
    } catch (const LayoutError& error) {
      // A damaged downloaded copy must not hide the packaged one.
      if (copy == copies.back()) throw;
      print(error.what());
    }
  }
  return nullptr;
}

}  // namespace

LayoutTemplate::Ptr layoutTemplate(std::string_view path) {
  std::string file(path);
  std::replace(file.begin(), file.end(), '.', '/');
  return load(file + ".xml");
}

LayoutTemplate::Ptr effectTemplate(std::string_view file) {
  return load(std::string(file));
}

void forgetLayouts() {
  kept().clear();
}

Layout LayoutTemplate::create() const {
  Layout layout(root_->copyTree());
  if (!fieldNames_) return layout;
  layout.fieldNames_ = fieldNames_;
  layout.fields_.reserve(fieldPaths_.size());
  for (const std::vector<uint16_t>& path : fieldPaths_) {
    const NodePtr* node = &layout.root;
    for (uint16_t place : path) node = &(*node)->children()[place];
    layout.fields_.push_back(*node);
  }
  return layout;
}

Node* Layout::operator[](std::string_view name) const {
  if (fieldNames_) {
    auto field = fieldNames_->find(std::string(name));
    if (field != fieldNames_->end()) return fields_[field->second].get();
  }
  return root ? root->find(name) : nullptr;
}

void Layout::tellMissing(std::string_view name) const {
  static std::set<std::string> told;
  std::string line =
      "No such node in " + (root ? root->name() : "an empty layout") + ": " + std::string(name);
  if (told.insert(line).second) print(line);
}
