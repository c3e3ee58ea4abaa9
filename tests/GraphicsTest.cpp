/*
 * Draws quads into a small window and reads the pixels back, to check blending, long batches,
 * nested masks and outlined text. A test fills the draw list through quad(), calls draw() once and
 * then asks at() for single pixels. The window and what depends on it are shared by the whole
 * suite, while the list and the frame are new for each test.
 */
#include "engine/Graphics.h"

#include <gtest/gtest.h>

#include <array>
#include <cstdlib>

#include "engine/Fonts.h"
#include "engine/Images.h"
#include "engine/Png.h"
#include "engine/Window.h"

namespace {

constexpr int frameWidth = 200, frameHeight = 100;
using Pixel = std::array<int, 3>;

// The order of the members matters: each is built after those it uses, the images from the
// graphics and the fonts from the images, and they are destroyed in reverse.
struct Display {
  Window window{"", frameWidth, frameHeight, true};
  Graphics graphics;
  Images images{&graphics};
  Fonts fonts{images};
};

class GraphicsTest : public testing::Test {
 protected:
  static void SetUpTestSuite() { display = std::make_unique<Display>(); }
  static void TearDownTestSuite() { display.reset(); }

  void quad(const Image& image, Rect box, Colour c, MaskStep mask = MaskStep::None, uint8_t depth = 0,
            float threshold = 0) {
    // A batch names its first quad, not its first vertex, and a quad has four vertices: with 8 in
    // the list, the next quad is number 2.
    auto first = static_cast<uint32_t>(list.vertices.size() / 4);
    float right = box.x + box.width, top = box.y + box.height;
    // Corners run from the bottom left by the bottom right to the top. Boxes count upwards and
    // images downwards, so v1 belongs to the bottom edge.
    list.vertices.push_back({box.x, box.y, image.u0, image.v1, c.r, c.g, c.b, c.a});
    list.vertices.push_back({right, box.y, image.u1, image.v1, c.r, c.g, c.b, c.a});
    list.vertices.push_back({right, top, image.u1, image.v0, c.r, c.g, c.b, c.a});
    list.vertices.push_back({box.x, top, image.u0, image.v0, c.r, c.g, c.b, c.a});
    list.batches.push_back({image.texture, first, 1, mask, depth, threshold});
  }

  void draw() {
    display->graphics.draw(list, frameWidth, frameHeight);
    frame = display->graphics.readFrame(frameWidth, frameHeight);
    // Set this variable to a file name to look at the frame. Each draw overwrites it.
    if (const char* file = std::getenv("GRAPHICS_TEST_PICTURE"))
      writePng(file, frameWidth, frameHeight, frame.data());
  }

  // From the bottom-left corner, as the scene counts.
  Pixel at(int x, int y) const {
    // The frame begins with its top row, four bytes to a pixel, so y = 0 lies in row 99.
    const uint8_t* p = &frame[(size_t(frameHeight - 1 - y) * frameWidth + x) * 4];
    return {p[0], p[1], p[2]};
  }

  static std::unique_ptr<Display> display;
  DrawList list;
  std::vector<uint8_t> frame;
};

std::unique_ptr<Display> GraphicsTest::display;

TEST_F(GraphicsTest, BlendsMultipliedColoursAndAddsThoseWithoutAlpha) {
  const Image& white = display->images.white();
  quad(white, {0, 0, 100, 100}, {200, 0, 0, 255});
  // Colours come already multiplied by their alpha. Half of the red beneath stays, 200 * (1 - 128
  // / 255) = about 100, and the blue 128 is added unscaled.
  quad(white, {0, 0, 50, 50}, {0, 0, 128, 128});
  // With alpha 0 nothing beneath is dimmed, so the green is simply added to the red.
  quad(white, {50, 50, 50, 50}, {0, 90, 0, 0});
  draw();
  EXPECT_EQ(at(75, 25), (Pixel{200, 0, 0}));
  EXPECT_NEAR(at(25, 25)[0], 100, 1);
  EXPECT_EQ(at(25, 25)[2], 128);
  EXPECT_EQ(at(75, 75), (Pixel{200, 90, 0}));
  EXPECT_EQ(at(150, 50), (Pixel{0, 0, 0}));
}

TEST_F(GraphicsTest, DrawsBatchesLongerThanOneDrawCanReach) {
  // 40000 quads have 160000 vertices, more than 16-bit indices can reach. They cover the 20000
  // pixels twice, so the last quad lies on the top right pixel, which is checked below.
  constexpr int quads = 40000;
  const Image& white = display->images.white();
  for (int i = 0; i < quads; ++i)
    quad(white, {float(i % frameWidth), float(i / frameWidth % frameHeight), 1, 1}, {0, 99, 0, 255});
  // Replaces the 40000 single batches made by quad() with one. The vertices stay, so the next quad
  // still gets the right number.
  list.batches = {{white.texture, 0, quads}};
  quad(white, {10, 10, 10, 10}, {99, 0, 0, 255});
  draw();
  EXPECT_EQ(at(0, 0), (Pixel{0, 99, 0}));
  EXPECT_EQ(at(199, 99), (Pixel{0, 99, 0}));
  EXPECT_EQ(at(15, 15), (Pixel{99, 0, 0}));
}

TEST_F(GraphicsTest, MasksClipToWhatLiesAboveTheThresholdAndNest) {
  const uint8_t pixels[] = {255, 255, 255, 255, 76, 76, 76, 76};  // solid on the left, faint on the right
  Image shape = display->images.place(2, 1, pixels);
  const Image& white = display->images.white();
  Rect outer = {0, 0, 100, 100}, inner = {0, 0, 200, 50}, all = {0, 0, 200, 100};
  // The right half has an alpha of 76 / 255, about 0.3, and falls below the threshold of 0.5. The
  // mask therefore lets through x from 0 to 50 only.
  quad(shape, outer, {}, MaskStep::Push, 0, 0.5f);
  quad(white, all, {255, 0, 0, 255}, MaskStep::None, 1);
  // Reaches far beyond the outer mask, but a nested mask can only narrow it: (120, 25) stays
  // black.
  quad(white, inner, {}, MaskStep::Push, 1);
  quad(white, all, {0, 255, 0, 255}, MaskStep::None, 2);
  // A mask is taken off by drawing the same shape again at the depth where it was pushed. The blue
  // strip after it shows above the inner mask too.
  quad(white, inner, {}, MaskStep::Pop, 1);
  quad(white, {20, 0, 10, 100}, {0, 0, 255, 255}, MaskStep::None, 1);
  quad(shape, outer, {}, MaskStep::Pop, 0, 0.5f);
  quad(white, {150, 0, 50, 100}, {9, 9, 9, 255});
  draw();
  EXPECT_EQ(at(10, 75), (Pixel{255, 0, 0}));
  EXPECT_EQ(at(10, 25), (Pixel{0, 255, 0}));
  EXPECT_EQ(at(25, 25), (Pixel{0, 0, 255}));
  EXPECT_EQ(at(25, 75), (Pixel{0, 0, 255}));
  EXPECT_EQ(at(90, 25), (Pixel{0, 0, 0}));
  EXPECT_EQ(at(120, 25), (Pixel{0, 0, 0}));
  EXPECT_EQ(at(175, 25), (Pixel{9, 9, 9}));
}

TEST_F(GraphicsTest, DrawsTextInsideItsOutline) {
  TextStyle style{.font = "SIMHEI.TTF", .size = 48, .outline = 2};
  TextLayout text = display->fonts.layout("王城", style);
  // Outlines go first, or they would cover the letters.
  for (const PlacedGlyph& glyph : text.outlines) quad(glyph.image, glyph.box, {255, 0, 0, 255});
  for (const PlacedGlyph& glyph : text.glyphs) quad(glyph.image, glyph.box, {});
  draw();
  EXPECT_EQ(text.size, (Size{96, 55}));
  int ink = 0, border = 0, stray = 0;
  for (int y = 0; y < frameHeight; ++y) {
    for (int x = 0; x < frameWidth; ++x) {
      Pixel pixel = at(x, y);
      ink += pixel == Pixel{255, 255, 255};
      border += pixel == Pixel{255, 0, 0};
      stray += (x > 97 || y > 55) && pixel != Pixel{0, 0, 0};
    }
  }
  EXPECT_GT(ink, 300);
  EXPECT_GT(border, 300);
  EXPECT_EQ(stray, 0);
}

}  // namespace
