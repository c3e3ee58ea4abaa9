/*
 * Builds small scenes from XML on a 400 by 300 stage, drives them with touches, wheel turns and
 * frames, and checks what is tapped, drawn or kept in memory. show hands the scene to the stage
 * and lets nodes a, b and c add their names to taps, which tap and drag empty before they begin.
 * Holding, settling and animations need pass, which runs frames of a sixtieth of a second. Pixel
 * tests draw first and then read the picture back.
 */
#include "engine/Stage.h"

#include <gtest/gtest.h>

#include "engine/Resources.h"
#include "engine/nodes/Button.h"
#include "engine/nodes/Mask.h"
#include "engine/nodes/Picture.h"
#include "engine/nodes/ScrollView.h"
#include "engine/nodes/TextInput.h"
#include "tests/BuildLayout.h"

namespace {

class StageTest : public testing::Test {
 protected:
  // The design is as large as the window, so one unit is one pixel until a test calls fit again.
  StageTest() { stage.fit({400, 300}, Fit::FixedHeight); }

  void show(const std::string& text) {
    layout = buildLayout(text);
    stage.show(layout.root);
    for (const char* name : {"a", "b", "c"}) {
      // A scene may lack some of these names, hence the check for null.
      if (Node* node = layout[name]) node->onTap([this, name] { taps += name; });
    }
  }
  std::string tap(float x, float y) {
    taps.clear();
    stage.touch(TouchPhase::Began, {x, y});
    // A finger trembles a little, so a move of 2 units must still count as a tap.
    stage.touch(TouchPhase::Moved, {x + 2, y});
    stage.touch(TouchPhase::Ended, {x + 2, y});
    return taps;
  }
  void drag(Vec2 from, Vec2 to) {
    taps.clear();
    stage.touch(TouchPhase::Began, from);
    // Ten even steps, as a finger would send them: from y 100 to 20 they are 8 units each.
    for (int i = 1; i <= 10; ++i) stage.touch(TouchPhase::Moved, from + (to - from) * (float(i) / 10));
    stage.touch(TouchPhase::Ended, to);
  }
  void pass(float seconds) {
    for (float t = 0; t < seconds; t += 1 / 60.0f) stage.frame(1 / 60.0f);
  }

  // The order matters: resources and stage are built from the members above them, and the layout's
  // nodes go before the stage does.
  Window window{"", 400, 300, true};
  Graphics graphics;
  Resources resources{&graphics};
  Stage stage{window, graphics};
  Layout layout;
  std::string taps;
};

TEST_F(StageTest, TheTopmostUsableNodeTakesATouch) {
  show(R"(
    <root>
      <button name="a" x="50" y="50" width="100" height="100"/>
      <panel name="cover" width="60" height="300"/>
      <node name="holder"><button name="b" x="80" y="50" width="40" height="100"/></node>
      <button name="c" x="80" y="50" width="40" height="100"/>
      <picture name="untouchable" x="80" y="50" width="40" height="100"/>
    </root>)");
  // Later siblings lie on top, so c comes before b and a. The picture lies higher still but lets
  // touches through.
  EXPECT_EQ(tap(80, 50), "c");
  layout.at<Button>("c").setEnabled(false);
  EXPECT_EQ(tap(80, 50), "b");
  layout["holder"]->setVisible(false);
  EXPECT_EQ(tap(80, 50), "a");
  layout["holder"]->setVisible(true);
  // At scale 0 the holder's b has no area left to hit, so the touch must fall through to a.
  layout["holder"]->setScale(0);
  EXPECT_EQ(tap(80, 50), "a");
  EXPECT_EQ(tap(30, 50), "") << "the panel keeps touches to itself";
  layout["cover"]->setTouch(false);
  EXPECT_EQ(tap(30, 50), "a");
  drag({80, 50}, {300, 50});
  EXPECT_EQ(taps, "") << "the finger left the button";
  layout["a"]->setRotation(45);
  // The point lies in the upright square from 0 to 100, and in the box around the turned one, but
  // not in the turned square itself: 47 + 47 from the middle is more than its half diagonal of
  // about 71.
  EXPECT_EQ(tap(3, 97), "");
}

TEST_F(StageTest, NodesThatLeaveDuringATouchAreNotTapped) {
  show("<root><button name='a' x='50' y='50' width='100' height='100'/></root>");
  Node* button = layout["a"];
  stage.touch(TouchPhase::Began, {50, 50});
  // The touch has begun on the button, so the stage must let go of it before the finger lifts.
  button->removeFromParent();
  stage.touch(TouchPhase::Ended, {50, 50});
  EXPECT_EQ(taps, "");

  layout.root->add(button->shared_from_this());
  // The handler throws away the scene that its own button belongs to. The stage must get through
  // the rest of the touch and the frames after it without that scene.
  button->onTap([&] { stage.show(std::make_shared<Node>()), layout = {}; });
  tap(50, 50);
  pass(0.1f);
  EXPECT_EQ(layout.root, nullptr);
}

TEST_F(StageTest, AFingerThatRestsHoldsAndTapsNothing) {
  show("<root><button name='a' x='50' y='50' width='100' height='100'/></root>");
  layout["a"]->onHold([this](bool held) { taps += held ? "held " : "left "; });
  EXPECT_EQ(tap(50, 50), "a");
  taps.clear();
  stage.touch(TouchPhase::Began, {50, 50});
  pass(1);
  stage.touch(TouchPhase::Moved, {300, 50});
  // Once held, the finger may slide off without ending the hold; lifting it does that. No "a"
  // appears, so a hold is not also a tap.
  EXPECT_EQ(taps, "held ");
  stage.touch(TouchPhase::Ended, {300, 50});
  EXPECT_EQ(taps, "held left ");

  // taps is written after the scene has gone, so the running handler must outlive its node's
  // removal.
  layout["a"]->onHold([this](bool) { stage.show(std::make_shared<Node>()), layout = {}, taps += "gone "; });
  stage.touch(TouchPhase::Began, {50, 50});
  pass(1);
  EXPECT_EQ(layout.root, nullptr);
}

TEST_F(StageTest, ScrollAreasDragBounceAndPassTapsOn) {
  show(R"(
    <root>
      <scroll name="view" width="200" height="200" inner="200 500">
        <button name="a" x="100" y="400" width="100" height="100"/>
        <panel name="far" y="0" width="10" height="10"/>
      </scroll>
    </root>)");
  // The view opens at the upper end of its content: of 500 units the top 200 show, so the button
  // at 400 appears at 400 - 300 = 100.
  auto top = [this] { return layout["a"]->placeInScene().y0 + 50; };  // the button's middle
  EXPECT_EQ(tap(100, 100), "a");
  EXPECT_EQ(top(), 100);
  drag({100, 100}, {170, 102});
  EXPECT_EQ(top(), 100) << "across its direction nothing scrolls";

  drag({100, 100}, {100, 20});
  EXPECT_EQ(taps, "");
  EXPECT_LT(top(), 100) << "drawn beyond its beginning";
  // The content needs frames to spring back to its beginning.
  pass(3);
  EXPECT_EQ(top(), 100);

  layout.at<ScrollView>("view").setBounce(false);
  stage.wheel({100, 100}, -1);
  // One notch moves the content by 60 units.
  EXPECT_EQ(top(), 160);
  // Without bounce even 100 notches stop at the beginning.
  stage.wheel({100, 100}, 100);
  EXPECT_EQ(top(), 100);
  stage.wheel({300, 100}, -1);
  EXPECT_EQ(top(), 100) << "the wheel turned elsewhere";
  EXPECT_EQ(tap(100, 250), "") << "cut off above the view";
}

TEST_F(StageTest, InputsHaveTheTextEntryWhileTheyAreInUse) {
  show(R"(
    <root>
      <input name="a" x="50" y="50" width="100" height="30"/> <button name="b" x="50" y="150" width="100" height="30"/>
    </root>)");
  auto* input = &layout.at<TextInput>("a");
  tap(50, 50);
  EXPECT_EQ(TextInput::focused(), input);
  input->composing("wang");
  pass(1);
  EXPECT_EQ(tap(50, 150), "b");
  // The tap on b ends the entry, and the letters still being composed are dropped instead of
  // becoming text.
  EXPECT_EQ(TextInput::focused(), nullptr);
  EXPECT_EQ(input->text(), "");
  drag({50, 50}, {300, 50});
  EXPECT_EQ(TextInput::focused(), nullptr);
  tap(50, 50);
  input->removeFromParent();
  // focused() hands out a plain pointer, so an input that leaves the scene must give it up.
  EXPECT_EQ(TextInput::focused(), nullptr);
}

TEST_F(StageTest, FitsTheDesignToTheDisplay) {
  stage.fit({400, 600}, Fit::FixedHeight);
  // 600 units of height on 300 pixels give a scale of 0.5, so the 400 pixels of width show 800
  // units.
  EXPECT_EQ(stage.size(), (Size{800, 600}));
  stage.fit({400, 600}, Fit::ShowAll);
  // ShowAll takes the smaller of 400 / 400 and 300 / 600. At 0.5 the design covers 200 pixels of
  // width, from 100 to 300, and the panel that reaches beyond it must be cut there.
  EXPECT_EQ(stage.size(), (Size{400, 600}));
  show("<root><panel name='a' x='-400' width='1200' height='600' fill='255 0 0'/></root>");
  stage.frame(0);
  std::vector<uint8_t> pixels = stage.read();
  // Four bytes per pixel, red first, from row 150 in the middle.
  auto red = [&](int x) { return int(pixels[(150 * 400 + x) * 4]); };
  EXPECT_EQ(red(99), 0) << "what the design size does not reach stays empty";
  EXPECT_EQ(red(101), 255);
  EXPECT_EQ(red(298), 255);
  EXPECT_EQ(red(301), 0);
}

TEST_F(StageTest, LettersLeaveWithTheSizeThatTheyWerePaintedFor) {
  std::string many;
  // Three beginnings with 64 endings each make 192 different letters of three bytes.
  for (const char* start : {"\xe4\xb8", "\xe4\xb9", "\xe4\xba"}) {
    for (int i = 0x80; i < 0xc0; ++i) many += start + std::string(1, static_cast<char>(i));
  }
  show(
      "<root><label name='a' x='200' y='150' text='国王' size='40'/><label name='b' x='200' y='50' size='40' "
      "text='" +
      many + "'/></root>");
  pass(0.1f);
  const std::vector<uint8_t> before = stage.read();
  const size_t memory = resources.images.memory();
  layout["a"]->setVisible(false);
  // Sixteen heights, each wanting letters of another size. The last is 300 again, so memory and
  // picture must match the start; letters kept from the sizes between would show as extra memory.
  for (float height = 270; height <= 300; height += 2) {
    stage.fit({400, height}, Fit::FixedHeight);
    pass(0.1f);
  }
  layout["a"]->setVisible(true);
  pass(0.1f);
  EXPECT_EQ(resources.images.memory(), memory);
  EXPECT_EQ(stage.read(), before);
}

TEST_F(StageTest, MasksShowTheirChildrenOnlyInsideTheStencil) {
  show(R"(
    <root>
      <panel name="stencil" x="100" width="100" height="300" fill="0 0 0"/>
      <panel name="picture" width="400" height="300" fill="255 0 0"/>
    </root>)");
  Node* picture = layout["picture"];
  auto mask = std::make_shared<Mask>(layout["stencil"]->copyTree());
  layout["stencil"]->removeFromParent();
  layout.root->add(mask);
  mask->add(picture->shared_from_this());
  // The stencil moves with its mask, from 100..200 to 150..250. Its black fill must not show, as
  // it gives the shape alone.
  mask->setPosition({50, 0});
  EXPECT_EQ(layout["picture"], picture);
  for (bool copied : {false, true}) {
    // The second round draws a copy of the tree, so a copied mask must bring its stencil along.
    if (copied) stage.show(layout.root->copyTree());
    stage.frame(0);
    std::vector<uint8_t> pixels = stage.read();
    auto red = [&](int x) { return int(pixels[(150 * 400 + x) * 4]); };
    EXPECT_EQ(red(148), 0);
    EXPECT_EQ(red(152), 255);
    EXPECT_EQ(red(248), 255);
    EXPECT_EQ(red(252), 0);
  }
}

TEST_F(StageTest, DrawsOnlyWhatHasChanged) {
  show("<root><panel name='a' width='40' height='30' fill='255 0 0'/></root>");
  stage.frame(0);
  layout.root->animate([passed = 0.0f, this](float seconds) mutable {
    passed += seconds;
    if (passed > 1) layout["a"]->setVisible(false);
    return passed <= 1;
  });
  pass(0.5f);
  // The animation has run for half a second without altering a node, so running alone must not ask
  // for drawing.
  EXPECT_FALSE(Node::changed);
  // Four vertices are the one panel.
  EXPECT_EQ(stage.drawn().vertices.size(), 4);
  pass(0.7f);
  EXPECT_EQ(stage.drawn().vertices.size(), 0);
}

TEST_F(StageTest, WhatAWindowHidesIsNotDrawn) {
  show(R"(
    <root>
      <panel name="below" width="400" height="300" fill="255 0 0"/>
      <node name="window"><panel name="cover" width="400" height="300" fill="0 0 0"/></node>
    </root>)");
  auto quads = [this] {
    stage.draw();
    return stage.drawn().vertices.size() / 4;
  };
  // The cover is opaque and fills the stage, so the panel below is left out.
  EXPECT_EQ(quads(), 1);
  layout["cover"]->setOpacity(200);
  EXPECT_EQ(quads(), 2);
  layout["cover"]->setOpacity(255);
  // A shift by 1 bares a strip at the left edge, and the panel below is needed again.
  layout["cover"]->setPosition({1, 0});
  EXPECT_EQ(quads(), 2);
  layout["cover"]->setPosition({0, 0});
  // compose tells whether the picture differs from the last one. The cover hides all again, so it
  // does; moving the hidden panel then makes no difference.
  EXPECT_TRUE(stage.compose());
  layout["below"]->setPosition({5, 0});
  EXPECT_FALSE(stage.compose()) << "there is nothing new to see";
}

TEST_F(StageTest, ANodeAddedOnEnteringEntersOnce) {
  struct Counting : Node {
    void onEnter() override { ++entered; }
    int entered = 0;
  };
  struct Growing : Node {
    void onEnter() override { child = make<Counting>(); }
    Counting* child = nullptr;
  };
  auto scene = std::make_shared<Node>();
  auto* growing = scene->make<Growing>();
  stage.show(scene);
  // The child could be entered twice, once when it joins a parent that is entering and once as the
  // stage goes on to the children.
  EXPECT_EQ(growing->child->entered, 1);
}

}  // namespace
