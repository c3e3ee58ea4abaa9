#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/Geometry.h"

enum class TouchPhase { Began, Moved, Ended, Cancelled };

// What the platform tells a frame. Positions are pixels from the bottom-left corner.
struct WindowEvents {
  std::function<void(TouchPhase, Vec2)> touch;  // one finger at a time; the mouse is a finger
  std::function<void(Vec2 position, float lines)> wheel;
  std::function<void(const std::string& text)> text;       // committed text
  std::function<void(const std::string& text)> composing;  // text still being composed, empty when done
  std::function<void(const std::string& key)> key;         // "Backspace", "Return", "Escape", "Tab"
  std::function<void()> resized;
  std::function<void()> exposed;           // the platform has lost what was drawn
  std::function<void(bool here)> focused;  // whether the player has turned to the window, or away from it
};

// The display: a window, or on a machine without one a frame in memory.
class Window {
 public:
  // `hidden` draws into memory even where a display exists. Throws std::runtime_error with one line that says
  // what is missing.
  Window(const std::string& title, int width, int height, bool hidden);
  ~Window();
  Window(const Window&) = delete;
  Window& operator=(const Window&) = delete;

  // Whether this machine can show a window; the first one takes over the display that this opens.
  static bool displayPresent();

  int width() const;  // pixels
  int height() const;

  // Hands on what happened since the last call; false when the window was closed.
  bool poll(const WindowEvents& events);
  void present();
  void hide();  // taking everything down takes a moment that nobody needs to see

  // Opens and closes the platform's text entry; `area` tells it where the text stands.
  void startTextEntry(Rect area);
  void stopTextEntry();

 private:
  struct Handles;
  std::unique_ptr<Handles> handles_;
};
