#pragma once

#include <algorithm>
#include <functional>
#include <string>

#include "app/MyApp.h"
#include "engine/Stage.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/TextInput.h"
#include "startup.h"
#include "tests/FreshClient.h"

// A client in a hidden window, and somebody who plays with it: looks at what shows, taps and types.
class Player : public FreshClient {
 protected:
  void start(const std::string& scene = "LaunchScene") {
    startUp();
    Options options;
    options.width /= 4;  // painting takes most of the time, and nobody looks
    options.height /= 4;
    options.frames = 1;
    app = MyApp::create(options);
    app->enterScene(scene);
    wait(frame);
  }

  void wait(float seconds) {
    for (; seconds > 0; seconds -= frame) open = app->frame(std::min(seconds, frame));
  }

  // The topmost node of that name that shows; null when there is none.
  static Node* shown(const std::string& name) {
    return topmost(Stage::get().scene(), [&](const Node& node) { return node.name() == name; });
  }
  static bool reads(const std::string& text) {
    return topmost(Stage::get().scene(), [&](const Node& node) {
      auto* label = dynamic_cast<const Label*>(&node);
      return label && label->text().find(text) != std::string::npos;
    });
  }

  void waitFor(const std::string& name) {
    for (int i = 0; i < 1000 && !shown(name); ++i) wait(frame);
    wait(0.5f);  // its window opens
  }

  static Vec2 middle(const Node& node) {
    return node.placeInScene() * Vec2{node.size().width / 2, node.size().height / 2};
  }
  static void touch(Vec2 place) {
    Stage::get().touch(TouchPhase::Began, place);
    Stage::get().touch(TouchPhase::Ended, place);
  }
  void tap(Node* node, const std::string& name = "node") {
    if (!node) throw std::runtime_error("there is no " + name + " to tap");
    touch(middle(*node));
    wait(0.5f);  // windows open and close meanwhile
  }
  void tap(const std::string& name) { tap(shown(name), name); }
  void type(const std::string& name, const std::string& text) {
    tap(name);
    dynamic_cast<TextInput&>(*shown(name)).typed(text);
  }

  std::shared_ptr<MyApp> app;
  bool open = true;

 private:
  static constexpr float frame = 0.25f;  // seconds, the longest that the stage takes

  static Node* topmost(const Node& node, const std::function<bool(const Node&)>& wanted) {
    for (size_t i = node.children().size(); i-- > 0;) {
      Node& child = *node.children()[i];
      if (!child.visible()) continue;
      if (Node* found = topmost(child, wanted)) return found;
      if (wanted(child)) return &child;
    }
    return nullptr;
  }
};
