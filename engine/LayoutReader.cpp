/*
 * Builds a layout template from the XML of one file, in a single walk that counts nodes, notes the
 * named ones and applies attributes through `Node::set`. The timeline is put aside on the way and
 * read last, since its tracks point at nodes by their path in the finished tree. Nested layouts
 * come as templates through `pieces_` and are copied in. Values that cannot be read throw
 * `std::invalid_argument` further down, which `guarded` turns into a `DataError` for the element.
 */
#include <algorithm>
#include <pugixml.hpp>
#include <type_traits>

#include "engine/DataFile.h"
#include "engine/Layout.h"
#include "engine/nodes/Armature.h"
#include "engine/nodes/Button.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Meters.h"
#include "engine/nodes/Panel.h"
#include "engine/nodes/Particles.h"
#include "engine/nodes/Picture.h"
#include "engine/nodes/ScrollView.h"
#include "engine/nodes/TextInput.h"

namespace {

// Null for an unknown kind, which `readChildren` reports. "nest" is not among these because its
// node comes from another template.
NodePtr makeNode(std::string_view kind) {
  switch (key(kind)) {
    case key("node"): return std::make_shared<Node>();
    case key("picture"):
    case key("sprite"): return std::make_shared<Picture>();
    case key("label"): return std::make_shared<Label>();
    case key("button"): return std::make_shared<Button>();
    case key("checkbox"): return std::make_shared<CheckBox>();
    case key("scroll"): return std::make_shared<ScrollView>();
    case key("pageview"): return std::make_shared<PageView>();
    case key("list"): return std::make_shared<ListView>();
    case key("slider"): return std::make_shared<Slider>();
    case key("panel"): return std::make_shared<Panel>();
    case key("input"): return std::make_shared<TextInput>();
    case key("atlas"): return std::make_shared<AtlasLabel>();
    case key("bar"): return std::make_shared<ProgressBar>();
    case key("armature"): return std::make_shared<Armature>();
    case key("particle"): return std::make_shared<Particles>();
    default: return nullptr;
  }
}

constexpr int deepest = 64;
constexpr size_t mostNodes = 20000;  // a layout with its nested pieces; the largest screen has some 2000

}  // namespace

// Turns the elements of one file into nodes.
class LayoutReader {
 public:
  explicit LayoutReader(const LayoutTemplate::Pieces& pieces) : pieces_(pieces) {}

  LayoutTemplate::Ptr read(const pugi::xml_node& top) {
    if (std::string_view(top.name()) != "root") fail(top, "a layout begins with <root>");

    auto layout = std::make_shared<LayoutTemplate>();
    layout->root_ = std::make_shared<Node>();
    // The root is the first entry and has place 0; `readTrack` counts on finding it there.
    own_.push_back({top.attribute("name").value(), layout->root_.get(), nodes_++});
    for (const pugi::xml_attribute& attribute : top.attributes()) {
      std::string_view name = attribute.name();
      // The root takes only these three through `set`; "fields" is a switch for the reader and is
      // looked at once the tree stands.
      if (name == "name" || name == "width" || name == "height") {
        guarded(top, [&] { return layout->root_->set({attribute.name(), attribute.value()}); });
      } else if (name != "fields") {
        fail(top, "<root> has no attribute \"" + std::string(name) + '"');
      }
    }
    pugi::xml_node timeline;
    readChildren(top, *layout->root_, timeline);
    if (timeline) readTimeline(timeline, *layout->root_);
    // The total lets an outer layout that nests this one go on counting without walking the copy.
    layout->nodes_ = nodes_;
    if (top.attribute("fields").as_bool()) keepFields(*layout);
    return layout;
  }

 private:
  // A node of this layout under the name that the file gives it.
  struct Own {
    // Points into the XML document, so it must not outlive the reading.
    std::string_view name;
    Node* node;
    size_t place;  // in the whole tree, a parent before its children
  };

  [[noreturn]] static void fail(const pugi::xml_node& at, const std::string& cause) {
    throw DataError(at, cause);
  }

  // Turns a value that cannot be read into an error with its line.
  template <class Read>
  static std::invoke_result_t<Read> guarded(const pugi::xml_node& at, Read read) {
    try {
      return read();
    } catch (const std::invalid_argument& error) {
      fail(at, error.what());
    }
  }

  void readChildren(const pugi::xml_node& parent, Node& into, pugi::xml_node& timeline) {
    // The root's children are at depth 1, so 64 levels below the root are allowed.
    if (++depth_ > deepest) fail(parent, "nodes are nested too deeply");
    for (const pugi::xml_node& element : parent.children()) {
      std::string_view kind = element.name();
      // Just the first timeline directly under the root is taken. A second or deeper one goes on
      // as a node and is refused.
      if (kind == "timeline" && depth_ == 1 && !timeline) {
        timeline = element;
        continue;
      }
      // The place is taken before the children are read, so a parent has a smaller one than they
      // have.
      Own own = {element.attribute("name").value(), nullptr, nodes_++};
      if (own.name.empty()) fail(element, "a node needs a name");
      NodePtr node = kind == "nest" ? readNest(element) : makeNode(kind);
      if (!node) fail(element, "there is no node kind \"" + std::string(kind) + '"');
      if (kind != "nest") readAttributes(element, *node);
      if (nodes_ > mostNodes) fail(element, "the layout has too many nodes");
      own.node = node.get();
      // Entered before the children, which keeps `own_` in rising order of place;
      // `LayoutTemplate::create` finds its fields in one pass because of that.
      own_.push_back(own);
      // A nest may have children too; they follow those that its piece brought along.
      readChildren(element, *node, timeline);
      // By now the node has its attributes and children, but no parent yet.
      node->built();
      into.add(std::move(node));
    }
    --depth_;
  }

  void readAttributes(const pugi::xml_node& element, Node& node) {
    guarded(element, [&] {
      for (const pugi::xml_attribute& attribute : element.attributes()) {
        if (!node.set({attribute.name(), attribute.value()})) {
          throw std::invalid_argument('<' + std::string(element.name()) + "> has no attribute \"" +
                                      attribute.name() + '"');
        }
      }
    });
  }

  // The nest has no node of its own: a copy of the piece's root takes its place, and the
  // attributes of the nest are set over those that the piece gave it.
  NodePtr readNest(const pugi::xml_node& element) {
    std::string_view path = element.attribute("layout").value();
    if (path.empty()) fail(element, "a nest needs a layout");
    LayoutTemplate::Ptr piece;
    try {
      piece = pieces_(path);
    } catch (const std::runtime_error& error) {
      // Wraps the inner message, so that the error names the nesting element as well as the cause
      // within the piece.
      fail(element, std::string("the nested layout cannot be built: ") + error.what());
    }
    // `readChildren` has counted the nest already, and the piece's root stands in for it: with 5
    // nodes so far, a piece of 10 makes 14. Checked before the copy, so that no oversized tree is
    // built.
    nodes_ += piece->nodes_ - 1;
    if (nodes_ > mostNodes) fail(element, "the layout has too many nodes");
    NodePtr node = piece->create().root;
    float speed = 1;
    guarded(element, [&] {
      for (const pugi::xml_attribute& attribute : element.attributes()) {
        Attribute value(attribute.name(), attribute.value());
        if (value.key == key("layout")) continue;
        if (value.key == key("speed")) {
          speed = value.number();
        } else if (!node->set(value)) {
          throw std::invalid_argument("<nest> has no attribute \"" + std::string(value.name()) + '"');
        }
      }
    });
    // Set even if the nest names no speed, which then makes it 1. `animation` makes an empty
    // timeline for a piece without one.
    node->animation().setSpeed(speed);
    return node;
  }

  // Maps names to indexes into `fieldPlaces_`. With a name used twice the first node keeps it, but
  // the second still takes up a place, so the indexes after it stay right.
  void keepFields(LayoutTemplate& layout) const {
    layout.fieldNames_ = std::make_shared<Layout::FieldNames>();
    layout.fieldNames_->reserve(own_.size());
    layout.fieldPlaces_.reserve(own_.size());
    for (const Own& own : own_) {
      const std::string& name = own.node->name();  // an armature has its own
      // The map's keys are views and outlive the document, so a name that differs from the node's
      // is kept through `Name` instead of pointing into the XML.
      layout.fieldNames_->emplace(name == own.name ? name : Name(own.name).str(), layout.fieldPlaces_.size());
      layout.fieldPlaces_.push_back(own.place);
    }
  }

  // Child indexes from the root down: the third child of the root's first child gives 0, 2. The
  // root itself gives an empty path. The cap on nodes keeps the indexes within 16 bits.
  std::vector<uint16_t> pathOf(const Node* node) const {
    std::vector<uint16_t> path;
    for (; node->parent(); node = node->parent()) {
      const std::vector<NodePtr>& siblings = node->parent()->children();
      auto place =
          std::find_if(siblings.begin(), siblings.end(), [&](const NodePtr& n) { return n.get() == node; });
      path.insert(path.begin(), static_cast<uint16_t>(place - siblings.begin()));
    }
    return path;
  }

  void readTimeline(const pugi::xml_node& element, Node& root) {
    auto data = std::make_shared<TimelineData>();
    float speed = 1;
    guarded(element, [&] {
      for (const pugi::xml_attribute& attribute : element.attributes()) {
        Attribute value(attribute.name(), attribute.value());
        switch (value.key) {
          case key("duration"): data->duration = value.whole(); break;
          case key("speed"): speed = value.number(); break;
          default:
            throw std::invalid_argument("<timeline> has no attribute \"" + std::string(value.name()) + '"');
        }
      }
    });
    // Checked before ranges and tracks are read, as both are measured against the duration.
    if (data->duration < 0) fail(element, "a timeline cannot end before it begins");
    for (const pugi::xml_node& part : element.children()) {
      std::string_view kind = part.name();
      if (kind == "range") {
        data->ranges.push_back(readRange(part, data->duration));
      } else if (kind == "track") {
        data->tracks.push_back(readTrack(part, data->duration));
      } else {
        fail(part, "a timeline holds ranges and tracks, not \"" + std::string(kind) + '"');
      }
    }
    root.setAnimation(std::make_shared<Timeline>(std::move(data), root, speed));
  }

  FrameRange readRange(const pugi::xml_node& element, int duration) const {
    return guarded(element, [&] {
      FrameRange range = {element.attribute("name").value(),
                          Attribute("from", element.attribute("from").value()).whole(),
                          Attribute("to", element.attribute("to").value()).whole()};
      // Both ends count as inside: with a duration of 60, 0 to 60 and 60 to 60 pass, 30 to 61 does
      // not.
      if (range.first < 0 || range.last < range.first || range.last > duration) {
        throw std::invalid_argument("the range lies outside the timeline");
      }
      return range;
    });
  }

  Track readTrack(const pugi::xml_node& element, int duration) const {
    return guarded(element, [&] {
      Track track;
      std::string_view name = element.attribute("node").value();
      auto target =
          std::find_if(own_.begin() + 1, own_.end(), [&](const Own& own) { return own.name == name; });
      if (target == own_.end())
        throw std::invalid_argument("the track's node \"" + std::string(name) + "\" is missing");
      track.target = pathOf(target->node);
      // The position in this list becomes the `Property`, so the words must stay in the order of
      // that enumeration.
      track.property = static_cast<Property>(
          Attribute("property", element.attribute("property").value())
              .oneOf({"position", "scale", "rotation", "opacity", "anchor", "picture"}));
      for (const pugi::xml_node& frame : element.children()) {
        track.keys.push_back(readKey(frame, track.property));
        int at = track.keys.back().frame;
        // Frames must rise strictly: 0, 10, 20 passes, 0, 10, 10 does not. The last key may lie on
        // the duration itself.
        bool ordered = track.keys.size() < 2 || track.keys[track.keys.size() - 2].frame < at;
        if (!ordered || at < 0 || at > duration)
          throw std::invalid_argument("key frames must rise within the timeline");
      }
      if (track.keys.empty()) throw std::invalid_argument("a track needs key frames");
      return track;
    });
  }

  static KeyFrame readKey(const pugi::xml_node& element, Property property) {
    KeyFrame key;
    for (const pugi::xml_attribute& attribute : element.attributes()) {
      Attribute value(attribute.name(), attribute.value());
      switch (value.key) {
        // The leading colons reach the function `key`, which the local key frame hides.
        case ::key("frame"): key.frame = value.whole(); break;
        case ::key("tween"): key.tween = value.flag(); break;
        case ::key("sheet"): key.sheet = value.kept(); break;
        case ::key("curve"): {
          // Four numbers carry the curve's two points: 0.2, 0, 0.8, 1 gives from (0.2, 0) and to
          // (0.8, 1).
          Rect points = value.rect();
          key.curved = true;
          key.from = {points.x, points.y};
          key.to = {points.width, points.height};
          break;
        }
        case ::key("value"):
          // For a picture track the value is a text; for the others it is a number or a pair.
          if (property == Property::Picture) {
            key.image = value.kept();
          } else {
            key.value = value.pairOrOne();
          }
          break;
        default:
          throw std::invalid_argument("a key frame has no attribute \"" + std::string(value.name()) + '"');
      }
    }
    return key;
  }

  // Held by reference, so the caller's function must outlive the reader.
  const LayoutTemplate::Pieces& pieces_;
  std::vector<Own> own_;
  size_t nodes_ = 0;  // so far, with those of nested pieces
  int depth_ = 0;
};

LayoutTemplate::Ptr LayoutTemplate::read(const pugi::xml_node& root, const Pieces& pieces) {
  // Takes a fresh reader for each file, since the node list, count and depth belong to one file.
  return LayoutReader(pieces).read(root);
}
