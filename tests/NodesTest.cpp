/*
 * Checks the geometry that nodes put into a draw list, without any display. SetUp writes a white
 * picture of 60 by 40 pixels and makes its folder the package; a test then builds a small layout
 * from text, draws it through painter into list, and measures the vertices with quads, bounds and
 * area. These three tell only of the latest draw, so one has to come before them. The expected
 * lengths and texture coordinates follow from the layout's numbers and the picture's size.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <array>

#include "engine/FileUtils.h"
#include "engine/Png.h"
#include "engine/Resources.h"
#include "engine/nodes/Meters.h"
#include "engine/nodes/ScrollView.h"
#include "engine/nodes/TextInput.h"
#include "tests/BuildLayout.h"
#include "tests/TemporaryFolder.h"

namespace {

// What nodes put on the display, without one.
class NodesTest : public testing::Test {
 protected:
  void SetUp() override {
    std::vector<uint8_t> pixels(60 * 40 * 4, 255);
    writePng(folder.path("a.png"), 60, 40, pixels.data());
    setPackageFolder(folder.path(""));
  }

  // Begins the list anew each time, so a test can change a node, draw it again and measure only
  // the new state.
  void draw(Node& node) {
    painter.begin(list, {1000, 1000});
    node.draw(painter, {}, {});
  }
  // Each quad puts four vertices into the list.
  size_t quads() const { return list.vertices.size() / 4; }
  // The smallest box around all vertices. The list must not be empty, since the iterators found
  // are dereferenced.
  Rect bounds() const {
    auto [left, right] = std::minmax_element(list.vertices.begin(), list.vertices.end(),
                                             [](const Vertex& a, const Vertex& b) { return a.x < b.x; });
    auto [low, high] = std::minmax_element(list.vertices.begin(), list.vertices.end(),
                                           [](const Vertex& a, const Vertex& b) { return a.y < b.y; });
    return {left->x, low->y, right->x - left->x, high->y - low->y};
  }
  // Of quads that stand upright.
  float area() const {
    float sum = 0;
    for (size_t i = 0; i < list.vertices.size(); i += 4) {
      // Vertices i and i + 2 are opposite corners. The absolute value is needed because mirrored
      // quads may run backwards. Overlapping quads count twice, so bounds and area together show
      // that a box is filled with neither gaps nor overlaps.
      const Vertex &a = list.vertices[i], &b = list.vertices[i + 2];
      sum += std::abs((b.x - a.x) * (b.y - a.y));
    }
    return sum;
  }

  TemporaryFolder folder;
  // No graphics are given: the tests here read vertices, never pixels.
  Resources resources{nullptr};
  Painter painter;
  DrawList list;
};

TEST_F(NodesTest, NineSlicesFillTheirBoxWhateverTheInsetsSay) {
  // The insets include ones larger than the picture, negative ones and ones that leave nothing in
  // between. The box of 10 by 8 is also smaller than the borders of "20 10 20 20" together, so
  // these have to shrink.
  for (const char* insets :
       {"20 10 20 20", "0 0 60 40", "107 157 112 163", "-5 -5 300 300", "50 30 -20 -20", "59 39 1 1"}) {
    for (const char* size : {"width='200' height='100'", "width='10' height='8'"}) {
      Layout layout = buildLayout("<root><picture name='a' anchor='0 0' flip='x' " + std::string(size) +
                                  " image='a.png' insets='" + insets + "'/></root>");
      draw(*layout.root);
      Size box = layout["a"]->size();
      EXPECT_EQ(bounds(), (Rect{0, 0, box.width, box.height})) << insets;
      EXPECT_NEAR(area(), box.width * box.height, 0.1) << insets;
      // Odd insets must not make a slice read beyond the picture's edges.
      for (const Vertex& v : list.vertices)
        EXPECT_TRUE(v.u >= 0 && v.u <= 1 && v.v >= 0 && v.v <= 1) << insets;
    }
  }
}

TEST_F(NodesTest, BarsShowTheirPartAndDigitsOnlyWhatTheStripHolds) {
  Layout layout = buildLayout(R"(
    <root>
      <bar name="left" anchor="0 0" width="100" height="10" image="a.png"/>
      <bar name="right" anchor="0 0" width="100" height="10" image="a.png" direction="right" percent="25"/>
      <atlas name="digits" anchor="0 0" text="1/9" image="a.png" cell="5 40"/>
    </root>)");
  draw(*layout["left"]);
  EXPECT_EQ(bounds(), (Rect{0, 0, 100, 10}));
  layout.at<ProgressBar>("left").setPercent(40);
  draw(*layout["left"]);
  EXPECT_EQ(bounds(), (Rect{0, 0, 40, 10}));
  // A bar with direction right is filled from its right end: 25 of 100 begin at 75.
  draw(*layout["right"]);
  EXPECT_EQ(bounds(), (Rect{75, 0, 25, 10}));

  auto& digits = layout.at<AtlasLabel>("digits");
  EXPECT_EQ(digits.size(), (Size{15, 40}));
  draw(digits);
  EXPECT_EQ(quads(), 3);
  // A strip of 60 pixels holds twelve cells of 5, from '.' to '9' in the order of their codes. '1'
  // comes after '.', '/' and '0', so it is the fourth and begins at pixel 15.
  EXPECT_FLOAT_EQ(list.vertices[0].u, 3 * 5 / 60.0f);
  // Neither '-' nor 'x' is in the strip. They draw nothing but keep their place, so the '1' stands
  // at 5 and not at 0.
  digits.setText("-1x");
  draw(digits);
  EXPECT_EQ(quads(), 1);
  EXPECT_EQ(bounds(), (Rect{5, 0, 5, 40}));
}

TEST_F(NodesTest, ScrollAreasClipAndKeepTheirChildrenAtTheTop) {
  Layout layout = buildLayout(R"(
    <root>
      <scroll name="view" width="100" height="100" inner="100 300">
        <picture name="top" anchor="0 0" x="50" y="250" width="100" height="100" image="a.png"/>
        <picture name="bottom" anchor="0 0" width="100" height="100" image="a.png"/>
      </scroll>
    </root>)");
  auto& view = layout.at<ScrollView>("view");
  draw(view);
  // At the top the view shows heights 200 to 300 of the inner area. The upper picture begins at
  // 250, so it appears at 50 and is cut to 50 by 50, while the lower one is left out altogether.
  EXPECT_EQ(quads(), 1);
  EXPECT_EQ(bounds(), (Rect{50, 50, 50, 50}));
  view.scrollTo(1);
  draw(view);
  EXPECT_EQ(bounds(), (Rect{0, 0, 100, 100}));
  view.scrollTo(0);
  // The children keep their distance from the top: 200 more of inner height lift them by 200, and
  // a view 100 higher than its inner area lifts them by another 100. The lower picture so begins
  // at 300, and the upper one, at 550, is cut off at 600.
  view.setInner({100, 500});
  view.setSize({100, 600});
  draw(view);
  EXPECT_EQ(bounds(), (Rect{0, 300, 100, 250 + 50})) << "the top stays below the top of the view";
  // Uncut, the upper picture reaches up to 650 and out to 150, beyond the view's width of 100.
  view.setClips(false);
  draw(view);
  EXPECT_EQ(bounds(), (Rect{0, 300, 150, 350}));
}

TEST_F(NodesTest, ListsAndPagesPlaceTheirChildren) {
  Layout layout = buildLayout(R"(
    <root>
      <list name="list" width="100" height="100" gap="10">
        <picture name="a" width="40" height="60"/> <panel name="b" width="80" height="60"/>
      </list>
      <pageview name="pages" width="100" height="50">
        <panel name="1" width="100" height="50"/> <panel name="2" width="100" height="50"/>
      </pageview>
    </root>)");
  // The rows need 60 + 10 + 60 = 130, more than the view's 100, so the first one's middle lies at
  // 130 - 30 = 100 and the second begins at 0. Both are centred, the panel by its left edge: (100
  // - 80) / 2 = 10.
  EXPECT_EQ(layout["a"]->position(), (Vec2{50, 100}));
  EXPECT_EQ(layout["b"]->position(), (Vec2{10, 0}));
  EXPECT_EQ(layout["2"]->position(), (Vec2{100, 0}));
  auto& pages = layout.at<PageView>("pages");
  // A page beyond the end becomes the last one, and when that one is removed, the page before it
  // is shown.
  pages.showPage(7);
  EXPECT_EQ(pages.page(), 1);
  layout["2"]->removeFromParent();
  EXPECT_EQ(pages.page(), 0);
}

TEST_F(NodesTest, InputsTakeWhatTheirLimitAllows) {
  Layout layout = buildLayout(R"(
    <root>
      <input name="free" width="200" height="30" max="2"/>
      <input name="limited" width="200" height="30" max="3" limit="on" placeholder="请输入"/>
    </root>)");
  auto &free = layout.at<TextInput>("free"), &limited = layout.at<TextInput>("limited");
  // max counts only together with limit="on", so five characters fit in here.
  free.typed("12345");
  EXPECT_EQ(free.text(), "12345");
  limited.typed("王");
  limited.composing("cheng");
  EXPECT_EQ(limited.text(), "王") << "what is being composed is not chosen yet";
  limited.keyed("Backspace");
  EXPECT_EQ(limited.text(), "王") << "the key belongs to the composition";
  // The limit counts characters, not bytes: one is there, two more fit and the third is dropped.
  // Backspace likewise takes away a whole character.
  limited.typed("城a北");
  EXPECT_EQ(limited.text(), "王城a");
  limited.keyed("Backspace");
  limited.keyed("Backspace");
  EXPECT_EQ(limited.text(), "王");

  free.focus();
  free.keyed("Tab");
  EXPECT_EQ(TextInput::focused(), &limited);
  limited.keyed("Tab");
  EXPECT_EQ(TextInput::focused(), &free);
  // Tab goes round in a circle and passes over inputs that are hidden.
  free.setVisible(false);
  free.keyed("Tab");
  EXPECT_EQ(TextInput::focused(), &limited);
  // The focus is shared by all inputs, so it is let go before the layout ends.
  TextInput::blur();
}

TEST_F(NodesTest, PasswordsAreDrawnMasked) {
  // Gives back only where the vertices lie, not what they show. Two characters behind a password
  // must take the same places as two asterisks; the second check proves that the places do tell
  // texts apart.
  auto drawn = [&](const char* attributes, const char* text) {
    Layout layout = buildLayout("<root><input name='a' anchor='0 0' width='200' height='30' " +
                                std::string(attributes) + "/></root>");
    layout.at<TextInput>("a").typed(text);
    draw(*layout.root);
    std::vector<float> places;
    for (const Vertex& v : list.vertices) places.insert(places.end(), {v.x, v.y});
    return places;
  };
  EXPECT_EQ(drawn("password='yes'", "王1"), drawn("", "**"));
  EXPECT_NE(drawn("", "王1"), drawn("", "**"));
}

TEST_F(NodesTest, AnEmptyInputShowsItsHintAlsoWhileItIsWrittenIn) {
  Layout layout =
      buildLayout("<root><input name='a' anchor='0 0' width='200' height='30' placeholder='请输入'/></root>");
  auto& input = layout.at<TextInput>("a");
  draw(*layout.root);
  // One quad for each character of the hint. Focus adds the caret, and the first typed character
  // replaces all three of the hint: one character and the caret are left.
  EXPECT_EQ(quads(), 3);
  input.focus();
  draw(*layout.root);
  EXPECT_EQ(quads(), 4) << "the hint and the caret";
  input.typed("王");
  draw(*layout.root);
  EXPECT_EQ(quads(), 2);
  TextInput::blur();
}

TEST_F(NodesTest, TallInputsWrapAnywhere) {
  Layout layout = buildLayout(R"(
    <root><input name="a" anchor="0 0" width="100" height="100" font="SIMHEI.TTF" size="20"/></root>)");
  // There is no space to break at, so the rows have to break within the word. All 26 letters are
  // still drawn, over more than two rows' height of 20.
  layout.at<TextInput>("a").typed("abcdefghijklmnopqrstuvwxyz");
  draw(*layout.root);
  EXPECT_EQ(quads(), 26);
  EXPECT_GT(bounds().height, 40);
  EXPECT_GT(bounds().y, 5) << "it begins at the top";
}

TEST_F(NodesTest, OpacityAndColourReachTheChildren) {
  Layout layout = buildLayout(R"(
    <root>
      <panel name="a" width="10" height="10" opacity="127.5" colour="255 0 255">
        <picture name="b" width="10" height="10" colour="255 255 0" image="a.png"/>
      </panel>
    </root>)");
  draw(*layout.root);
  const Vertex& v = list.vertices[0];
  // The colours multiply to 255 0 0, and the opacity of one half is already worked into the red:
  // 127.5 becomes 128 there as in the alpha. The panel itself draws nothing, so the first vertex
  // is the picture's.
  EXPECT_EQ((std::array<int, 4>{v.r, v.g, v.b, v.a}), (std::array<int, 4>{128, 0, 0, 128}));
}

}  // namespace
