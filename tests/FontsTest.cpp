/*
 * Checks that text keeps its glyphs when a font is damaged, cut short or lacks letters. Fonts are
 * written into a temporary package, and glyph widths serve to tell which face a letter came from,
 * so nothing needs to be drawn.
 */
#include "engine/Fonts.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/FileUtils.h"
#include "tests/TemporaryFolder.h"

namespace {

TEST(FontsTest, AnotherFaceStandsInForBrokenFontsAndForLettersThatOneLacks) {
  const std::string latin = readWhole("/usr/share/fonts/truetype/dejavu/DejaVuSansMono.ttf").value_or("");
  if (latin.empty()) GTEST_SKIP() << "no font without Chinese on this machine";
  TemporaryFolder folder;
  setPackageFolder(folder.path(""));
  setSearchPaths({""});
  folder.write("fonts/latin.ttf", latin);
  folder.write("fonts/half.ttf", latin.substr(0, latin.size() / 2));
  folder.write("fonts/broken.ttf", "no font");

  Images images(nullptr);
  Fonts fonts(images);
  const auto widths = [&](const std::string& font) {
    std::vector<float> all;
    for (const PlacedGlyph& glyph : fonts.layout("国i城", {.font = font, .size = 40}).glyphs)
      all.push_back(glyph.box.width);
    return all;
  };
  const std::vector<float> standIn = widths("");
  ASSERT_EQ(standIn.size(), 3u);
  testing::internal::CaptureStderr();
  EXPECT_EQ(widths("broken.ttf"), standIn);
  EXPECT_EQ(widths("half.ttf"), standIn);
  const std::vector<float> mixed = widths("latin.ttf");
  // Just the two Chinese letters are replaced. The i between them keeps the wider shape of its
  // monospaced font.
  EXPECT_EQ(mixed, (std::vector{standIn[0], mixed[1], standIn[2]}));
  EXPECT_GT(mixed[1], standIn[1]) << "its own letters stay";
  const std::string log = testing::internal::GetCapturedStderr();
  EXPECT_EQ(std::count(log.begin(), log.end(), '\n'), 3) << log;
}

}  // namespace
