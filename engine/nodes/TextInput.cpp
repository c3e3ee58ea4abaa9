/*
 * Keeps what is typed as UTF-8 bytes, with an unfinished composition apart from the settled text,
 * and draws the two as one text, or the placeholder while both are empty. Changes to the content
 * go through refresh, which rebuilds what is drawn. One static pointer names the input that has
 * the focus. Taking the focus first blurs the former holder, and the destructor and onExit clear
 * the pointer, so it does not outlive its input.
 */
#include "engine/nodes/TextInput.h"

#include <algorithm>

#include "engine/Resources.h"

namespace {

// In UTF-8 the bytes after a character's first have the form 10xxxxxx. For C3 A9, which is one
// letter, the mask gives C0 and then 80, so one start is found.
bool startsCharacter(char c) {
  return (static_cast<unsigned char>(c) & 0xC0) != 0x80;
}

long characters(std::string_view text) {
  return std::count_if(text.begin(), text.end(), startsCharacter);
}

// Takes bytes off the end up to and including a first byte, so that no half character stays
// behind.
void dropLast(std::string& text) {
  while (!text.empty()) {
    bool start = startsCharacter(text.back());
    text.pop_back();
    if (start) break;
  }
}

}  // namespace

TextInput::TextInput() {
  look_.touch = true;
  TextStyle style;
  style.breakAnywhere = true;
  shown_.setStyle(style);
  placeholder_.setStyle(style);
}

TextInput::~TextInput() {
  if (focused_ == this) focused_ = nullptr;
}

void TextInput::setText(std::string_view text) {
  text_ = text;
  refresh();
}

void TextInput::setPlaceholder(std::string_view text) {
  placeholder_.setText(text);
}

const std::string& TextInput::shownText() const {
  return shown_.text().empty() ? placeholder_.text() : shown_.text();
}

void TextInput::refresh() {
  std::string whole = text_ + composing_;
  // One star for a character, not for a byte, and the composition is masked along with the rest.
  if (password_) whole = std::string(static_cast<size_t>(characters(whole)), '*');
  shown_.setText(whole);
  changed = true;
}

void TextInput::focus() {
  // Without this a second tap would start another blink beside the running one.
  if (focused_ == this) return;
  blur();
  focused_ = this;
  caret_ = true;
  // The lambda cannot change its own captures, so the time between two blinks lives behind a
  // shared pointer.
  auto shownFor = std::make_shared<float>(0.0f);
  animate([this, shownFor](float seconds) {
    if (focused_ != this) return false;
    *shownFor += seconds;
    if (*shownFor >= 0.5f) {
      *shownFor = 0;
      caret_ = !caret_;
      changed = true;
    }
    return true;
  });
  changed = true;
}

void TextInput::blur() {
  if (!focused_) return;
  focused_->composing_.clear();
  focused_->refresh();
  focused_ = nullptr;
}

void TextInput::typed(std::string_view text) {
  composing_.clear();
  for (size_t i = 0; i < text.size();) {
    size_t next = i + 1;
    while (next < text.size() && !startsCharacter(text[next])) ++next;
    // Checked before each character, so longer input is cut between characters: with a limit of 3
    // and "ab" written, "cd" adds the c alone. setText does not ask for the limit.
    if (!limited_ || characters(text_) < most_) text_ += text.substr(i, next - i);
    i = next;
  }
  refresh();
}

void TextInput::composing(std::string_view text) {
  composing_ = text;
  refresh();
}

void TextInput::keyed(std::string_view key) {
  if (key == "Backspace" && composing_.empty() && !text_.empty()) {
    dropLast(text_);
    refresh();
  } else if (key == "Escape") {
    blur();
  } else if (key == "Tab" && composing_.empty()) {
    focusNext();
  } else if (key == "Return" && composing_.empty()) {
    // The copy stays whole even if the action sets another handler or destroys this input.
    auto action = return_;
    blur();
    if (action) action();
  }
}

// The input that follows beside this one; after the last comes the first.
void TextInput::focusNext() {
  std::vector<TextInput*> inputs;
  for (const NodePtr& node : parent()->children()) {
    auto* input = dynamic_cast<TextInput*>(node.get());
    // This input is listed even when hidden, because the search below must find it before 1 is
    // added to the result.
    if (input && (input->visible() || input == this)) inputs.push_back(input);
  }
  auto next = std::find(inputs.begin(), inputs.end(), this) + 1;
  (next == inputs.end() ? inputs.front() : *next)->focus();
}

void TextInput::touched(TouchPhase phase, Vec2 place) {
  if (phase == TouchPhase::Ended && box().contains(place)) focus();
  Node::touched(phase, place);
}

void TextInput::onExit() {
  if (focused_ == this) blur();
}

bool TextInput::set(const Attribute& attribute) {
  switch (attribute.key) {
    case key("text"): setText(attribute.text()); return true;
    case key("placeholder"): placeholder_.setText(attribute.text()); return true;
    case key("max"): most_ = attribute.whole(); return true;
    case key("limit"): limited_ = attribute.flag(); return true;
    case key("password"):
      password_ = attribute.flag();
      refresh();
      return true;
    default:
      if (shown_.set(attribute)) {
        placeholder_.set(attribute);
        return true;
      }
      return Node::set(attribute);
  }
}

void TextInput::drawSelf(Painter& painter, const Affine& place, Tint tint) {
  Rect box = this->box(), before = painter.clip(box, place);
  bool empty = text_.empty() && composing_.empty(), writing = focused_ == this;
  Text& text = empty ? placeholder_ : shown_;
  float line = Fonts::lineHeight(text.style().font, text.style().size);
  bool tall = box.height >= 2 * line;
  text.setBox(tall ? Size{box.width, 0} : Size{});
  const TextLayout& layout = text.layout();
  // Falls below 0 when the text is larger: 130 in a box of 100 leaves -30, and a shift by that
  // much brings the end into sight.
  Vec2 room = {box.width - layout.size.width, box.height - layout.size.height};
  // Heights count upwards, so the whole of room.y puts the first line at the top of a tall box,
  // while a single line is centred.
  Vec2 corner = {0, tall ? room.y : room.y / 2};
  if (text.style().align == Align::Centre) corner.x = room.x / 2;
  if (text.style().align == Align::End) corner.x = room.x;
  // A text larger than its box shows its beginning, and its end while it is written.
  if (room.x < 0) corner.x = writing ? room.x : 0;
  if (tall && room.y < 0 && writing) corner.y = 0;
  Affine at = place * Affine::shift(corner);
  text.draw(painter, at, empty ? tint * Tint{1, 1, 1, 0.5f} : tint);
  if (writing && caret_) {
    Vec2 caret = empty ? Vec2{0, layout.size.height - line} : layout.caret;
    painter.image(Resources::get().images.white(), {caret.x, caret.y, 2, line}, at, tint);
  }
  painter.unclip(before);
}
