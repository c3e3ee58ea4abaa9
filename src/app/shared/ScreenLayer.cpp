#include "app/shared/ScreenLayer.h"

#include <algorithm>

#include "app/shared/CurrencyBar.h"
#include "app/shared/KQutil.h"
#include "app/shared/Pieces.h"
#include "app/shared/Tips.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "app/shared/placeOnDisplay.h"
#include "engine/DataFile.h"
#include "engine/FileUtils.h"
#include "engine/Motion.h"
#include "engine/Stage.h"
#include "engine/nodes/Button.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/ScrollView.h"
#include "game/words.h"

namespace {

constexpr float dimBehindPopup = 150, dimBehindScreen = 210;
constexpr float scrollingTime = 0.2f;

void scroll(ScrollView& view, float distance) {
  tween(view, scrollingTime, [&view, distance, done = 0.0f](float t) mutable {
    view.scrollBy(distance * t - done);
    done = distance * t;
  });
}

bool closes(const std::string& name) {
  return name == "Button_X" || name == "Button_back" || name == "Button_close";
}

// Hands on what the data file of the layout's folder says about it, if anything.
void readRules(const std::string& path, const std::function<void(const pugi::xml_node&)>& read) {
  std::string file = "windows/" + path.substr(0, path.find('/')) + ".xml";
  if (fullPath(file).empty()) return;
  readDataFile(file, [&](const pugi::xml_node& windows) {
    pugi::xml_node window = windows.find_child_by_attribute("window", "layout", path.c_str());
    if (window) read(window);
  });
}

}  // namespace

ScreenLayer::ScreenLayer(const std::string& path) {
  setName(path);
  uimap = KQutil::createSceneNode(path);
  add(uimap.root);
  readRules(path, [this](const pugi::xml_node& window) {
    popup_ = window.attribute("popup").as_bool();
    result_ = window.attribute("result").as_bool();
    scene_ = window.attribute("scene").as_string();
    closesOutside_ = window.attribute("tap-outside").as_bool();
    dim_ = window.attribute("dim").as_float();
    if (const char* heard = window.attribute("sound").as_string(nullptr)) sound = heard;
    read(window);
  });
  wireButtons(*uimap.root);
  ownCover_ = takeCover();
  cover(dim_ > 0 ? dim_ : popup_ && !ownCover_ ? dimBehindPopup : 0);
  follow([this] { showCurrencies(uimap); });
  if (!popup_) return;
  if (!closable_ || closesOutside_) cover_->onTap([this] { close(); });
  frame_ = make<Panel>();
  frame_->setDrawingOrder(-1);
}

// The panel that a layout begins with to darken what lies below stays behind the window while the rest opens.
bool ScreenLayer::takeCover() {
  Node* first = uimap.root.get();
  while (!first->children().empty()) first = first->children().front().get();
  auto* panel = dynamic_cast<Panel*>(first);
  if (!panel || !panel->filled() || !panel->visible() || panel->size().width < Stage::get().size().height)
    return false;
  uimap.root->find(panel->name());  // goes on answering to its name
  panel->setAnchor({0, 0});
  panel->setPosition({0, 0});
  KQutil::changeParent(*panel, *this);
  cover_ = panel;
  return true;
}

void ScreenLayer::read(const pugi::xml_node& window) {
  for (const pugi::xml_node& rule : window.children()) {
    switch (key(rule.name())) {
      case key("hide"): hide(rule.child_value()); break;
      case key("fill"):
        for (const pugi::xml_attribute& value : rule.attributes())
          fill(*uimap.root, value.name(), withPlayerValues(value.value()));
        break;
      case key("pin"):
        for (const std::string& name : words(rule.attribute("node").value())) {
          for (const char* how : {"edge", "stretch"}) {
            if (pugi::xml_attribute value = rule.attribute(how)) at(name).set({how, value.value()});
          }
        }
        break;
      case key("inside"):
        for (const std::string& name : words(rule.attribute("node").value()))
          inside_.emplace_back(&at(name), at(name).position());
        break;
      case key("put"): put(rule); break;
      case key("move"):
        for (const std::string& name : words(rule.attribute("node").value())) {
          Node& node = at(name);
          node.setPosition(node.position() +
                           Vec2{rule.attribute("dx").as_float(), rule.attribute("dy").as_float()});
        }
        break;
      case key("widen"): {
        auto& view = at<ScrollView>(rule.attribute("node").value());
        view.setInner({rule.attribute("to").as_float(), view.size().height});
        break;
      }
      case key("clip"):
        KQutil::clip(at(rule.attribute("node").value()), at(rule.attribute("to").value()));
        break;
      case key("close"):
        wire(rule, [this] { close(); });
        closable_ = true;
        break;
      case key("open"):
        wire(rule, [this, target = std::string(rule.attribute("window").value()),
                    instead = rule.attribute("instead").as_bool()] {
          if (instead) close();
          openWindow(target);
        });
        break;
      case key("say"):
        wire(rule, [text = std::string(rule.attribute("text").value())] { showTip(text); });
        break;
      case key("scroll"): {
        auto& view = at<ScrollView>(rule.attribute("view").value());
        wire(rule, [&view, by = rule.attribute("by").as_float()] { scroll(view, by); });
        break;
      }
      case key("play"): play(rule); break;
      case key("tabs"): wireTabs(rule); break;
      case key("list"): fillList(rule); break;
      default: throw DataError(rule, "a window has no rule \"" + std::string(rule.name()) + '"');
    }
  }
}

void ScreenLayer::wire(const pugi::xml_node& rule, const std::function<void()>& action) {
  for (const std::string& path : words(rule.attribute("node").value())) {
    Node& control = at(path);
    onPieceTap(control, action);
    wired_.push_back(&control);
  }
}

void ScreenLayer::hide(const std::string& names) {
  for (const std::string& name : words(names)) fill(*uimap.root, name, "-");
}

// Builds a panel into the empty node that waits for it, or into the middle of a node with a box. Its own
// rules hold there too.
void ScreenLayer::put(const pugi::xml_node& rule) {
  std::string layout = rule.attribute("layout").value();
  if (!windowExists(layout)) return;
  Node& place = at(rule.attribute("in").value());
  Layout panel = KQutil::createSceneNode(layout);
  Node& root = *place.add(panel.root);
  root.setPosition({place.size().width / 2 + rule.attribute("x").as_float(),
                    place.size().height / 2 + rule.attribute("y").as_float()});
  root.setScale(rule.attribute("scale").as_float(1));
  panels_.emplace_back(&root, root.scale().x);
  if (const char* name = rule.attribute("name").as_string(nullptr)) root.setName(name);

  std::swap(uimap, panel);
  std::shared_ptr<void> done(nullptr, [&](void*) { std::swap(uimap, panel); });  // a broken rule throws
  readRules(layout, [this](const pugi::xml_node& window) { read(window); });
  done.reset();
  for (const pugi::xml_attribute& value : rule.attributes())
    fill(root, value.name(), withPlayerValues(value.value()));
}

// Plays the timelines of nested pieces, or the layout's own.
void ScreenLayer::play(const pugi::xml_node& rule) {
  std::vector<Node*> pieces;
  for (const std::string& name : words(rule.attribute("node").value())) pieces.push_back(&at(name));
  if (pieces.empty()) pieces = {uimap.root.get()};
  bool loop = rule.attribute("loop").as_bool(true);
  std::string range = rule.attribute("range").value();
  for (Node* piece : pieces) {
    if (range.empty()) {
      piece->animation().play(loop);
    } else {
      piece->animation().play(range, loop);
    }
  }
}

// Each tab excludes the others and shows its nodes in place of those that it hides. Tabs that fold start with
// none chosen, and a tap on the chosen one puts it away.
void ScreenLayer::wireTabs(const pugi::xml_node& tabs) {
  struct Tab {
    Node* box;
    std::vector<Node*> shows, hides;
    std::vector<std::pair<std::string, std::string>> fills;
  };
  auto all = std::make_shared<std::vector<Tab>>();
  auto nodes = [this](const char* names) {
    std::vector<Node*> found;
    for (const std::string& name : words(names)) {
      if (Node* node = uimap.root->find(name)) found.push_back(node);
    }
    return found;
  };
  for (const pugi::xml_node& tab : tabs.children("tab")) {
    all->push_back({&at(tab.attribute("box").value()),
                    nodes(tab.attribute("shows").value()),
                    nodes(tab.attribute("hides").value()),
                    {}});
    for (const pugi::xml_attribute& value : tab.child("fill").attributes())
      all->back().fills.emplace_back(value.name(), value.value());
  }
  bool folds = tabs.attribute("fold").as_bool();
  auto choose = [all, folds, root = uimap.root.get(),
                 now = std::make_shared<size_t>(all->size())](size_t tapped) {
    size_t chosen = folds && tapped == *now ? all->size() : tapped;
    *now = chosen;
    for (const Tab& tab : *all) {
      for (Node* node : tab.shows) node->setVisible(false);
      for (Node* node : tab.hides) node->setVisible(true);
    }
    for (size_t i = 0; i < all->size(); ++i) {
      if (auto* box = dynamic_cast<CheckBox*>((*all)[i].box)) box->setSelected(i == chosen);
    }
    if (chosen == all->size()) return;
    for (Node* node : (*all)[chosen].shows) node->setVisible(true);
    for (Node* node : (*all)[chosen].hides) node->setVisible(false);
    for (const auto& [name, value] : (*all)[chosen].fills) fill(*root, name, withPlayerValues(value));
  };
  for (size_t i = 0; i < all->size(); ++i) {
    onPieceTap(*(*all)[i].box, [choose, i] { choose(i); });
    wired_.push_back((*all)[i].box);
  }
  if (!all->empty()) choose(folds ? all->size() : 0);
}

// The buttons of a row lead where the row leads.
void ScreenLayer::leadOn(const Node& row, const std::string& window) {
  for (const NodePtr& child : row.children()) {
    leadOn(*child, window);
    if (!dynamic_cast<Button*>(child.get())) continue;
    child->onTap([window] { openWindow(window); });
    wired_.push_back(child.get());
  }
}

void ScreenLayer::fillList(const pugi::xml_node& list) {
  auto& view = at<ScrollView>(list.attribute("in").value());
  if (list.attribute("across").as_bool()) view.setHorizontal(true);
  std::vector<pugi::xml_node> rows(list.children("row").begin(), list.children("row").end());
  std::string target = list.attribute("open").value();
  growList(view, list.attribute("layout").value(), rows.size(), list.attribute("step").as_float(),
           [&](Node& row, size_t i) {
             for (const pugi::xml_attribute& value : rows[i].attributes())
               fill(row, value.name(), withPlayerValues(value.value()));
             if (target.empty()) return;
             onPieceTap(row, [target] { openWindow(target); });
             leadOn(row, target);
           });

  float margin = list.attribute("margin").as_float();  // at both ends, for lists that run on below a border
  Size inner = view.inner();
  (view.horizontal() ? inner.width : inner.height) += 2 * margin;
  view.setInner(inner);
  for (const NodePtr& row : view.children())
    row->setPosition(row->position() + (view.horizontal() ? Vec2{margin, 0} : Vec2{0, -margin}));
}

void ScreenLayer::wireButtons(Node& node) {
  for (const NodePtr& child : node.children()) {
    wireButtons(*child);
    auto* button = dynamic_cast<Button*>(child.get());
    if (!button || std::find(wired_.begin(), wired_.end(), button) != wired_.end()) continue;
    if (closes(button->name())) {
      closable_ = true;
      button->onTap([this] { close(); });
    } else if (const char* source = currencySource(button->name())) {
      button->onTap([source] { openWindow(source); });
    }
  }
}

void ScreenLayer::onEnter() {
  UILayer::onEnter();
  showCurrencies(uimap);
  if (popup_) {
    uimap.root->setScale(0);
    KQutil::windowShowEff(*uimap.root);
  } else if (!scene_.empty()) {
    cover(255);
    cover_->set({"image", scene_.c_str()});
    cover_->set({"colour", "120 120 140"});
  } else if (!ownCover_ && parent()->children().front().get() != this) {
    cover(dim_ > 0 ? dim_ : dimBehindScreen);  // not every screen has a background of its own
  }
}

void ScreenLayer::place() {
  UILayer::place();
  for (const auto& [node, home] : inside_) {
    node->setPosition(home);
    keepInside(*node);
  }
  for (const auto& [panel, scale] : panels_) panel->setScale(scale);
  if (popup_) keepInside(*uimap.root);
  for (const auto& [panel, scale] : panels_) shrinkInside(*panel);
  if (!frame_) return;
  Rect bounds = boundsOf(*uimap.root);
  frame_->setPosition(uimap.root->position() + Vec2{bounds.x, bounds.y});
  frame_->setSize({bounds.width, bounds.height});
}

void ScreenLayer::close() {
  if (popup_) {
    KQutil::windowEffCloseToRemove(*uimap.root, *this);
  } else {
    removeFromParent();
  }
}
