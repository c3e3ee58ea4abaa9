#pragma once

#include "engine/Node.h"
#include "engine/nodes/Text.h"

// A line to type into, or several lines in a tall box. The one that was tapped last has the platform's text
// entry until another place is tapped.
class TextInput : public Node {
 public:
  TextInput();
  ~TextInput() override;

  const std::string& text() const { return text_; }
  void setText(std::string_view text);
  void setPlaceholder(std::string_view text);
  const std::string& shownText() const;  // the hint while it is empty
  // Runs on the return key.
  void onReturn(std::function<void()> action) { return_ = std::move(action); }

  static TextInput* focused() { return focused_; }
  void focus();
  static void blur();

  // What the platform's text entry hands on.
  void typed(std::string_view text);
  void composing(std::string_view text);
  void keyed(std::string_view key);

  void touched(TouchPhase phase, Vec2 place) override;
  void onExit() override;
  bool set(const Attribute& attribute) override;

 protected:
  NodePtr copy() const override { return std::make_shared<TextInput>(*this); }
  void drawSelf(Painter& painter, const Affine& place, Tint tint) override;

 private:
  void refresh();
  void focusNext();

  static inline TextInput* focused_ = nullptr;

  std::string text_;
  std::string composing_;  // typed but not yet chosen, as Chinese input does
  Text shown_, placeholder_;
  int most_ = 0;  // characters; kept by every input, in force only where limited
  bool limited_ = false;
  bool password_ = false;
  bool caret_ = false;
  std::function<void()> return_;
};
