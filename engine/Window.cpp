/*
 * Opens an SDL window with an OpenGL ES 2 context and turns SDL's events into the callbacks of
 * WindowEvents. poll() empties the event queue through handOn(), which converts positions into
 * pixels counted from the bottom-left corner. Mouse and fingers run through the same touch(),
 * which follows one of them at a time. Handles owns the window and the context and also keeps the
 * followed finger between calls of poll().
 */
#include "engine/Window.h"

#include <SDL.h>

#include <cstring>
#include <optional>
#include <stdexcept>

namespace {

constexpr char inMemory[] = "offscreen";
// Stands in for a finger's id, so that the mouse can pass through the same filter as the fingers.
constexpr SDL_FingerID mouse = -1;

bool drawsIntoMemory() {
  const char* driver = SDL_GetCurrentVideoDriver();
  // Without a driver there is no screen either, so that counts as memory too.
  return !driver || std::strcmp(driver, inMemory) == 0 || std::strcmp(driver, "dummy") == 0;
}

// Opens the display once: some answer a second opening with a refusal.
bool openDisplay() {
  // The answer then comes from the driver in use, so a window can follow displayPresent() without
  // a second opening.
  if (SDL_GetCurrentVideoDriver()) return !drawsIntoMemory();
  // Mouse and fingers both report themselves here; neither may also come as the other.
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
  // Lets SDL deliver long compositions as SDL_TEXTEDITING_EXT, whose text handOn() has to free.
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
  // The 0 keeps a value that is already set.
  SDL_setenv("XDG_RUNTIME_DIR", "/", 0);  // without one, Wayland's library complains on the console
  return SDL_VideoInit(nullptr) == 0 && !drawsIntoMemory();
}

// Empty for keys that only type.
std::string keyName(SDL_Keycode key) {
  switch (key) {
    case SDLK_BACKSPACE: return "Backspace";
    case SDLK_RETURN:
    case SDLK_KP_ENTER: return "Return";
    case SDLK_ESCAPE:
    // The back key of a phone acts as Escape.
    case SDLK_AC_BACK: return "Escape";
    case SDLK_TAB: return "Tab";
    default: return "";
  }
}

}  // namespace

struct Window::Handles {
  SDL_Window* window = nullptr;
  SDL_GLContext context = nullptr;
  std::optional<SDL_FingerID> finger;  // the one that is followed
  Vec2 fingerPlace;

  // The context goes before its window, and both before the video system they live in. Either may
  // be null when the constructor of Window threw halfway.
  ~Handles() {
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
    SDL_VideoQuit();
  }

  Size pixels() const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
  }

  // Pixels that the platform's own unit takes: more than one on a fine display.
  float density() const {
    // A window 800 units wide with 1600 pixels gives 2. A width of 0 gives 1, which avoids the
    // division.
    int width = 0;
    SDL_GetWindowSize(window, &width, nullptr);
    return width > 0 ? pixels().width / static_cast<float>(width) : 1;
  }

  Vec2 place(int x, int y) const {
    float f = density();
    // SDL counts y downwards from the top. At density 2 and a height of 1200 pixels, (100, 50)
    // becomes (200, 1100).
    return {static_cast<float>(x) * f, pixels().height - static_cast<float>(y) * f};
  }

  Vec2 place(const SDL_TouchFingerEvent& event) const {
    Size size = pixels();
    // SDL gives finger positions as fractions of the window, so density plays no part: y = 0.25 at
    // a height of 1200 becomes 900.
    return {event.x * size.width, (1 - event.y) * size.height};
  }

  void touch(const WindowEvents& events, TouchPhase phase, SDL_FingerID id, Vec2 place) {
    bool begins = phase == TouchPhase::Began;
    // A second finger cannot begin while one is followed, and other phases pass just for the
    // followed one. With none followed `finger` is empty and differs from every id, which also
    // drops mouse movement without a pressed button.
    if (begins ? finger.has_value() : finger != id) return;
    if (begins) finger = id;
    if (phase == TouchPhase::Ended || phase == TouchPhase::Cancelled) finger.reset();
    // Remembered because a loss of focus, which cancels the touch, comes without a position.
    fingerPlace = place;
    if (events.touch) events.touch(phase, place);
  }

  void changed(const WindowEvents& events, uint8_t what) {
    if (what == SDL_WINDOWEVENT_SIZE_CHANGED && events.resized) events.resized();
    if (what == SDL_WINDOWEVENT_EXPOSED && events.exposed) events.exposed();
    const bool left = what == SDL_WINDOWEVENT_FOCUS_LOST;
    if ((left || what == SDL_WINDOWEVENT_FOCUS_GAINED) && events.focused) events.focused(!left);
    // The release may go to another window. Without this cancel the finger would stay followed and
    // block later touches.
    if (left && finger) {
      touch(events, TouchPhase::Cancelled, *finger, fingerPlace);
    }
  }

  void handOn(const WindowEvents& events, const SDL_Event& event) {
    switch (event.type) {
      case SDL_MOUSEBUTTONDOWN:
      case SDL_MOUSEBUTTONUP:
        // Other mouse buttons are no touches.
        if (event.button.button != SDL_BUTTON_LEFT) return;
        return touch(events, event.type == SDL_MOUSEBUTTONDOWN ? TouchPhase::Began : TouchPhase::Ended, mouse,
                     place(event.button.x, event.button.y));
      case SDL_MOUSEMOTION:
        return touch(events, TouchPhase::Moved, mouse, place(event.motion.x, event.motion.y));
      case SDL_FINGERDOWN:
        return touch(events, TouchPhase::Began, event.tfinger.fingerId, place(event.tfinger));
      case SDL_FINGERUP:
        return touch(events, TouchPhase::Ended, event.tfinger.fingerId, place(event.tfinger));
      case SDL_FINGERMOTION:
        return touch(events, TouchPhase::Moved, event.tfinger.fingerId, place(event.tfinger));
      case SDL_MOUSEWHEEL:
        if (events.wheel) events.wheel(place(event.wheel.mouseX, event.wheel.mouseY), event.wheel.preciseY);
        return;
      case SDL_TEXTINPUT:
        if (events.text) events.text(event.text.text);
        return;
      case SDL_TEXTEDITING:
        if (events.composing) events.composing(event.edit.text);
        return;
      case SDL_TEXTEDITING_EXT:
        if (events.composing) events.composing(event.editExt.text);
        // This text belongs to the receiver of the event. It is freed after the callback has used
        // it, and also when there is no callback.
        return SDL_free(event.editExt.text);
      case SDL_KEYDOWN:
        // Repeats of a held key are not filtered out, so holding Backspace reports it again and
        // again.
        if (std::string key = keyName(event.key.keysym.sym); !key.empty() && events.key) events.key(key);
        return;
      case SDL_WINDOWEVENT: return changed(events, event.window.event);
    }
  }
};

// `handles_` exists before anything can fail, so when a later step throws, its destructor releases
// what was made up to then.
Window::Window(const std::string& title, int width, int height, bool hidden)
    : handles_(std::make_unique<Handles>()) {
  auto require = [](bool good, const char* missing) {
    if (!good) throw std::runtime_error(std::string("no ") + missing + ": " + SDL_GetError());
  };
  require(hidden ? SDL_VideoInit(inMemory) == 0 : openDisplay(), "display");
  // SDL reads these attributes when it creates the window and the context, so they have to be set
  // before both.
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  uint32_t flags = SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_RESIZABLE;
  handles_->window =
      SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
  require(handles_->window, "window");
  handles_->context = SDL_GL_CreateContext(handles_->window);
  require(handles_->context, "OpenGL ES 2");
  // Asks present() to wait for the screen's refresh. A refusal is not treated as an error.
  SDL_GL_SetSwapInterval(1);
  // SDL may start with text input switched on; it should wait for startTextEntry().
  SDL_StopTextInput();
}

// Defined here because the unique_ptr needs the complete Handles to delete it.
Window::~Window() = default;

bool Window::displayPresent() {
  return openDisplay();
}

int Window::width() const {
  return static_cast<int>(handles_->pixels().width);
}
int Window::height() const {
  return static_cast<int>(handles_->pixels().height);
}

bool Window::poll(const WindowEvents& events) {
  bool open = true;
  for (SDL_Event event; SDL_PollEvent(&event);) {
    // The loop goes on after a quit, so the remaining events are still handed on.
    if (event.type == SDL_QUIT) open = false;
    handles_->handOn(events, event);
  }
  return open;
}

void Window::present() {
  SDL_GL_SwapWindow(handles_->window);
}

void Window::hide() {
  SDL_HideWindow(handles_->window);
}

void Window::startTextEntry(Rect area) {
  float f = handles_->density();
  auto unit = [f](float pixels) { return static_cast<int>(pixels / f); };
  // Back to SDL's units and its top-left corner: at density 2 and a height of 1200 pixels, an area
  // with y = 100 and height 40 has its top at (1200 - 100 - 40) / 2 = 530.
  SDL_Rect rect = {unit(area.x), unit(handles_->pixels().height - area.y - area.height), unit(area.width),
                   unit(area.height)};
  SDL_StartTextInput();
  SDL_SetTextInputRect(&rect);
}

void Window::stopTextEntry() {
  SDL_StopTextInput();
}
