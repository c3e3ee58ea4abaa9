/*
 * Checks timelines on one small layout: a picture whose position, opacity and image follow keys
 * over 40 frames. The first test poses the layout at single frames; the others start to play and
 * move time on with advance(), which counts in frames at 60 a second and moves the running
 * timelines in one pass. Callbacks given to play() count ends, stop the timeline or destroy
 * layouts in the middle of that pass.
 */
#include "engine/Timeline.h"

#include <gtest/gtest.h>

#include "engine/Resources.h"
#include "engine/nodes/Picture.h"
#include "tests/BuildLayout.h"

namespace {

class TimelineTest : public testing::Test {
 protected:
  static void advance(float frames) { Timeline::advanceAll(frames / 60); }

  // Members are built in this order: the resources before the layout, and the layout before the
  // reference into it.
  Resources resources{nullptr};
  Layout layout = buildLayout(R"(
    <root>
      <picture name="a" width="10" height="10" image="built.png"/>
      <timeline duration="40">
        <range name="first" from="0" to="10"/> <range name="second" from="10" to="30"/>
        <track node="a" property="position">
          <key frame="10" value="0 100"/>
          <key frame="20" value="10 200" tween="no"/>
          <key frame="30" value="0 0"/>
        </track>
        <track node="a" property="opacity">
          <key frame="0" value="0" curve="0 0 1 1"/>
          <key frame="10" value="100" curve="0 1 0 1"/>
          <key frame="20" value="200"/>
        </track>
        <track node="a" property="picture">
          <key frame="5" value="a.png"/> <key frame="10" value="frame" sheet="b.plist"/>
        </track>
      </timeline>
    </root>)");
  Picture& picture = layout.at<Picture>("a");
};

TEST_F(TimelineTest, ShowsTheValuesOfAnyFrame) {
  // Before its first key a track shows that key, after its last key that one. Opacity at 4 is 40,
  // on the straight way from 0 to 100 in 10 frames; position at 15 is halfway between two keys,
  // and at 29 still that of 20, which has no tween.
  struct Case {
    int frame;
    Vec2 position;
    float opacity;
    const char* image;
  } cases[] = {{0, {0, 100}, 0, "a.png"},     {4, {0, 100}, 40, "a.png"},   {9, {0, 100}, 90, "a.png"},
               {10, {0, 100}, 100, "frame"},  {15, {5, 150}, 190, "frame"}, {20, {10, 200}, 200, "frame"},
               {29, {10, 200}, 200, "frame"}, {30, {0, 0}, 200, "frame"},   {99, {0, 0}, 200, "frame"}};
  EXPECT_EQ(picture.image(), "built.png") << "built without touching a node";
  for (const Case& c : cases) {
    layout.animation().pose(c.frame);
    EXPECT_EQ(picture.position(), c.position) << c.frame;
    // The curve from 10 to 20 rises steeply at first: at 15 the opacity must lie between 180 and
    // 200, where a straight one would give 150.
    EXPECT_NEAR(picture.opacity(), c.opacity, c.frame == 15 ? 10 : 0.01) << c.frame;
    EXPECT_EQ(picture.image(), c.image) << c.frame;
  }
}

TEST_F(TimelineTest, PlaysRangesOnceAndHoldsTheirEnd) {
  Timeline& timeline = layout.animation();
  int ended = 0;
  EXPECT_FALSE(timeline.play("third", false));
  EXPECT_TRUE(timeline.play("second", false, [&] { ++ended; }));
  EXPECT_EQ(timeline.frame(), 10);
  timeline.setSpeed(0.5f);
  // Ten frames at half speed are five: frame 15, halfway from x 0 to 10.
  advance(10);
  EXPECT_NEAR(picture.position().x, 5, 0.01);
  advance(100);
  // The range is over already, so this must not call back again.
  advance(100);
  EXPECT_EQ(timeline.frame(), 30);
  EXPECT_FALSE(timeline.playing());
  EXPECT_EQ(ended, 1);
}

TEST_F(TimelineTest, LoopsUntilStopped) {
  Timeline& timeline = layout.animation();
  int rounds = 0;
  timeline.play("first", true, [&] {
    if (++rounds == 2) timeline.stop();
  });
  // 14 in a range of 10 leaves 4 and one round. The next 14 reach 18, the second round, in which
  // the callback stops it; the third must add none.
  advance(14);
  EXPECT_NEAR(timeline.frame(), 4, 0.01);
  advance(14);
  advance(14);
  EXPECT_EQ(rounds, 2);
  EXPECT_FALSE(timeline.playing());
}

TEST_F(TimelineTest, MayEndOrBeginAnythingWhenItIsDone) {
  Layout other = buildLayout("<root><timeline duration='5'/></root>");
  layout.animation().play(true, [&] { other = {}; });  // takes a timeline away that is still to be moved
  other.animation().play(true);
  advance(41);
  EXPECT_EQ(other.root, nullptr);

  layout.animation().play("first", false, [&] { layout = {}; });  // and now itself
  Node::releaseRemoved();
  advance(11);
  // A second pass, to find out whether anything still moves the timeline that is gone.
  advance(11);
  EXPECT_EQ(layout.root, nullptr);
}

TEST_F(TimelineTest, WithoutTracksNothingChanges) {
  Layout still = buildLayout("<root><picture name='a' x='3'/></root>");
  int ended = 0;
  // Asked to loop, but without a length there is one end and no further round.
  still.animation().play(true, [&] { ++ended; });
  advance(1);
  advance(1);
  EXPECT_EQ(still["a"]->position().x, 3);
  EXPECT_EQ(ended, 1);
}

}  // namespace
