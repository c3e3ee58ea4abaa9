#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Attribute.h"
#include "engine/Geometry.h"
#include "engine/Name.h"
#include "engine/Painter.h"
#include "engine/TextMap.h"
#include "engine/Window.h"

class Node;
class Timeline;
using NodePtr = std::shared_ptr<Node>;

// Sides that a node keeps to when the size of what it stands on changes.
enum class Edge : uint8_t { None, Start, End, Centre };

// A node of the scene: a place, a look that its children share, and the children. A child is drawn over its
// parent and over the children before it. The kinds in engine/nodes add what they show.
class Node : public std::enable_shared_from_this<Node> {
 public:
  Node() = default;
  Node(const Node& other)
      : enable_shared_from_this(other), look_(other.look_) {}  // the look without the tree
  virtual ~Node();
  Node& operator=(const Node&) = delete;

  // The tree.
  const std::string& name() const { return look_.name.str(); }
  Node* parent() const { return parent_; }
  const std::vector<NodePtr>& children() const { return children_; }
  Node* add(NodePtr child);  // answers the child; one that has a parent leaves it first
  template <class Kind>
  Kind* make() {
    return static_cast<Kind*>(add(std::make_shared<Kind>()));
  }
  void removeFromParent();  // the node itself lives at least until the frame ends
  void removeChildren();
  // 0 as built; higher ones are drawn later, and among equals the one that came or was set last.
  void setDrawingOrder(int order);
  bool running() const;  // part of the scene that is shown

  // The first direct child of a name, and the first node of a name below this one, level by level; names on
  // the way to it are parted by dots. A found node is remembered under its name, whatever becomes of it.
  Node* child(std::string_view name) const;
  Node* find(std::string_view path);
  // One that has to be there, as its kind. Where it is not, the console tells so once and a spare node
  // answers, so that a window can go on.
  template <class Kind = Node>
  Kind& at(std::string_view path) {
    if (auto* node = dynamic_cast<Kind*>(find(path))) return *node;
    tellMissing(path);
    static TextMap<std::shared_ptr<Kind>> spares;
    std::shared_ptr<Kind>& spare = spares[std::string(path)];
    if (!spare) spare = std::make_shared<Kind>();
    return *spare;
  }

  // The timeline of the layout whose root this is.
  Timeline& animation();
  void setAnimation(std::shared_ptr<Timeline> animation);

  // Place and look.
  Vec2 position() const { return look_.position; }
  Vec2 scale() const { return look_.scale; }
  Vec2 rotation() const { return look_.rotation; }
  Vec2 anchor() const { return look_.anchor; }
  virtual Size size() const { return look_.size; }
  Rect box() const;  // its size as a rectangle of its own space
  float opacity() const { return look_.opacity; }
  Colour colour() const { return look_.colour; }
  int tag() const { return look_.tag; }
  bool visible() const { return look_.visible; }
  Flip flip() const { return look_.flip; }
  void setName(std::string_view name) { look_.name = Name(name); }
  void setPosition(Vec2 position) { change(look_.position, position); }
  void setScale(float scale) { change(look_.scale, Vec2{scale, scale}); }
  void setScale(Vec2 scale) { change(look_.scale, scale); }
  void setRotation(float degrees) { change(look_.rotation, Vec2{degrees, degrees}); }  // clockwise
  void setRotation(Vec2 degrees) { change(look_.rotation, degrees); }                  // different ones skew
  void setAnchor(Vec2 anchor) { change(look_.anchor, anchor); }
  virtual void setSize(Size size);  // children that keep to its sides follow
  void setOpacity(float opacity) { change(look_.opacity, opacity); }  // 0 to 255
  void setColour(Colour colour) { change(look_.colour, colour); }
  void setVisible(bool visible) { change(look_.visible, visible); }

  // Moves nodes below this root that keep to a side of the display, with all that stands on them. `width` is
  // how much of the canvas that layouts are made for, or of the root's own box, shows; what fills the canvas
  // also fills a display that is wider.
  void keepToEdges(float width, Size canvas);

  // Touch. A node that takes touches keeps what lies below it from getting them.
  virtual bool takesTouch() const { return look_.touch; }
  void setTouch(bool on) { look_.touch = on; }
  void onTap(std::function<void()> action);  // switches touch on; runs when a touch ends where it began
  void tap();                                // what a finished touch does
  static void onEveryTap(std::function<void()> action) { everyTap_ = std::move(action); }
  bool answersTap() const { return takesTouch() && extra_ && extra_->tap; }
  // Runs with true once a finger has rested on the node for a while, and with false when it leaves. Taps go
  // where they went without it; one that became a hold is none.
  void onHold(std::function<void(bool held)> action) { extra().hold = std::move(action); }
  virtual void touched(TouchPhase phase, Vec2 place);    // in this node's space
  virtual bool scrollsFor(Vec2) const { return false; }  // whether a drag in this direction moves it

  // Calls `step` with the seconds that each frame took for as long as it answers true and the node lives.
  void animate(std::function<bool(float)> step);
  static void animateAll(float seconds);

  // Runs when the node becomes part of the shown scene and when it stops to be one.
  virtual void onEnter() {}
  virtual void onExit() {}

  Affine placeInParent() const;
  // Where the children's space begins in this node's, and whether what lies outside its box is cut off.
  virtual Vec2 childOffset() const { return {}; }
  virtual bool clipsChildren() const { return false; }
  Affine placeInScene() const;

  // Whether this node or one below it covers the area, so that nothing behind it shows there.
  virtual bool hides(const Rect& area, const Affine& parent) const;

  // Draws this node and everything below it.
  virtual void draw(Painter& painter, const Affine& parent, Tint tint);

  // Called once a layout file has set everything.
  virtual void built() {}

  // Takes one attribute of a layout file; false when this kind has no such attribute.
  virtual bool set(const Attribute& attribute);

  // A fresh copy of the whole tree with timelines of its own.
  NodePtr copyTree() const;

  // Whether anything that can be seen has changed since the flag was cleared.
  static inline bool changed = true;
  // Lets go of the nodes that were taken out of the tree.
  static void releaseRemoved();

 protected:
  virtual NodePtr copy() const;
  virtual void drawSelf(Painter&, const Affine&, Tint) {}
  void drawChildren(Painter& painter, const Affine& place, Tint tint);
  virtual void childrenChanged() {}
  virtual bool opaque() const { return false; }  // whether its own look fills its box without a gap

  template <class T>
  static void change(T& field, const T& value) {
    if (field == value) return;
    field = value;
    changed = true;
  }

  struct Look {
    Name name;
    Vec2 position, scale{1, 1}, rotation, anchor{0.5f, 0.5f};
    Size size;
    float opacity = 255;
    Colour colour;
    int tag = 0;
    int order = 0;
    Flip flip;
    bool visible = true;
    bool touch = false;
    Edge edgeX = Edge::None, edgeY = Edge::None;
    bool stretchX = false, stretchY = false;
  };
  Look look_;

 private:
  friend class Stage;
  struct Extra {
    TextMap<NodePtr> found;
    std::shared_ptr<Timeline> animation;
    std::function<void()> tap;
    std::function<void(bool)> hold;
    std::vector<std::function<bool(float)>> steps;
    float hidden = 0;    // width off either side of the display when keepToEdges last moved it
    float widened = 1;   // by what keepToEdges has enlarged it
    bool shown = false;  // the root of the shown scene
    bool whole = false;  // a window that has been there with all its pictures
  };
  Extra& extra();
  void followEdges(Vec2 start, Vec2 end);  // how far the sides of what it stands on have come inwards
  void keepToEdges(float hidden, float factor, Size canvas);
  void widen(float factor, Size canvas);
  void tellMissing(std::string_view path) const;
  void insert(NodePtr child);
  std::vector<NodePtr>::iterator placeAmongSiblings();
  void drawWhole(Painter& painter, const Affine& parent, Tint tint);
  void tellEnter();
  void tellExit();

  static inline std::function<void()> everyTap_;

  Node* parent_ = nullptr;
  std::vector<NodePtr> children_;
  std::unique_ptr<Extra> extra_;
};
