#pragma once

#include <functional>
#include <memory>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/Node.h"
#include "engine/Timeline.h"

class LayoutTemplate;

// A built layout, or a view on a node that somebody holds: its root, its timeline, and every node below by
// name.
class Layout {
 public:
  Layout() = default;
  explicit Layout(NodePtr root) : root(std::move(root)) {}

  NodePtr root;
  Timeline& animation() const { return root->animation(); }

  // The node of that name, or null.
  Node* operator[](std::string_view name) const;

  // The node of that name as its kind. A layout that lacks it, or has another kind there, is told once on the
  // console and answered with a spare node, so that a window can go on.
  template <class Kind>
  Kind& at(std::string_view name) const {
    if (auto* node = dynamic_cast<Kind*>((*this)[name])) return *node;
    tellMissing(name);
    static std::vector<std::shared_ptr<Kind>> spares;
    return *spares.emplace_back(std::make_shared<Kind>());
  }
  Node& at(std::string_view name) const { return at<Node>(name); }

 private:
  friend class LayoutTemplate;
  void tellMissing(std::string_view name) const;

  std::shared_ptr<const std::unordered_map<std::string, size_t>>
      fieldNames_;  // of layouts that keep their own nodes
  std::vector<NodePtr> fields_;
};

// A layout file, read once and copied for every use.
class LayoutTemplate {
 public:
  using Ptr = std::shared_ptr<const LayoutTemplate>;
  // Finds the piece that a layout nests by its dotted path.
  using Pieces = std::function<Ptr(std::string_view path)>;

  // Throws DataError.
  static Ptr read(const pugi::xml_node& root, const Pieces& pieces);

  Layout create() const;

 private:
  friend class LayoutReader;

  NodePtr root_;
  std::shared_ptr<std::unordered_map<std::string, size_t>> fieldNames_;
  std::vector<std::vector<uint16_t>> fieldPaths_;  // from the root, a place among the children of each level
};

// The layout of that path, with slashes or dots: a module, read from the search list when first asked for.
// Throws when there is none that can be built.
LayoutTemplate::Ptr layoutTemplate(std::string_view path);
// The same for an effect file, named as it stands on the search list.
LayoutTemplate::Ptr effectTemplate(const std::string& file);
