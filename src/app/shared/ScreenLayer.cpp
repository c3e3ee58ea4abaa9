/*
 * Builds a window from a layout and then applies the rules that a data file holds for it. The
 * constructor builds the nodes, runs the rules and only then wires the buttons by their names, so
 * that a rule for a button wins over its name. Rules are used up while they are read: a word that
 * has been read loses its name, and one that still has it at the end is reported. Controls wired
 * by a rule are remembered for that last pass, and nodes that must stay in view are remembered for
 * each placing.
 */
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

// Out of 255: a popup leaves about two fifths of what lies below to be seen (105 / 255), a screen
// about a sixth (45 / 255).
constexpr float dimBehindPopup = 150, dimBehindScreen = 210;
constexpr float scrollingTime = 0.2f;
constexpr size_t mostPanels = 50;

// Each step scrolls only by what is new since the last one. With a distance of 100, t = 0.25 and
// then t = 0.5 scroll by 25 and another 25.
void scroll(ScrollView& view, float distance) {
  tween(view, scrollingTime, [&view, distance, done = 0.0f](float t) mutable {
    view.scrollBy(distance * t - done);
    done = distance * t;
  });
}

bool closes(const std::string& name) {
  return name == "Button_X" || name == "Button_back" || name == "Button_close";
}

// What a rule says under a name, which is taken away: words that still have theirs in the end are unknown.
pugi::xml_attribute take(const pugi::xml_node& rule, const char* name) {
  // The handle still points to the attribute, so its value can be read after the name is gone. A
  // word that is absent gives an empty handle, on which pugixml does nothing and which yields the
  // defaults.
  pugi::xml_attribute word = rule.attribute(name);
  word.set_name("");
  return word;
}

void tellUnknown(const pugi::xml_node& rule) {
  for (const pugi::xml_attribute& word : rule.attributes()) {
    if (*word.name()) tellFault(rule, '<' + std::string(rule.name()) + "> knows no \"" + word.name() + '"');
  }
}

// The parts of a rule, which are all of one kind.
std::vector<pugi::xml_node> parts(const pugi::xml_node& rule, std::string_view kind) {
  std::vector<pugi::xml_node> found;
  for (const pugi::xml_node& part : rule.children()) {
    if (part.name() == kind) {
      found.push_back(part);
    } else {
      tellFault(part, '<' + std::string(rule.name()) + "> holds no <" + part.name() + '>');
    }
  }
  return found;
}

// The path of a layout that exists.
std::string layoutIn(const pugi::xml_attribute& word) {
  // Data may write dots for slashes: "shop.main" becomes "shop/main". The exception for an unknown
  // layout costs only the rule that is being read, since read() catches it.
  std::string path = word.value();
  std::replace(path.begin(), path.end(), '.', '/');
  if (!windowExists(path)) throw std::invalid_argument("there is no layout " + path);
  return path;
}

// The nodes that a rule names; those that are missing are told.
std::vector<Node*> nodesOf(const pugi::xml_node& rule, Node& root, const std::string& names) {
  std::vector<Node*> nodes;
  for (const std::string& name : words(names)) {
    if (Node* node = root.find(name)) {
      nodes.push_back(node);
    } else {
      tellFault(rule, "there is no node " + name);
    }
  }
  return nodes;
}

// The values for nodes among the words of a rule.
std::vector<std::pair<Node*, std::string>> valuesIn(const pugi::xml_node& rule, Node& root) {
  // Here the words' names are the names of nodes. A rule must therefore take its own words before
  // it calls this, or they are looked up as nodes and reported.
  std::vector<std::pair<Node*, std::string>> values;
  for (pugi::xml_attribute word : rule.attributes()) {
    // Words taken earlier have an empty name and are passed over. One that names no node keeps its
    // name, which lets tellUnknown() report it below.
    Node* node = *word.name() ? root.find(word.name()) : nullptr;
    if (!node) continue;
    values.emplace_back(node, word.value());
    word.set_name("");
  }
  tellUnknown(rule);
  return values;
}

void fill(const std::vector<std::pair<Node*, std::string>>& values) {
  // The player's values are put in at each call, so a tab chosen later shows those of that moment.
  for (const auto& [node, value] : values) fill(*node, "", withPlayerValues(value));
}

// Hands on what the data file of the layout's folder says about it, if anything.
void readRules(const std::string& path, const std::function<void(const pugi::xml_node&)>& read) {
  // The folder is what stands before the first slash: "shop/main" reads "windows/shop.xml". The
  // "layout" word there must match the whole path, with slashes.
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
    popup_ = take(window, "popup").as_bool();
    result_ = take(window, "result").as_bool();
    scene_ = take(window, "scene").as_string();
    closesOutside_ = take(window, "tap-outside").as_bool();
    dim_ = take(window, "dim").as_float();
    // The null default tells a missing word from an empty one: without the word, the sound that
    // UILayer sets stays.
    if (const char* heard = take(window, "sound").as_string(nullptr)) sound = heard;
    // It has served to find this entry and is taken only so that it is not reported.
    take(window, "layout");
    tellUnknown(window);
    read(window);
  });
  // Must follow the rules, which have listed in wired_ the buttons that this pass leaves alone.
  wireButtons(*uimap.root);
  ownCover_ = takeCover();
  // A given "dim" wins, even over the layout's own cover. Without it a popup that has no cover of
  // its own gets 150, and the rest get 0, which makes the panel but leaves its fill as it is.
  cover(dim_ > 0 ? dim_ : popup_ && !ownCover_ ? dimBehindPopup : 0);
  follow([this] { showCurrencies(uimap); });
  if (!popup_) return;
  // A popup without any way to close would trap the player, so a tap beside it closes it.
  // closable_ is settled by now, by the rules and by wireButtons().
  if (!closable_ || closesOutside_) cover_->onTap([this] { close(); });
  frame_ = make<Panel>();
  // In front of the cover, which cover() puts at -2.
  frame_->setDrawingOrder(-1);
}

// The panel that a layout begins with to darken what lies below stays behind the window while the rest opens.
bool ScreenLayer::takeCover() {
  // Goes down along the first children to the first leaf. The rules have run already, so a panel
  // that one of them has hidden is not taken.
  Node* first = uimap.root.get();
  while (!first->children().empty()) first = first->children().front().get();
  auto* panel = dynamic_cast<Panel*>(first);
  if (!panel || !panel->filled() || !panel->visible() || panel->size().width < Stage::get().size().height)
    return false;
  uimap.root->find(panel->name());  // goes on answering to its name
  // UILayer::place() later sets only the cover's size, so anchor and position have to be right
  // from here on.
  panel->setAnchor({0, 0});
  panel->setPosition({0, 0});
  KQutil::changeParent(*panel, *this);
  // Set before the constructor calls cover(), which then uses this panel instead of making
  // another.
  cover_ = panel;
  return true;
}

// A rule with a mistake is told, and the window goes on without it.
void ScreenLayer::read(const pugi::xml_node& window) {
  for (const pugi::xml_node& rule : window.children()) {
    try {
      // What a rule did before it threw stays done. Its unread words are then not reported, only
      // the mistake itself.
      apply(rule);
      tellUnknown(rule);
    } catch (const std::invalid_argument& mistake) {
      tellFault(rule, mistake.what());
    }
  }
}

void ScreenLayer::apply(const pugi::xml_node& rule) {
  // Looks the nodes up only when a rule asks for them. For rules that do not, such as "hide", a
  // "node" word stays untaken and is reported.
  const auto nodes = [&] { return nodesOf(rule, *uimap.root, take(rule, "node").value()); };
  switch (key(rule.name())) {
    case key("hide"):
      for (Node* node : nodesOf(rule, *uimap.root, rule.child_value())) node->setVisible(false);
      break;
    case key("fill"): fill(valuesIn(rule, *uimap.root)); break;
    case key("pin"): {
      // Kept for both words, because a second call of nodes() would find "node" already taken.
      const std::vector<Node*> pinned = nodes();
      for (const char* how : {"edge", "stretch"}) {
        const pugi::xml_attribute value = take(rule, how);
        for (Node* node : pinned) {
          if (value) node->set({how, value.value()});
        }
      }
      break;
    }
    case key("inside"):
      // The position of this moment becomes the home to which place() returns. A node at x = 100
      // with "move" by 20 after this rule goes back to 100; with "move" before it, 120 is
      // remembered.
      for (Node* node : nodes()) inside_.emplace_back(node, node->position());
      break;
    case key("put"): put(rule); break;
    case key("move"): {
      const Vec2 by = {take(rule, "dx").as_float(), take(rule, "dy").as_float()};
      for (Node* node : nodes()) node->setPosition(node->position() + by);
      break;
    }
    case key("widen"): {
      auto& view = at<ScrollView>(take(rule, "node"));
      // Only the width of the content changes; its height is that of the view.
      view.setInner({take(rule, "to").as_float(), view.size().height});
      break;
    }
    case key("clip"): KQutil::clip(at(take(rule, "node")), at(take(rule, "to"))); break;
    case key("close"):
      wire(nodes(), [this] { close(); });
      // Keeps the constructor from making the cover close the popup too, unless "tap-outside" asks
      // for it.
      closable_ = true;
      break;
    case key("open"):
      // The layout is checked while the rules are read, so a wrong name is reported then and not
      // at the tap.
      wire(nodes(),
           [this, target = layoutIn(take(rule, "window")), instead = take(rule, "instead").as_bool()] {
             if (instead) close();
             openWindow(target);
           });
      break;
    case key("say"):
      wire(nodes(), [text = std::string(take(rule, "text").value())] { showTip(text); });
      break;
    case key("scroll"): {
      auto& view = at<ScrollView>(take(rule, "view"));
      wire(nodes(), [&view, by = take(rule, "by").as_float()] { scroll(view, by); });
      break;
    }
    case key("play"): play(rule); break;
    case key("tabs"): wireTabs(rule); break;
    case key("list"): fillList(rule); break;
    default: throw std::invalid_argument("a window has no rule \"" + std::string(rule.name()) + '"');
  }
}

void ScreenLayer::wire(const std::vector<Node*>& controls, const std::function<void()>& action) {
  for (Node* control : controls) {
    onPieceTap(*control, action);
    // Tells wireButtons() to leave the control alone, whatever its name.
    wired_.push_back(control);
  }
}

// Builds a panel into the empty node that waits for it, or into the middle of a node with a box. Its own
// rules hold there too.
void ScreenLayer::put(const pugi::xml_node& rule) {
  const std::string layout = layoutIn(take(rule, "layout"));
  Node& place = at(take(rule, "in"));
  // A panel's rules may put further panels, so a layout that puts itself would never end. The
  // count covers the whole window, nested panels included; the 51st throws.
  if (panels_.size() == mostPanels) throw std::invalid_argument("too many panels: one may hold itself");
  Layout panel = KQutil::createSceneNode(layout);
  Node& root = *place.add(panel.root);
  // Offsets count from the middle of the place: in a box of 200 by 100, x = 10 and y = 0 give
  // (110, 50).
  root.setPosition({place.size().width / 2 + take(rule, "x").as_float(),
                    place.size().height / 2 + take(rule, "y").as_float()});
  root.setScale(take(rule, "scale").as_float(1));
  // place() starts from this scale each time before it shrinks the panel.
  panels_.emplace_back(&root, root.scale().x);
  if (const char* name = take(rule, "name").as_string(nullptr)) root.setName(name);

  // While the panel's rules run, uimap is the panel, so their names are looked up in it and not in
  // the whole window. `panel` holds the window's layout meanwhile.
  std::swap(uimap, panel);
  // A shared_ptr made with a deleter calls it even for a null pointer, so the layouts are swapped
  // back on every way out.
  std::shared_ptr<void> done(nullptr, [&](void*) { std::swap(uimap, panel); });  // a broken rule throws
  readRules(layout, [this](const pugi::xml_node& window) { read(window); });
  done.reset();
  // The rule's own words are all taken by now, so the rest name nodes in the panel. They come
  // after the panel's own rules and replace what those filled in.
  fill(valuesIn(rule, root));
}

// Plays the timelines of nested pieces, or the layout's own.
void ScreenLayer::play(const pugi::xml_node& rule) {
  const pugi::xml_attribute names = take(rule, "node");
  const bool loop = take(rule, "loop").as_bool(true);
  const std::string range = take(rule, "range").value();
  for (Node* piece : names ? nodesOf(rule, *uimap.root, names.value()) : std::vector{uimap.root.get()}) {
    if (range.empty()) {
      piece->animation().play(loop);
    } else if (!piece->animation().play(range, loop)) {
      // Told rather than thrown, so the remaining pieces still play.
      tellFault(rule, "there is no range " + range);
    }
  }
}

// Each tab excludes the others and shows its nodes in place of those that it hides. Tabs that fold start with
// none chosen, and a tap on the chosen one puts it away.
void ScreenLayer::wireTabs(const pugi::xml_node& tabs) {
  struct Tab {
    Node* box;
    std::vector<Node*> shows, hides;
    std::vector<std::pair<Node*, std::string>> values;
  };
  // Shared, because each box gets its own copy of `choose`, and all copies must see the same tabs
  // and the same `now`.
  auto all = std::make_shared<std::vector<Tab>>();
  Node& root = *uimap.root;
  for (const pugi::xml_node& tab : parts(tabs, "tab")) {
    // A missing box throws before any tap is wired, so the rule is then dropped as a whole.
    all->push_back({&at(take(tab, "box")),
                    nodesOf(tab, root, take(tab, "shows").value()),
                    nodesOf(tab, root, take(tab, "hides").value()),
                    {}});
    tellUnknown(tab);
    for (const pugi::xml_node& values : parts(tab, "fill")) all->back().values = valuesIn(values, root);
  }
  bool folds = take(tabs, "fold").as_bool();
  auto choose = [all, folds, now = std::make_shared<size_t>(all->size())](size_t tapped) {
    // all->size() stands for none chosen. With three folding tabs, tapping tab 1 chooses 1;
    // tapping it again gives 3, which matches no box and ends the call after everything is put
    // back.
    size_t chosen = folds && tapped == *now ? all->size() : tapped;
    *now = chosen;
    // All tabs are put back before the chosen one is applied. Done in one pass, a node shown by
    // two tabs could be hidden again by the later one.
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
    fill((*all)[chosen].values);
  };
  for (size_t i = 0; i < all->size(); ++i) {
    onPieceTap(*(*all)[i].box, [choose, i] { choose(i); });
    wired_.push_back((*all)[i].box);
  }
  // Brings nodes and boxes into line with the starting choice. Without tabs there is no first one
  // to choose.
  if (!all->empty()) choose(folds ? all->size() : 0);
}

// The buttons of a row lead where the row leads.
void ScreenLayer::leadOn(const Node& row, const std::string& window) {
  for (const NodePtr& child : row.children()) {
    leadOn(*child, window);
    if (!dynamic_cast<Button*>(child.get())) continue;
    child->onTap([window] { openWindow(window); });
    // The row lies in the window's layout, so wireButtons() comes by here later and must not
    // rewire the button.
    wired_.push_back(child.get());
  }
}

void ScreenLayer::fillList(const pugi::xml_node& list) {
  auto& view = at<ScrollView>(take(list, "in"));
  if (take(list, "across").as_bool()) view.setHorizontal(true);
  const std::vector<pugi::xml_node> rows = parts(list, "row");
  const pugi::xml_attribute open = take(list, "open");
  // Both layouts are checked before a row is built, so a wrong name leaves the list as it was.
  const std::string target = open ? layoutIn(open) : "";
  growList(view, layoutIn(take(list, "layout")), rows.size(), take(list, "step").as_float(),
           [&](Node& row, size_t i) {
             // The words of the row's own part name the nodes in it; part i belongs to row i.
             fill(valuesIn(rows[i], row));
             if (target.empty()) return;
             onPieceTap(row, [target] { openWindow(target); });
             leadOn(row, target);
           });

  float margin = take(list, "margin").as_float();  // at both ends, for lists that run on below a border
  // Room for both ends, after which the rows move by one margin. With a margin of 20, an inner
  // height of 500 becomes 540 and each row goes down by 20.
  Size inner = view.inner();
  (view.horizontal() ? inner.width : inner.height) += 2 * margin;
  view.setInner(inner);
  for (const NodePtr& row : view.children())
    row->setPosition(row->position() + (view.horizontal() ? Vec2{margin, 0} : Vec2{0, -margin}));
}

// Goes through the whole tree and gives buttons without a rule the action that their name implies.
// Names that imply none keep what the building gave them.
void ScreenLayer::wireButtons(Node& node) {
  for (const NodePtr& child : node.children()) {
    wireButtons(*child);
    auto* button = dynamic_cast<Button*>(child.get());
    if (!button || std::find(wired_.begin(), wired_.end(), button) != wired_.end()) continue;
    if (closes(button->name())) {
      closable_ = true;
      button->onTap([this] { close(); });
    } else if (!currencySource(button->name()).empty()) {
      // Where the currency comes from is asked at the tap, not kept from now.
      button->onTap([name = button->name()] { openWindow(currencySource(name)); });
    }
  }
}

void ScreenLayer::onEnter() {
  UILayer::onEnter();
  // follow() is heard only from entering on, so changes since the constructor ran are caught up
  // with here.
  showCurrencies(uimap);
  if (popup_) {
    // The base has already called place(), which measured the frame before the layout shrinks to
    // nothing for the opening effect.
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
    // Back home first; otherwise the shift for one display size would add to that for the next.
    node->setPosition(home);
    keepInside(*node);
  }
  // Likewise, a panel shrunk for a narrow display would stay small on a wide one. Shrinking waits
  // until the popup has its final position.
  for (const auto& [panel, scale] : panels_) panel->setScale(scale);
  if (popup_) keepInside(*uimap.root);
  for (const auto& [panel, scale] : panels_) shrinkInside(*panel);
  if (!frame_) return;
  // The bounds count from the layout's origin: with the root at (480, 320) and bounds beginning at
  // (-200, -150), the frame starts at (280, 170).
  Rect bounds = boundsOf(*uimap.root);
  frame_->setPosition(uimap.root->position() + Vec2{bounds.x, bounds.y});
  frame_->setSize({bounds.width, bounds.height});
}

void ScreenLayer::close() {
  // A popup is handed to the closing effect together with its layout; a screen goes at once.
  if (popup_) {
    KQutil::windowEffCloseToRemove(*uimap.root, *this);
  } else {
    removeFromParent();
  }
}
