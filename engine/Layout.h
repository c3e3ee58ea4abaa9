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

  // One that has to be there, as its kind; see Node::at.
  template <class Kind>
  Kind& at(std::string_view name) const {
    if (auto* node = dynamic_cast<Kind*>((*this)[name])) return *node;
    return (root ? root : std::make_shared<Node>())->template at<Kind>(name);
  }
  Node& at(std::string_view name) const { return at<Node>(name); }

 private:
  friend class LayoutTemplate;
  friend class LayoutReader;

  // Of layouts that keep their own nodes.
  using FieldNames = std::unordered_map<std::string_view, size_t>;
  std::shared_ptr<const FieldNames> fieldNames_;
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
  size_t nodes_ = 0;  // with those of nested pieces
  std::shared_ptr<Layout::FieldNames> fieldNames_;
  std::vector<size_t> fieldPlaces_;  // in the whole tree, a parent before its children
};

// The layout of that path, with slashes or dots: a module, read from the search list when first asked for.
// Throws when there is none that can be built.
LayoutTemplate::Ptr layoutTemplate(std::string_view path);
// The same for an effect file, named as it stands on the search list.
LayoutTemplate::Ptr effectTemplate(const std::string& file);
