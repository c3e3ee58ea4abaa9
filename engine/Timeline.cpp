/*
 * Moves the nodes of a tree through key-framed values. The constructor turns the path of each
 * track into a node, and play() chooses a stretch of frames, enters the timeline in a list shared
 * by the whole program and shows the first frame. From then on advanceAll() has to be called with
 * the time passed: it walks the list, advance() moves the frame and handles loop and end, and
 * show() works out the values and writes them to the nodes. Stopped and destroyed timelines leave
 * the list at the end of such a round.
 */
#include "engine/Timeline.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/nodes/Picture.h"

namespace {

// Playing timelines; one that is destroyed while others advance leaves a gap.
std::vector<Timeline*>& playingOnes() {
  static auto& timelines = *new std::vector<Timeline*>;  // never destroyed: timelines in statics end after it
  return timelines;
}

// The height of the curve through (0, 0), `from`, `to` and (1, 1) where it has come `x` of the way.
float ease(Vec2 from, Vec2 to, float x) {
  auto bend = [](float a, float b, float t) {
    float u = 1 - t;
    return 3 * u * u * t * a + 3 * u * t * t * b + t * t * t;
  };
  // Halves the range of t until the curve's x there is close to `x`, which needs an x that rises
  // with t, then returns the y at that t. Sixteen halvings narrow the range to 1/65536. With the
  // inner points (0, 0) and (1, 1) both axes have the same formula, so the result is about `x`
  // itself.
  float low = 0, high = 1, t = x;
  for (int i = 0; i < 16; ++i) {
    (bend(from.x, to.x, t) < x ? low : high) = t;
    t = (low + high) / 2;
  }
  return bend(from.y, to.y, t);
}

void apply(Node& node, Property property, const KeyFrame& key, Vec2 value) {
  switch (property) {
    case Property::Position: node.setPosition(value); break;
    case Property::Scale: node.setScale(value); break;
    case Property::Rotation: node.setRotation(value); break;
    case Property::Opacity: node.setOpacity(value.x); break;
    case Property::Anchor: node.setAnchor(value); break;
    case Property::Picture:
      if (auto* picture = dynamic_cast<Picture*>(&node)) picture->setImage(key.image, key.sheet);
      break;
  }
}

}  // namespace

Timeline::Timeline(std::shared_ptr<const TimelineData> data, const Node& root, float speed)
    : data_(std::move(data)), speed_(speed) {
  targets_.reserve(data_->tracks.size());
  for (const Track& track : data_->tracks) {
    const Node* node = &root;
    std::shared_ptr<Node> target;
    // The path {2, 0} leads to the third child of the root and then to that one's first child. The
    // tree must therefore have the shape that the tracks were made for.
    for (uint16_t place : track.target) {
      target = node->children()[place];
      node = target.get();
    }
    targets_.push_back(std::move(target));
  }
}

Timeline::~Timeline() {
  // Leaves a null instead of erasing, because advanceAll() may be walking the list by index and
  // would skip a neighbour that moved up.
  if (listed_)
    std::replace(playingOnes().begin(), playingOnes().end(), this, static_cast<Timeline*>(nullptr));
}

std::shared_ptr<Timeline> Timeline::copyFor(const Node& root) const {
  if (!data_) return nullptr;
  // Shares the key frames but not the state: the copy stands at frame 0, is not playing and has no
  // `done`.
  return std::make_shared<Timeline>(data_, root, speed_);
}

void Timeline::play(bool loop, std::function<void()> done) {
  play(0, duration(), loop, std::move(done));
}

bool Timeline::play(std::string_view range, bool loop, std::function<void()> done) {
  if (!data_) return false;
  for (const FrameRange& known : data_->ranges) {
    if (known.name != range) continue;
    play(known.first, known.last, loop, std::move(done));
    return true;
  }
  return false;
}

void Timeline::play(int first, int last, bool loop, std::function<void()> done) {
  // `first_` must be settled before it serves as the lower bound of `last_`. With a duration of
  // 30, play(10, 5) becomes the stretch from 10 to 10.
  first_ = std::clamp(first, 0, duration());
  last_ = std::clamp(last, first_, duration());
  // A loop without length would make advance() take a remainder by zero, so it plays as a single
  // run that ends at once.
  loop_ = loop && last_ > first_;
  done_ = std::move(done);
  frame_ = static_cast<float>(first_);
  playing_ = true;
  // A stopped timeline stays in the list until the next round, and playing it again before that
  // must not enter it twice, or it would move at double speed.
  if (!listed_) playingOnes().push_back(this);
  listed_ = true;
  show();
}

void Timeline::pose(int frame) {
  playing_ = false;
  frame_ = static_cast<float>(std::clamp(frame, 0, duration()));
  show();
}

void Timeline::advanceAll(float seconds) {
  std::vector<Timeline*>& all = playingOnes();
  // One that starts during this round is moved in the next.
  for (size_t i = 0, count = all.size(); i < count; ++i) {
    // Goes by index because a `done` may start another timeline, and the growing list may then
    // move its storage.
    if (all[i]) all[i]->advance(seconds);
  }
  std::erase_if(all, [](Timeline* timeline) {
    // Clearing the mark lets a later play() enter the timeline again.
    if (timeline && !timeline->playing_) timeline->listed_ = false;
    return !timeline || !timeline->playing_;
  });
}

void Timeline::advance(float seconds) {
  if (!playing_) return;
  frame_ += 60 * speed_ * seconds;
  bool ended = frame_ >= static_cast<float>(last_);
  if (ended && loop_) {
    float length = static_cast<float>(last_ - first_);
    // Keeps what went past the end so that the loop holds its pace: from 10 to 20, frame 23
    // becomes 13. A step longer than the loop still runs `done` once.
    frame_ = static_cast<float>(first_) + std::fmod(frame_ - static_cast<float>(first_), length);
  } else if (ended) {
    frame_ = static_cast<float>(last_);
    playing_ = false;
  }
  show();
  if (ended && done_) {
    auto done = loop_ ? done_ : std::exchange(done_, {});  // may play something else, or end this timeline
    // Has to stay the last step, as the timeline may be gone after the call.
    done();
  }
}

void Timeline::show() {
  if (!data_) return;
  for (size_t i = 0; i < targets_.size(); ++i) {
    const Track& track = data_->tracks[i];
    const std::vector<KeyFrame>& keys = track.keys;
    // Finds the first key after the frame, so the one before it is in force; before the first key,
    // that first key's value holds. The keys must be sorted and there must be at least one.
    auto next = std::upper_bound(keys.begin(), keys.end(), frame_, [](float frame, const KeyFrame& key) {
      return frame < static_cast<float>(key.frame);
    });
    const KeyFrame& a = next == keys.begin() ? *next : *(next - 1);
    Vec2 value = a.value;
    if (next != keys.begin() && next != keys.end() && a.tween && track.property != Property::Picture) {
      // The search ensures a.frame <= frame_ < next->frame, so the divisor is above zero. Between
      // a value of 2 at frame 10 and 6 at frame 20, frame 15 gives t = 0.5 and the value 4.
      float t = (frame_ - static_cast<float>(a.frame)) / static_cast<float>(next->frame - a.frame);
      if (a.curved && t > 0) t = ease(a.from, a.to, t);
      value = a.value + (next->value - a.value) * t;
    }
    apply(*targets_[i], track.property, a, value);
  }
}
