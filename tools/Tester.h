#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/MyApp.h"
#include "engine/Node.h"

// Somebody who plays the client without a display: looks at what shows, touches and types. Time moves only
// while they wait, and waits for no clock on the wall.
//
// A target is the name of a node, and the topmost that shows is meant; "LIST.2.Button_buy" goes on from
// there, to a node below it or to the child of that number. A text in quotes means the node that reads it.
class Tester {
 public:
  Tester();
  ~Tester();

  void start(const std::string& scene, int width, int height);
  static void guide(bool on);  // whether it leads through the next city; not unless asked for
  void enterScene(const std::string& scene) { app->enterScene(scene); }
  void wait(float seconds);
  // Waits until the target shows and its window has opened; false when it has not come by then.
  bool waitFor(const std::string& target, float seconds = 250);

  static Node* shown(const std::string& target);  // null when there is none

  struct Reading {
    const Node* node;
    std::string text;
  };
  // All that can be read below a node, in drawing order; also what a scroll area would bring into view.
  static std::vector<Reading> texts(const Node& below);
  static std::vector<Reading> texts();
  static bool reads(const std::string& text, const std::vector<Reading>& among = texts());

  static Vec2 middle(const Node& node);  // in the scene
  static void bringIntoView(const Node& node);
  static void touch(Vec2 place);
  void tap(Node* node, const std::string& name = "node");
  // These bring the target into view first and throw std::runtime_error when no finger can reach it.
  void tap(const std::string& target);
  void type(const std::string& target, const std::string& text);  // without a text it empties the input
  void hold(const std::string& target, float seconds);            // the finger rests there until release
  void release();
  void drag(Vec2 from, Vec2 by);
  void back();
  void picture(const std::string& file) const;  // of the display, as PNG

  std::shared_ptr<MyApp> app;
  bool open = true;

 private:
  Vec2 reach(const std::string& target);

  int width_ = 0, height_ = 0;  // pixels
  std::optional<Vec2> finger_;  // where it rests
};
