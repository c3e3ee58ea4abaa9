/*
 * Adds a caption and an input to the same parent, which keeps both; the caller gets a reference
 * only.
 */
#include "app/Test/addInput.h"

#include "engine/nodes/Label.h"

namespace {

constexpr float textSize = 16;
constexpr Size line = {100, 22};

}  // namespace

TextInput& addInput(Node& root, Vec2 place, const std::string& caption, float room, const std::string& hint) {
  auto label = std::make_shared<Label>(caption, "", textSize);
  // Both nodes are anchored at the middle of their left edge, so they share a line and room
  // separates their left edges.
  label->setAnchor({0, 0.5f});
  label->setPosition(place);
  root.add(label);
  auto* input = root.make<TextInput>();
  input->set({"size", std::to_string(textSize)});
  input->setPlaceholder(hint);
  input->setSize(line);
  input->setAnchor({0, 0.5f});
  input->setPosition(place + Vec2{room, 0});
  return *input;
}
