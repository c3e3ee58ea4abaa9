#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Geometry.h"
#include "engine/Name.h"

class Node;

enum class Property : uint8_t { Position, Scale, Rotation, Opacity, Anchor, Picture };

// The value of a property at one frame and the way to the next one.
struct KeyFrame {
  int frame = 0;
  bool tween = true;
  bool curved = false;
  Vec2 from{0, 0}, to{1, 1};  // inner points of the easing curve
  Vec2 value;                 // an opacity stands in x
  Name image, sheet;          // of a picture
};

struct Track {
  Property property = Property::Position;
  std::vector<uint16_t> target;  // the way from the layout's root: a place among the children of each level
  std::vector<KeyFrame> keys;    // by frame
};

// A named stretch of a timeline.
struct FrameRange {
  std::string name;
  int first = 0, last = 0;
};

// What the timelines of all copies of a layout share.
struct TimelineData {
  int duration = 0;  // the last frame
  std::vector<Track> tracks;
  std::vector<FrameRange> ranges;
};

// Moves, turns, fades and swaps pictures of the nodes of one tree, frame by frame. Built standing at frame 0,
// without touching a node until it is played or posed.
class Timeline {
 public:
  Timeline() = default;  // nothing to show
  Timeline(std::shared_ptr<const TimelineData> data, const Node& root, float speed);
  ~Timeline();
  Timeline(const Timeline&) = delete;
  Timeline& operator=(const Timeline&) = delete;

  // `done` runs when the last frame is reached, in a loop each time.
  void play(bool loop, std::function<void()> done = {});
  void play(int first, int last, bool loop, std::function<void()> done = {});
  bool play(std::string_view range, bool loop,
            std::function<void()> done = {});  // false when there is no such range
  void pose(int frame);                        // goes to the frame and stays there
  void stop() { playing_ = false; }

  bool playing() const { return playing_; }
  float frame() const { return frame_; }
  int duration() const { return data_ ? data_->duration : 0; }
  float speed() const { return speed_; }  // 1 is 60 frames a second
  void setSpeed(float speed) { speed_ = speed; }

  std::shared_ptr<Timeline> copyFor(const Node& root) const;

  // Moves every playing timeline on.
  static void advanceAll(float seconds);

 private:
  void advance(float seconds);
  void show();

  std::shared_ptr<const TimelineData> data_;
  std::vector<std::shared_ptr<Node>> targets_;  // one for each track
  float speed_ = 1;
  float frame_ = 0;
  int first_ = 0, last_ = 0;
  bool loop_ = false;
  bool playing_ = false;
  bool listed_ = false;  // among those that advanceAll moves
  std::function<void()> done_;
};
