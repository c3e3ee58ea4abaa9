#pragma once

#include "engine/DrawList.h"
#include "engine/Graphics.h"
#include "engine/Node.h"
#include "engine/Window.h"

// How the design size meets the display.
enum class Fit {
  FixedHeight,  // the height fills the display, the width follows its proportions
  ShowAll,      // the whole design size shows; what is left over stays empty
};

// Shows one scene at a time in a window and hands it touches, typed text and the passing of time. A frame in
// which nothing has changed is not drawn again.
class Stage {
 public:
  Stage(Window& window, Graphics& graphics);
  ~Stage();
  static Stage& get() { return *current_; }

  void fit(Size design, Fit fit);
  // The part of the design space that shows: from (0, 0) to its size.
  Size size() const { return size_; }
  Vec2 centre() const { return {size_.width / 2, size_.height / 2}; }

  void show(NodePtr scene);
  Node& scene() { return *scene_; }

  // Runs one frame; false when the window was closed. Answers touches first, then moves time on, then draws.
  bool frame(float seconds);
  // Draws now what has changed since the last frame.
  void draw();
  // The frame drawn last, as RGBA rows from the top.
  std::vector<uint8_t> read();

  // The parts of a frame. What compose answers is whether there is anything new to present. When a window has
  // gone, the display keeps what it shows until the pictures of what takes its place are there.
  bool advance(float seconds);
  bool compose();
  void present();

  // Whether frames wait for all their pictures. Those of a hidden window do, so that tools and tests see the
  // same every time.
  void setPatient(bool patient) { patient_ = patient; }
  // A window has been opened but waits for its pictures; nothing can be touched until it is there.
  bool waiting() const { return waiting_; }

  // A finger on the display, in design units.
  void touch(TouchPhase phase, Vec2 place);
  void wheel(Vec2 place, float lines);
  Node* touchable(Vec2 place) const;  // what a finger there would touch; null when nothing
  void key(const std::string& name);  // as WindowEvents names it
  // Runs when the display's size has changed, after the fit was made anew.
  void onResize(std::function<void()> action) { resized_ = std::move(action); }
  // Runs on the platform's back key.
  void onBack(std::function<void()> action) { back_ = std::move(action); }

  struct Figures {
    size_t nodes = 0, quads = 0, batches = 0;
  };
  Figures figures() const;  // of the frame drawn last
  const DrawList& drawn() const { return list_; }

 private:
  void refit();
  void paint();
  void followTextEntry();
  void waitForHold(float seconds);
  void endHold();
  Vec2 toDesign(Vec2 pixels) const { return toPixels_.inverse() * pixels; }

  static inline Stage* current_ = nullptr;

  Window& window_;
  Graphics& graphics_;
  Painter painter_;
  DrawList list_, next_;
  NodePtr scene_;
  Size design_{1024, 640};
  Fit fit_ = Fit::FixedHeight;
  Size size_;
  Affine toPixels_;

  const bool hidden_;
  bool patient_;
  bool waiting_ = false;
  bool lost_ = true;     // what the display showed, or its size
  size_t standing_ = 0;  // windows on the display

  NodePtr touched_;
  Vec2 began_;
  bool dragging_ = false;  // a scroll area has taken the touch over
  NodePtr held_;           // what a resting finger would hold, or holds
  float rested_ = 0;       // seconds
  const void* typingInto_ = nullptr;
  std::function<void()> resized_, back_;
};
