#pragma once

#include "engine/Node.h"

// A skeletal animation: the pieces of an effect file, moved by that file's named movements. It starts at once
// and moves while it can be seen.
class Armature : public Node {
 public:
  Armature() = default;
  Armature(std::string_view file, std::string_view armature, std::string_view movement, bool loop = true);

  // `done` runs when the movement has ended, in a loop each time. False when there is no such movement.
  bool play(std::string_view movement, bool loop, std::function<void()> done = {});
  const std::string& movement() const { return movement_; }
  // The pieces, which no name lookup from outside reaches; null when the file is missing.
  Node* body();

  bool set(const Attribute& attribute) override;
  void built() override;

 protected:
  NodePtr copy() const override;
  void drawSelf(Painter& painter, const Affine& place, Tint tint) override;

 private:
  Name file_, armature_;
  std::string movement_;
  bool loop_ = true;
  bool frozen_ = false;  // stands at the movement's first frame
  bool loaded_ = false;
  NodePtr body_;
};
