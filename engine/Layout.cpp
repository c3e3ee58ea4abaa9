/*
 * Finds layout templates by path and builds layouts from them. Slashes and dots lead to one module
 * name, so either spelling finds the same template. A loader hands `layoutTemplate` to the reader
 * as the source of nested pieces, so a nest leads back in here while the outer file is still being
 * read. `create` copies the tree, then gathers its named nodes by their place.
 */
#include "engine/Layout.h"

#include <algorithm>
#include <set>

#include "engine/DataFile.h"
#include "engine/Modules.h"

namespace {

constexpr size_t deepestNest = 32;

LayoutTemplate::Ptr load(const std::string& module, const std::string& file) {
  return loadModule<LayoutTemplate>(module, [&](const std::string&) {
    // Files whose reading is under way, outermost included; one that comes up again would nest
    // without end.
    static std::set<std::string> loading;
    if (!loading.insert(file).second) throw std::runtime_error("the layout nests itself");
    // Takes the file off the set on every way out, also when reading throws.
    std::shared_ptr<void> done(nullptr, [&](void*) { loading.erase(file); });
    if (loading.size() > deepestNest) throw std::runtime_error("layouts are nested too deeply");
    LayoutTemplate::Ptr layout;
    readDataFile(file,
                 [&](const pugi::xml_node& root) { layout = LayoutTemplate::read(root, layoutTemplate); });
    return layout;
  });
}

}  // namespace

LayoutTemplate::Ptr layoutTemplate(std::string_view path) {
  std::string module(path);
  std::replace(module.begin(), module.end(), '/', '.');
  std::string file = module;
  std::replace(file.begin(), file.end(), '.', '/');
  return load(module, file + ".xml");
}

LayoutTemplate::Ptr effectTemplate(const std::string& file) {
  return load(file, file);
}

Layout LayoutTemplate::create() const {
  Layout layout(root_->copyTree());
  if (!fieldNames_) return layout;
  layout.fieldNames_ = fieldNames_;
  layout.fields_.reserve(fieldPlaces_.size());
  size_t place = 0;
  // Counts parents before children, as the reader numbered them: places 0 and 2 keep the root and
  // the third node visited.
  auto keep = [&](const auto& self, const NodePtr& node) -> void {
    if (layout.fields_.size() == fieldPlaces_.size()) return;
    if (place++ == fieldPlaces_[layout.fields_.size()]) layout.fields_.push_back(node);
    for (const NodePtr& child : node->children()) self(self, child);
  };
  keep(keep, layout.root);
  return layout;
}

Node* Layout::operator[](std::string_view name) const {
  if (fieldNames_) {
    auto field = fieldNames_->find(name);
    if (field != fieldNames_->end()) return fields_[field->second].get();
  }
  return root ? root->find(name) : nullptr;
}
