#pragma once

#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "app/shared/Pieces.h"
#include "app/shared/UILayer.h"
#include "engine/nodes/Panel.h"

// The window of every screen that has no rules of its own. What it does beyond building its layout stands in
// the data file of the layout's folder, "windows/<folder>.xml"; DEVELOPERS.md lists what can stand there.
//
// Without a word there, back and close buttons close it, the currency bar shows the player's currencies,
// check boxes and buttons that lead nowhere yet say so.
class ScreenLayer : public UILayer {
 public:
  explicit ScreenLayer(const std::string& path);

  void onEnter() override;
  void place() override;
  bool undisturbed() const override { return result_; }
  void back() override { popup_ ? close() : UILayer::back(); }

 protected:
  void close();

 private:
  // The node that a rule cannot do without, by its name or a path of names.
  template <class Kind = Node>
  Kind& at(const pugi::xml_attribute& path) {
    if (auto* node = dynamic_cast<Kind*>(uimap.root->find(path.value()))) return *node;
    throw std::invalid_argument("there is no such node: " + std::string(path.value()));
  }
  void wire(const std::vector<Node*>& controls, const std::function<void()>& action);
  void wireButtons(Node& node);
  void put(const pugi::xml_node& rule);
  void play(const pugi::xml_node& rule);
  void wireTabs(const pugi::xml_node& tabs);
  void leadOn(const Node& row, const std::string& window);
  void fillList(const pugi::xml_node& list);
  void read(const pugi::xml_node& window);
  void apply(const pugi::xml_node& rule);
  bool takeCover();

  bool popup_ = false;
  std::string scene_;      // behind a screen without a background of its own
  bool result_ = false;    // of something that may bring news
  bool ownCover_ = false;  // darkened by the layout itself
  float dim_ = 0;          // how much the window darkens what lies below; 0 as others do
  bool closable_ = false;
  bool closesOutside_ = false;
  std::vector<Node*> wired_;
  // What narrow displays must not cut off: single nodes with their own place, and panels with their own
  // scale.
  std::vector<std::pair<Node*, Vec2>> inside_;
  std::vector<std::pair<Node*, float>> panels_;
  Panel* frame_ = nullptr;  // of a popup: keeps taps on it from reaching the cover
};
