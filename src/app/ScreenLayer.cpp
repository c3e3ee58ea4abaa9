/*
 * Turns a layout into a working window with the help of rules from an XML file. The constructor
 * loads the nodes, carries out the rules and then gives the remaining buttons a default action;
 * wired_ carries from one step to the next which controls are taken. A cover lies behind the
 * layout, and a popup also has a frame and opens and closes with an effect. From onEnter() to
 * onExit() the window follows changes of the currencies.
 */
#include "app/ScreenLayer.h"

#include <algorithm>
#include <sstream>

#include "app/CurrencyBar.h"
#include "app/KQutil.h"
#include "app/KqEventCenter.h"
#include "app/Language.h"
#include "app/MoveMessage.h"
#include "app/Pieces.h"
#include "app/Windows.h"
#include "app/growList.h"
#include "engine/DataFile.h"
#include "engine/FileUtils.h"
#include "engine/Stage.h"
#include "engine/nodes/Button.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/ScrollView.h"

namespace {

constexpr float dimBehindPopup = 150, dimBehindScreen = 210;

std::vector<std::string> words(const std::string& text) {
  std::istringstream stream(text);
  return {std::istream_iterator<std::string>(stream), {}};
}

bool closes(const std::string& name) {
  return name == "Button_X" || name == "Button_back" || name == "Button_close";
}

}  // namespace

ScreenLayer::ScreenLayer(const std::string& path) {
  uimap = KQutil::createSceneNode(path);
  add(uimap.root);
  // One file serves all layouts of a folder: "StoreUIall/StoreUIView_buy" looks into
  // "windows/StoreUIall.xml" for the entry with that full path. A path without a slash gives the
  // file its whole name. With no file or no entry, the window keeps its defaults and is no popup.
  std::string file = "windows/" + path.substr(0, path.find('/')) + ".xml";
  if (!fullPath(file).empty()) {
    readDataFile(file, [&](const pugi::xml_node& windows) {
      pugi::xml_node window = windows.find_child_by_attribute("window", "layout", path.c_str());
      if (window) read(window);
    });
  }
  wireButtons(*uimap.root);
  cover_ = make<Panel>();
  // The cover goes below the frame, which gets -1.
  cover_->setDrawingOrder(-2);
  if (!popup_) return;
  cover_->setFill({0, 0, 0}, dimBehindPopup);
  // A popup without a close rule or a close button would trap the player, so a tap on its cover
  // closes it even without "tap-outside". This test has to follow read() and wireButtons(), which
  // both set closable_.
  if (!closable_ || closesOutside_) cover_->onTap([this] { close(); });
  frame_ = make<Panel>();
  frame_->setDrawingOrder(-1);
}

void ScreenLayer::read(const pugi::xml_node& window) {
  popup_ = window.attribute("popup").as_bool();
  closesOutside_ = window.attribute("tap-outside").as_bool();
  // The rules act in the order of the file, so a later one can overwrite what an earlier one has
  // set.
  for (const pugi::xml_node& rule : window.children()) {
    switch (key(rule.name())) {
      case key("hide"):
        hide(rule.child_value());
        break;
      case key("fill"):
        // Each attribute is a pair: the name of a node and the value to put into it.
        for (const pugi::xml_attribute& value : rule.attributes())
          fill(*uimap.root, value.name(), value.value());
        break;
      case key("pin"):
        for (const std::string& name : words(rule.attribute("node").value())) {
          // One rule may pin several nodes, and each by "edge", by "stretch" or by both.
          for (const char* how : {"edge", "stretch"}) {
            if (pugi::xml_attribute value = rule.attribute(how)) at(name).set({how, value.value()});
          }
        }
        break;
      case key("put"):
        put(rule);
        break;
      case key("clip"):
        KQutil::clip(at(rule.attribute("node").value()), at(rule.attribute("to").value()));
        break;
      case key("close"):
        wire(rule, [this] { close(); });
        closable_ = true;
        break;
      case key("open"):
        // The target and the flag are copied into the action, because it runs at a tap, long after
        // the rule has been read.
        wire(rule, [this, target = std::string(rule.attribute("window").value()),
                    instead = rule.attribute("instead").as_bool()] {
          if (instead) close();
          openWindow(target);
        });
        break;
      case key("say"):
        wire(rule, [text = std::string(rule.attribute("text").value())] { MoveMessage::show(text); });
        break;
      case key("play"):
        play(rule);
        break;
      case key("tabs"):
        wireTabs(rule);
        break;
      case key("list"):
        fillList(rule);
        break;
      default:
        // A misspelt rule stops the window here instead of being passed over.
        throw DataError(rule, "a window has no rule \"" + std::string(rule.name()) + '"');
    }
  }
}

void ScreenLayer::wire(const pugi::xml_node& rule, const std::function<void()>& action) {
  for (const std::string& path : words(rule.attribute("node").value())) {
    Node& control = at(path);
    onPieceTap(control, action);
    // Without this entry wireButtons() would replace the action with a default one.
    wired_.push_back(&control);
  }
}

void ScreenLayer::hide(const std::string& names) {
  // The value "-" tells fill to hide a node instead of filling it.
  for (const std::string& name : words(names)) fill(*uimap.root, name, "-");
}

// Builds a panel into the empty node that waits for it, or into the middle of a node with a box.
void ScreenLayer::put(const pugi::xml_node& rule) {
  std::string layout = rule.attribute("layout").value();
  // A layout that has no window leaves the place empty.
  if (!windowExists(layout)) return;
  Node& panel = *at(rule.attribute("in").value()).add(KQutil::createSceneNode(layout).root);
  for (const pugi::xml_attribute& value : rule.attributes()) fill(panel, value.name(), value.value());
  // The panel's origin goes to the middle of its parent: 200, 150 in a box of 400 by 300, and 0, 0
  // in an empty node without a size.
  Size place = panel.parent()->size();
  panel.setPosition({place.width / 2, place.height / 2});
}

// Plays the timelines of nested pieces, or the layout's own.
void ScreenLayer::play(const pugi::xml_node& rule) {
  std::vector<Node*> pieces;
  for (const std::string& name : words(rule.attribute("node").value())) pieces.push_back(&at(name));
  if (pieces.empty()) pieces = {uimap.root.get()};
  // Pieces loop unless the rule says otherwise.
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

// Each tab's box excludes the others and shows its nodes; theirs are hidden.
void ScreenLayer::wireTabs(const pugi::xml_node& tabs) {
  struct Tab {
    CheckBox* box;
    std::vector<Node*> shows;
  };
  // Shared, because the action of each box holds a copy of choose that needs this list after the
  // method has returned.
  auto all = std::make_shared<std::vector<Tab>>();
  for (const pugi::xml_node& tab : tabs.children("tab")) {
    all->push_back({&at<CheckBox>(tab.attribute("box").value()), {}});
    for (const std::string& name : words(tab.attribute("shows").value())) {
      // A tab may name a node that the layout lacks; it is left out.
      if (Node* node = uimap[name]) all->back().shows.push_back(node);
    }
  }
  auto choose = [all](size_t chosen) {
    for (const Tab& tab : *all) {
      // All nodes are hidden before the chosen ones are shown. If two tabs share a node, hiding
      // and showing tab by tab could hide it again after its own tab had shown it.
      for (Node* node : tab.shows) node->setVisible(false);
    }
    for (size_t i = 0; i < all->size(); ++i) (*all)[i].box->setSelected(i == chosen);
    for (Node* node : (*all)[chosen].shows) node->setVisible(true);
  };
  for (size_t i = 0; i < all->size(); ++i) {
    (*all)[i].box->onTap([choose, i] { choose(i); });
    wired_.push_back((*all)[i].box);
  }
  // The first tab is open at the start. With no tabs at all, choose(0) would reach into an empty
  // list.
  if (!all->empty()) choose(0);
}

void ScreenLayer::fillList(const pugi::xml_node& list) {
  auto& view = uimap.at<ScrollView>(list.attribute("in").value());
  if (list.attribute("across").as_bool()) view.setHorizontal(true);
  std::vector<pugi::xml_node> rows(list.children("row").begin(), list.children("row").end());
  std::string target = list.attribute("open").value();
  growList(view, list.attribute("layout").value(), rows.size(), list.attribute("step").as_float(),
           [&](Node& row, size_t i) {
             for (const pugi::xml_attribute& value : rows[i].attributes())
               fill(row, value.name(), value.value());
             // The tap needs its own copy of the target, while the function around it can refer to
             // the local rows.
             if (!target.empty()) onPieceTap(row, [target] { openWindow(target); });
           });

  float margin = list.attribute("margin").as_float();  // at both ends, for lists that run on below a border
  // Comes after growList has made the rows. With a margin of 20 the inner length grows by 40, for
  // both ends, and each row moves by 20: to the right in a list that runs across, otherwise down,
  // as y grows upwards.
  Size inner = view.inner();
  (view.horizontal() ? inner.width : inner.height) += 2 * margin;
  view.setInner(inner);
  for (const NodePtr& row : view.children())
    row->setPosition(row->position() + (view.horizontal() ? Vec2{margin, 0} : Vec2{0, -margin}));
}

// Every button does something: it closes the window or says that its feature is still to come.
void ScreenLayer::wireButtons(Node& node) {
  for (const NodePtr& child : node.children()) {
    wireButtons(*child);
    auto* button = dynamic_cast<Button*>(child.get());
    // Controls that a rule has wired keep their action.
    if (!button || std::find(wired_.begin(), wired_.end(), button) != wired_.end()) continue;
    if (closes(button->name())) {
      closable_ = true;
      button->onTap([this] { close(); });
    } else if (const char* source = currencySource(button->name())) {
      // The action keeps the bare pointer, so currencySource() has to return text that outlasts
      // the window, such as a literal.
      button->onTap([source] { openWindow(source); });
    } else {
      button->onTap([] { MoveMessage::show(Language::text("common", "notOpen")); });
    }
  }
}

void ScreenLayer::onEnter() {
  // Runs while the layout still has its full scale, so the frame is measured before a popup is
  // shrunk to 0 for its opening effect.
  place();
  showCurrencies(uimap);
  KqEventCenter::RegisterEvent(KqEvent::Currency, this, [this] { showCurrencies(uimap); });
  if (popup_) {
    uimap.root->setScale(0);
    KQutil::windowShowEff(*uimap.root);
  } else if (parent()->children().front().get() != this) {
    // The first child of the parent has no window before it and needs no dimming.
    cover_->setFill({0, 0, 0}, dimBehindScreen);  // not every screen has a background of its own
  }
}

void ScreenLayer::onExit() {
  // The registered function holds this window, so it must not stay behind once the window has
  // left.
  KqEventCenter::RemoveEvent(KqEvent::Currency, this);
}

void ScreenLayer::place() {
  UILayer::place();
  cover_->setSize(Stage::get().size());
  // Full screens have no frame.
  if (!frame_) return;
  Rect bounds = KQutil::boundsOf(*uimap.root);
  // The bounds are relative to the layout's position: with the layout at 400, 300 and bounds that
  // begin at -200, -150, the frame goes to 200, 150.
  frame_->setPosition(uimap.root->position() + Vec2{bounds.x, bounds.y});
  frame_->setSize({bounds.width, bounds.height});
}

void ScreenLayer::close() {
  if (popup_) {
    // The effect is handed the layout to animate and this layer to remove, whereas a full screen
    // goes at once.
    KQutil::windowEffCloseToRemove(*uimap.root, *this);
  } else {
    removeFromParent();
  }
}
