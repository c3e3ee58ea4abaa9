/*
 * Shows an effect file as one node and plays its movements. Attributes and constructor just record
 * what is wanted; body() loads the file at the first need, which is a play() or the first drawing.
 * After that the pieces move by their own timeline, and drawSelf() passes the drawing on to them.
 */
#include "engine/nodes/Armature.h"

#include "engine/Layout.h"
#include "engine/Log.h"
#include "engine/Resources.h"

Armature::Armature(std::string_view file, std::string_view armature, std::string_view movement, bool loop)
    : file_(file), armature_(armature), movement_(movement), loop_(loop) {
  built();
}

void Armature::built() {
  look_.name = armature_;
}

NodePtr Armature::copy() const {
  // The loaded pieces stay behind, so the copy loads its own and starts the movement anew.
  auto copied = std::make_shared<Armature>();
  copied->look_ = look_;
  copied->file_ = file_;
  copied->armature_ = armature_;
  copied->movement_ = movement_;
  copied->loop_ = loop_;
  copied->frozen_ = frozen_;
  return copied;
}

Node* Armature::body() {
  if (loaded_) return body_.get();
  // Set before loading because play() below calls body() again, which would otherwise recurse
  // without end. It also means that a file that failed is not tried again.
  loaded_ = true;
  // Read now, since play() clears `frozen_`.
  bool frozen = frozen_;
  try {
    body_ = effectTemplate(file_.str())->create().root;
    if (body_->name() != armature_.str()) {
      logErrorOnce(file_.str() + " holds the armature " + body_->name() + ", not " + armature_.str());
    }
    play(movement_, loop_);
    // Playing has already shown the first frame, so the stopped pieces stand there.
    if (frozen) body_->animation().stop();
  } catch (const std::runtime_error& error) {
    logErrorOnce(error.what());
  }
  return body_.get();
}

bool Armature::play(std::string_view movement, bool loop, std::function<void()> done) {
  // Stored before body() is called, so that a first load already starts the new movement.
  movement_ = movement;
  loop_ = loop;
  if (!body()) return false;
  frozen_ = false;
  if (body_->animation().play(movement, loop, std::move(done))) return true;
  logErrorOnce(file_.str() + " has no movement " + std::string(movement));
  return false;
}

bool Armature::set(const Attribute& attribute) {
  switch (attribute.key) {
    case key("file"): file_ = attribute.kept(); return true;
    case key("armature"): armature_ = attribute.kept(); return true;
    case key("movement"): movement_ = attribute.text(); return true;
    case key("loop"): loop_ = attribute.flag(); return true;
    case key("freeze"): frozen_ = attribute.flag(); return true;
    default: return Node::set(attribute);
  }
}

void Armature::drawSelf(Painter& painter, const Affine& place, Tint tint) {
  // An effect may show effects, though not itself without end.
  static int depth = 0;
  // The count is shared by all armatures: four may be nested in one another, and a fifth draws
  // nothing.
  if (depth == 4) return;
  ++depth;
  if (Node* body = this->body()) {
    body->draw(painter, place, tint);
  } else {
    // Without pieces, the image found under the file's name fills a square of 40 by 40 around the
    // node's origin.
    painter.image(Resources::get().images.file(file_.str()), {-20, -20, 40, 40}, place, tint);
  }
  --depth;
}
