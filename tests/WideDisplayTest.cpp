/*
 * Checks that nodes as large as a 1200 by 640 canvas, by their own size or by their scale, grow
 * with the display's width, while a button keeps its own.
 */
#include "engine/Node.h"

#include <gtest/gtest.h>

#include "app/shared/placeOnDisplay.h"

namespace {

Rect boxOnDisplay(const Node& node) {
  return node.placeInParent().around(node.box());
}

}  // namespace

TEST(WideDisplay, IsFilledByWhatFillsTheCanvas) {
  Node root;
  Node *cover = root.make<Node>(), *scaled = root.make<Node>(), *band = root.make<Node>(),
       *button = root.make<Node>();
  cover->setSize({1200, 640});
  cover->setAnchor({0, 0});
  cover->setPosition({-600, -320});
  scaled->setSize({600, 320});
  scaled->setScale(2);
  band->setSize({1200, 60});
  button->setSize({200, 60});
  // A display may change its size and change it back.
  for (float width : {1500.0f, 1350.0f, 1100.0f}) {
    // The same nodes pass through all three widths, so each result must come from their first
    // sizes: 1350 after 1500 gives 1350, and 1100 gives 1200, the least that is shown.
    root.keepToEdges(width, canvas);
    float shown = std::max(width, 1200.0f);
    Rect box = boxOnDisplay(*cover);
    EXPECT_NEAR(box.x, -shown / 2, 0.01);
    EXPECT_NEAR(box.width, shown, 0.01);
    EXPECT_NEAR(box.y, -box.height / 2, 0.01);
    EXPECT_NEAR(box.height, shown / 1200 * 640, 0.01);
    EXPECT_NEAR(boxOnDisplay(*scaled).width, shown, 0.01);
    EXPECT_NEAR(boxOnDisplay(*scaled).height, shown / 1200 * 640, 0.01);
    EXPECT_NEAR(boxOnDisplay(*band).width, shown, 0.01);
    EXPECT_NEAR(boxOnDisplay(*band).height, 60, 0.01);
    EXPECT_EQ(boxOnDisplay(*button).width, 200);
  }
}
