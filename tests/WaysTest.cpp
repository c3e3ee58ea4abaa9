/*
 * Walks through the client as a player without a plan would: from the city it taps what answers,
 * looks at the windows it comes to and checks that taps lead out again. A place is remembered as a
 * route of steps, and go() reaches it by beginning the game anew and repeating them. explore()
 * works through a growing list of routes, while lookAt() judges how a window is laid out and
 * leave() finds the way back. A separate test reads sources and layouts as text and finds the
 * layouts that nothing names.
 */
#include <filesystem>
#include <fstream>
#include <set>
#include <typeinfo>

#include "app/shared/Windows.h"
#include "engine/Modules.h"
#include "engine/Stage.h"
#include "engine/nodes/Button.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Picture.h"
#include "engine/nodes/ScrollView.h"
#include "engine/nodes/TextInput.h"
#include "game/Game.h"
#include "game/ServerTime.h"
#include "tests/Player.h"

namespace fs = std::filesystem;

namespace {

// What a tap goes to: a node by the numbers of the children on the way to it. Without them, the end of a
// battle.
struct Step {
  // Positions among the children: {0, 2} is the third child of the window's first. They hold as
  // long as the window builds the same nodes, so the name is kept to check them by.
  std::vector<size_t> path;
  std::string name;
  bool operator==(const Step&) const = default;
};
using Route = std::vector<Step>;  // from the city
using WindowPtr = std::shared_ptr<Node>;

constexpr int patience = 3;  // taps on nodes of one name that bring nothing new

// Tries every tap that leads on, looks at each window and comes out of it again.
class Ways : public Player, public testing::WithParamInterface<std::pair<int, const char*>> {
 protected:
  static std::string told(const Route& route) {
    std::string text = "city";
    for (const Step& step : route) text += " > " + step.name;
    return text;
  }
  // Shared, so that a window that closes meanwhile stays in memory and can still be asked whether
  // it runs.
  static WindowPtr top() { return topWindow()->shared_from_this(); }
  static bool isBattle(const Node& window) {
    return std::string(typeid(window).name()).find("FightLayer") != std::string::npos;
  }
  // Windows of one kind show the same nodes.
  static std::string kindOf(const Node& window) {
    // The type alone is not enough where one class shows different layouts; the names right below
    // the root tell them apart. The cast presupposes that the window is a UILayer.
    std::string kind = typeid(window).name();
    for (const NodePtr& child : static_cast<const UILayer&>(window).uimap.root->children())
      kind += child->name();
    return kind;
  }

  // Null when the nodes have changed since the step was noted: a position beyond the children,
  // another name or a hidden node. An empty path ends at the window itself.
  static Node* find(const Node& window, const Step& step) {
    const Node* node = &window;
    for (size_t i : step.path) {
      if (i >= node->children().size()) return nullptr;
      node = node->children()[i].get();
    }
    return node->name() == step.name && node->visible() ? const_cast<Node*>(node) : nullptr;
  }

  static bool taken(const Node& node) {
    return node.answersTap() || (dynamic_cast<const Control*>(&node) && node.takesTouch());
  }
  // Parents come before their children. A hidden or fully transparent node is left out with
  // everything below it.
  static std::vector<Step> steps(const Node& window) {
    std::vector<Step> found;
    std::vector<size_t> path;
    // A lambda cannot name itself, so it is passed along; the path is shared by the levels and
    // copied into a step.
    auto collect = [&](const auto& self, const Node& node) -> void {
      for (size_t i = 0; i < node.children().size(); ++i) {
        const Node& child = *node.children()[i];
        if (!child.visible() || child.opacity() <= 0) continue;
        path.push_back(i);
        if (taken(child)) found.push_back({path, child.name()});
        self(self, child);
        path.pop_back();
      }
    };
    collect(collect, window);
    return found;
  }

  void take(const WindowPtr& window, const Step& step) {
    // Taps both buttons where they show, then waits up to 200 seconds for another window to come
    // on top.
    if (step.path.empty()) {
      for (const char* button : {"Button_autoFight", "Button_speedX1"}) {
        if (Node* node = shown(button)) Tester::tap(node);
      }
      for (int i = 0; i < 200 && top() == window; ++i) wait(1);
      return wait(0.5f);
    }
    Node* node = find(*window, step);
    // The callers have made sure with find() that the node is there.
    bringIntoView(*node);
    Tester::tap(node);
    // An empty field gets digits, so that what needs an entry can be reached as well.
    if (TextInput::focused() && TextInput::focused()->text().empty()) TextInput::focused()->typed("10086009");
  }

  // Begins anew and goes there; null when the way is no longer the same.
  WindowPtr go(const Route& route) {
    Game::begin();
    enterScene("MainUIView");
    wait(0.25f);
    for (const Step& step : route) {
      // The end of a battle has no node to look for.
      if (!find(*top(), step) && !step.path.empty()) return nullptr;
      take(top(), step);
    }
    return top();
  }

  // Whether taps lead out of the topmost window: on what closes windows, outside, then on everything else.
  bool leave(int depth = 0) {
    static const std::set<std::string> closers = {"Button_X",    "Button_back",        "Button_close",
                                                  "Button_quit", "Button_guanbianniu", "Button_confirm"};
    const WindowPtr window = top();
    // The steps are collected anew in each round, because taps may have changed the window. After
    // a round, a touch near the corner tries whether the window closes from outside.
    for (bool closing : {true, true, false}) {
      for (const Step& step : steps(*window)) {
        if (closers.contains(step.name) != closing || !find(*window, step)) continue;
        take(window, step);
        // Another window has come on top: it must be left first, at most a few deep, before this
        // one can be tried further.
        if (window->running() && top() != window && (depth > 3 || !leave(depth + 1))) return false;
        if (!window->running()) return true;
      }
      touch({3, 3});
      wait(0.5f);
      if (!window->running()) return true;
    }
    // A battle may offer no way out but its end. What comes on top after it then has to be left in
    // turn.
    if (depth > 2 || !isBattle(*window)) return false;
    take(window, {});
    return !window->running() || (top() != window && leave(depth + 1));
  }

  void explore() {
    // Kinds of windows that taps have opened; a kind is followed and its way out tried once.
    std::set<std::string> seen;
    std::map<std::string, std::map<std::string, int>> vain;  // taps, by window and name
    std::vector<Route> routes = {{}};
    for (size_t r = 0; r < routes.size(); ++r) {
      // A copy: the list grows within the loop, and a reference into it would dangle.
      const Route route = routes[r];
      WindowPtr window = go(route);
      if (!window) continue;
      lookAt(*window, told(route));
      std::vector<Step> all = steps(*window);
      // The state in which the steps were noted. When a tap changes it, the positions may no
      // longer fit and the route is walked again.
      const std::vector<Step> first = all;
      if (isBattle(*window)) all.push_back({{}, "its end"});
      std::map<std::string, int> vainHere;
      bool changed = false;
      for (const Step& step : all) {
        // Of ten rows with one name the first three are tapped and the rest skipped, unless a tap
        // brings something new and sets the count back to 0. Over all visits to windows of this
        // kind a name is given up after seven vain taps; nodes without a name are spared that
        // second limit.
        int& ever = vain[kindOf(*window)][step.name];
        if (vainHere[step.name] >= patience || (!step.name.empty() && ever > 2 * patience)) continue;
        if ((top() != window || changed) && !(window = go(route))) break;
        if (!step.path.empty() && !find(*window, step)) continue;
        const size_t known = loadedModules().size();
        take(window, step);
        // Set back to true, so that a step that ends the client fails alone and the walk goes on.
        EXPECT_TRUE(std::exchange(open, true)) << told(route) << " > " << step.name << " ends the client";
        const bool fresh = loadedModules().size() > known;  // the tap has built something for the first time
        vainHere[step.name] = fresh ? 0 : vainHere[step.name] + 1;
        if (!fresh) ++ever;
        Route next = route;
        next.push_back(step);
        if (top() == window) {
          changed = steps(*window) != first;
          // The window stayed, so the route is worth following only if the tap built something
          // new.
          if (fresh) routes.push_back(next);
        } else if (window->running() || openWindows() > 1) {
          // The window a battle begins from is part of its kind, so that fights begun in different
          // places are followed separately.
          const std::string kind = kindOf(*top()) + (isBattle(*top()) ? kindOf(*window) : "");
          if (!seen.insert(kind).second) continue;
          routes.push_back(next);
          EXPECT_TRUE(leave()) << "there is no way out of " << told(next);
        }
      }
    }
    // Guards against a walk that stops early and passes for want of windows.
    EXPECT_GT(seen.size(), 80u);
  }

  // What can be tapped or read lies on the display, no button lies under another, and backgrounds have no
  // bare sides.
  void lookAt(const Node& window, const std::string& where) {
    const Size display = Stage::get().size();
    std::vector<std::pair<const Node*, Rect>> buttons;
    std::string bare;  // a background that ends before the display's sides, unless another fills them
    auto look = [&](const auto& self, const Node& node, bool scrolls) -> void {
      for (const NodePtr& child : node.children()) {
        if (!child->visible() || child->opacity() <= 0) continue;
        const Rect box = child->placeInScene().around(child->box());
        const float right = display.width - box.x - box.width;  // what is free beside it
        const bool covers = box.x <= 1 && right <= 1 && box.height >= display.height - 1;
        auto* label = dynamic_cast<const Label*>(child.get());
        if (covers && child->takesTouch()) buttons.clear();  // out of reach below it
        // What scrolls may lie outside for the moment. A label may stick out by less than 10, a
        // button by less than 40% of its width: one of 100 by less than 40.
        if (!scrolls && !covers && (dynamic_cast<Button*>(child.get()) || (label && !label->boxed()))) {
          const float most = label ? 10 : 0.4f * box.width;
          EXPECT_GT(std::min(box.x, right), -most) << child->name() << " is cut off in " << where;
        }
        if (dynamic_cast<Button*>(child.get()) && child->takesTouch()) buttons.emplace_back(child.get(), box);
        // A background is a picture nearly as high as the display. One that is 1138 wide in the
        // middle of 1386 leaves 124 on both sides and counts as bare, since it fills over 80% of
        // the width; narrower ones are not taken for backgrounds.
        if (dynamic_cast<Picture*>(child.get()) && !scrolls && box.height >= 0.97f * display.height) {
          if (covers) bare = "none";
          if (bare.empty() && std::min(box.x, right) > 4 && box.width > 0.8f * display.width)
            bare = child->name();
        }
        // Below a node that clips or scrolls, the rules on cut-off nodes and bare sides no longer
        // apply.
        self(self, *child, scrolls || child->clipsChildren() || dynamic_cast<ScrollView*>(child.get()));
      }
    };
    look(look, window, false);
    EXPECT_TRUE(bare.empty() || bare == "none") << bare << " has bare sides in " << where;
    for (size_t a = 0; a < buttons.size(); ++a) {
      for (size_t b = a + 1; b < buttons.size(); ++b) {
        const auto& [below, low] = buttons[a];
        const auto& [above, high] = buttons[b];
        // The later of the two in the list is the upper one. Edges may overlap, but the middle of
        // the lower button has to stay free.
        const Vec2 middle = {low.x + low.width / 2, low.y + low.height / 2};
        EXPECT_FALSE(high.contains(middle))
            << below->name() << " lies under " << above->name() << " in " << where;
      }
    }
  }
};

// All that follows a quotation mark, up to another one, a space or a percent sign and with it.
std::set<std::string> quotedIn(const std::string& text) {
  std::set<std::string> found;
  // The next quotation mark may close a string as well as open one, so text between strings is
  // gathered too; that adds entries and loses none.
  for (size_t quote = text.find('"'); quote != std::string::npos; quote = text.find('"', quote + 1)) {
    // The last character is kept: "Shop_%d" gives Shop_% and "Shop 7" gives Shop with its space,
    // by which the callers tell a format or an argument from a plain end.
    const size_t end = text.find_first_of("\" %", quote + 1);
    if (end != std::string::npos) found.insert(text.substr(quote + 1, end - quote));
  }
  return found;
}

}  // namespace

TEST_P(Ways, LeadIntoWindowsThatShowWholeAndOutAgain) {
  startUp();
  const auto [width, clock] = GetParam();
  Tester::start("", width / 16, 40);  // nobody looks at the picture
  ServerTime::setNow(clock);
  explore();
}

// Every other layout is named by the code, by a description of windows or by a layout that is.
TEST(Layouts, FewLieOutOfReach) {
  const std::string sources = SOURCE_FOLDER;
  std::string text;
  for (const char* folder : {"/src", "/res/data"}) {
    for (const auto& entry : fs::recursive_directory_iterator(sources + folder)) {
      // A mention in this file does not count as a way to a layout, nor does one in the window
      // lines skipped below.
      if (!entry.is_regular_file() || entry.path().filename() == "windowTable.cpp") continue;
      std::ifstream file(entry.path());
      for (std::string line; std::getline(file, line);) {
        if (line.find("<window layout=") == std::string::npos) text += line + '\n';
      }
    }
  }
  const std::set<std::string> quotes = quotedIn(text);
  // A name is whole when a quotation mark follows it, or a space with arguments behind.
  auto quoted = [](const std::set<std::string>& in, const std::string& name) {
    return in.contains(name + '"') || in.contains(name + ' ');
  };
  // Whole, with dots, or put together from two parts at a line below.
  auto named = [&](std::string path) {
    if (quoted(quotes, path)) return true;
    for (size_t cut = path.find_first_of("/_"); cut != std::string::npos;
         cut = path.find_first_of("/_", cut + 1)) {
      // For A/B_07 the cuts give "A/" with "B_07", then "A/B_" with "07". The second is found by
      // the format "A/B_%02d", or by "A/B_" alone, since a number need not be quoted itself.
      const std::string head = path.substr(0, cut + 1), tail = path.substr(cut + 1);
      const bool number = tail.find_first_not_of("0123456789") == std::string::npos;
      if (quotes.contains(head + '%')) return true;
      if (quotes.contains(head + '"') && (number || quoted(quotes, tail))) return true;
    }
    // Comes last, as it changes the path that the cuts above still need.
    std::replace(path.begin(), path.end(), '/', '.');
    return quoted(quotes, path);
  };
  std::map<std::string, std::string> left;  // their files
  std::vector<std::string> reached;
  for (const std::string& path : layoutPaths()) {
    std::ifstream file(sources + "/res/screens/" + path + ".xml");
    // All layouts begin as left over; those the code names directly are where the search starts.
    left[path] = {std::istreambuf_iterator<char>(file), {}};
    if (named(path)) reached.push_back(path);
  }
  while (!reached.empty()) {
    // The quotes are taken before the entry is erased, which destroys its text. What is erased is
    // not visited again, so layouts that name each other cannot keep the loop going.
    const std::set<std::string> file = quotedIn(left[reached.back()]);
    left.erase(reached.back());
    reached.pop_back();
    for (const auto& [path, unused] : left) {
      std::string dotted = path;
      std::replace(dotted.begin(), dotted.end(), '/', '.');
      if (quoted(file, path) || quoted(file, dotted)) {
        // Several files may name a layout before its turn comes; it is listed once.
        if (std::find(reached.begin(), reached.end(), path) == reached.end()) reached.push_back(path);
      }
    }
  }
  // Catalogues of pictures, screens for developers, voice messages and what the modes have not taken up.
  const std::set<std::string> meant = {
      "ActivityUI/ActivityUIView_activity_0005_item_01",
      "AssociationUIall/AssociationUIView_fight_armature",
      "AssociationUIall/AssociationUIView_fight_report",
      "AssociationUIall/AssociationUIView_fight_tip",
      "CallUIall/CallUIView_card",
      "ChatUIall/ChatUIView_Yuyinleft",
      "ChatUIall/ChatUIView_Yuyinright",
      "ChatUIall/ChatUIView_speaker",
      "ChurchUIall/ChurchUIView_exchange_info",
      "ChurchUIall/ChurchUIView_exchange_info_01",
      "GeneralUIall/GeneralUIView_newHand_left",
      "GeneralUIall/GeneralUIView_newHand_right",
      "GeneralUIall/GeneralUIView_teacher/GeneralUIView_teacher_partner",
      "StrategyUIall/StrategyUIView_KingWar_02",
      "StrategyUIall/StrategyUIView_Tower_headUI",
  };
  for (const auto& [path, file] : left) {
    const bool tool = path.starts_with("exports/") || path.starts_with("test/");
    EXPECT_TRUE(tool || meant.contains(path)) << "nothing leads to " << path;
  }
}

// The width makes the test's name, as in Wide1024, so no two pairs may share one.
INSTANTIATE_TEST_SUITE_P(Displays, Ways,
                         testing::Values(std::pair{1024, "2026-01-28 13:00"},
                                         std::pair{1138, "2026-01-31 20:15"},
                                         std::pair{1386, "2026-01-28 13:00"}),
                         [](const auto& info) { return "Wide" + std::to_string(info.param.first); });
