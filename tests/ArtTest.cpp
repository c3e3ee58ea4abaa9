/*
 * Tests the generated art and sound: pictures that layouts call for, puppets with their sheets and
 * armatures, a package that repaints only what has changed, the wording of texts, and scores
 * performed as samples. Small helpers turn a layout into a picture and a text into scores, by way
 * of a temporary folder. The test of wording reads the project's own art and data folders instead.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <pugixml.hpp>
#include <regex>
#include <set>

#include "art/Puppet.h"
#include "art/Sounds.h"
#include "art/Workshop.h"
#include "tests/TemporaryFolder.h"

namespace {
// Makes one picture out of everything that the layout in `folder` calls for.
cairo_surface_t* paint(const TemporaryFolder& folder, const std::string& path) {
  for (const Task& task : Workshop(readNeeds({folder.path("layouts")})).tasks()) {
    if (task.path != path) continue;
    task.make(folder.path("made.png"));
    // The caller owns this surface and has to destroy it.
    return cairo_image_surface_create_from_png(folder.path("made.png").c_str());
  }
  return nullptr;
}

TEST(Art, DigitStripHoldsTwelveCellsThatDoNotTouch) {
  TemporaryFolder folder;
  folder.write("layouts/a.xml",
               R"(<root><atlas name="A" text="9" image="UI/strip.png" cell="18 21"/></root>)");
  cairo_surface_t* strip = paint(folder, "UI/strip.png");
  ASSERT_EQ(cairo_image_surface_get_width(strip), 12 * 18);
  ASSERT_EQ(cairo_image_surface_get_height(strip), 21);
  // Sums one column over all 21 rows. In cairo's four-byte ARGB32 pixels, the byte at offset 3 is
  // the alpha on a little-endian machine. Rows are found by the stride, which may be wider than
  // the picture.
  const auto ink = [&](int x) {
    int sum = 0;
    for (int y = 0; y < 21; ++y)
      sum += cairo_image_surface_get_data(strip)[y * cairo_image_surface_get_stride(strip) + x * 4 + 3];
    return sum;
  };
  // Column 9 is the middle of an 18 wide cell and must hold ink. Column 0 is its left edge, where
  // a sum below 200 over 21 rows allows for a faint blur but not for a stroke.
  for (int cell = 0; cell < 12; ++cell) {
    EXPECT_GT(ink(cell * 18 + 9), 0) << "cell " << cell << " is empty";
    EXPECT_LT(ink(cell * 18), 200) << "cell " << cell << " holds a part of its neighbour";
  }
  cairo_surface_destroy(strip);
}

TEST(Art, NineSlicePictureIsLargerThanItsBorders) {
  TemporaryFolder folder;
  folder.write(
      "layouts/a.xml",
      R"(<root><picture name="A" width="40" height="30" image="UI/a.png" insets="54 19 58 22"/></root>)");
  cairo_surface_t* picture = paint(folder, "UI/a.png");
  // The borders take 54 + 58 = 112 of the width and 19 + 22 = 41 of the height. A middle of 54 by
  // 19 remains, though the layout shows the picture at only 40 by 30.
  EXPECT_EQ(cairo_image_surface_get_width(picture), 54 + 58 + 54);
  EXPECT_EQ(cairo_image_surface_get_height(picture), 19 + 22 + 19);
  cairo_surface_destroy(picture);
}

// A set drops repeats and order, so comparing two of them asks only whether the same names occur.
std::set<std::string> namesOf(const pugi::xpath_node_set& attributes) {
  std::set<std::string> names;
  for (const auto& found : attributes) names.insert(found.attribute().value());
  return names;
}

TEST(Art, PeopleAreWholeAndMoveAllTheirPieces) {
  const std::set<std::string> movements{"stand", "strike", "cast", "hit", "cheer", "fall"};
  for (const int number : {6004, 6009, 6007, 6003, 6013, 6006, 6001, 7001}) {  // a weapon each, and wings
    const Puppet puppet = makePuppet(number, "TX/people/1.plist");
    pugi::xml_document armature, sheet;
    ASSERT_TRUE(armature.load_string(puppet.armature.c_str()));
    ASSERT_TRUE(sheet.load_string(puppet.sheet.c_str()));
    EXPECT_EQ(namesOf(armature.select_nodes("//range/@name")), movements) << number;
    // Equality works both ways: no piece lacks its frame in the sheet, and no frame lies there
    // unused.
    EXPECT_EQ(namesOf(armature.select_nodes("//@image")), namesOf(sheet.select_nodes("//frame/@name")));
    for (const auto& frame : sheet.child("sheet")) {
      // Frames must end within the picture, or a piece would be cut from outside it.
      EXPECT_LE(frame.attribute("x").as_int() + frame.attribute("width").as_int(), puppet.picture->width());
      EXPECT_LE(frame.attribute("y").as_int() + frame.attribute("height").as_int(), puppet.picture->height());
    }
    // Takes in the name of everything in the armature, so a track passes when its node is named
    // anywhere there.
    const std::set<std::string> nodes = namesOf(armature.select_nodes("//@name"));
    for (const std::string& moved : namesOf(armature.select_nodes("//track/@node")))
      EXPECT_TRUE(nodes.contains(moved)) << number << " lacks " << moved;
    // Every movement but the fall leads back to where the next one begins.
    for (const auto& range : armature.select_nodes("//range[@name!='fall']")) {
      // The range's last frame serves as text in the next query, which picks the rotation keys on
      // that frame. They must be 0 for the next movement to start without a jerk.
      const std::string end = range.node().attribute("to").value();
      for (const auto& key :
           armature.select_nodes(("//track[@property='rotation']/key[@frame=" + end + "]").c_str()))
        EXPECT_EQ(key.node().attribute("value").as_double(), 0)
            << number << ' ' << range.node().attribute("name").value();
    }
  }
}

TEST(Art, RealArtWinsAndOnlyChangesArePainted) {
  TemporaryFolder folder;
  folder.write("real/UI/a.png", "real");
  const Package package(folder.path("real"), folder.path("to"));
  // Each task writes its inputs into its file, so the content tells which painting it came from.
  const auto task = [](const std::string& path, const std::string& inputs) {
    return Task{path, inputs, [inputs](const std::filesystem::path& file) { std::ofstream(file) << inputs; }};
  };
  // Real art exists for a.png, so only b.png and c.png are painted, which makes 2.
  EXPECT_EQ(package.fill({task("UI/a.png", "1"), task("UI/b.png", "1"), task("UI/c.png", "1")}, 1, 2), 2u);
  EXPECT_EQ(folder.read("to/UI/a.png"), "real");
  // The inputs of b.png went from "1" to "2", so it alone is painted again. c.png is no longer
  // asked for, and its file must disappear.
  EXPECT_EQ(package.fill({task("UI/a.png", "1"), task("UI/b.png", "2")}, 1, 2), 1u);
  EXPECT_EQ(folder.read("to/UI/b.png"), "2");
  EXPECT_FALSE(std::filesystem::exists(folder.path("to/UI/c.png")));
  folder.write("real/UI/b.png", "real b");
  // Real art has now turned up for b.png and replaces the painted one, so nothing is painted.
  EXPECT_EQ(package.fill({task("UI/a.png", "1"), task("UI/b.png", "2")}, 1, 2), 0u);
  EXPECT_EQ(folder.read("to/UI/b.png"), "real b");
  std::filesystem::remove(folder.path("real/UI/b.png"));
  // The inputs are still "2", as when b.png was last painted, but the file there now is the real
  // one. It has to be painted again all the same.
  EXPECT_EQ(package.fill({task("UI/a.png", "1"), task("UI/b.png", "2")}, 1, 2), 1u);
  EXPECT_EQ(folder.read("real/UI/a.png"), "real");
}

// "Words" in DEVELOPERS.md has the ones in use.
TEST(Art, TextsAndPaintedWordsUseTheAgreedWords) {
  // A lookahead lets a longer word through that contains an old one: 协会战 is refused, but not
  // within 协会战斗力.
  const std::regex gone(
      "御主|从者|英雄|公会(?![：:])|传说副本|空间裂|裂缝|裂隙|王者之战|帐号|首领之战|战场副本|协会副本|"
      "协会战(?!斗力)|教堂|剧情|战略|升阶|猎王爪印|英灵之魂|纹石|神秘宝箱|入侵商店|普通召唤|节日兑换|"
      "礼包兑换码|咒痕卷轴|咒痕石");
  const std::filesystem::path art = ART_FOLDER;
  for (const auto& folder : {art, art.parent_path() / "res/data"})
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
      std::ifstream file(entry.path());
      std::smatch found;
      // Reports the first old word of each line and reads on, so one run lists every line to be
      // changed.
      for (std::string line; std::getline(file, line);)
        if (std::regex_search(line, found, gone))
          ADD_FAILURE() << entry.path() << ": " << found.str() << " in " << line;
    }
}

std::vector<Score> scoresOf(const std::string& text) {
  TemporaryFolder folder;
  // The file's name matters: the test of wrong scores looks for it in the message.
  folder.write("music.txt", text);
  return readScores(folder.path("music.txt"));
}

TEST(Art, ScoresCountFromTheirChordsAndRepeatShorterParts) {
  const std::vector<Score> scores = scoresOf(
      "# a comment\n"
      "song 60 loop\n"
      "  chords Am:2 F#\n"
      "  harp*.5 1:.5 3 - 4\n"
      "  flute a4:2 | bb3+c#5:1\n"
      "    | -\n"
      "call 90 peak=.2 horn c4\n");
  ASSERT_EQ(scores.size(), 2u);
  // Am lasts two beats, and F# keeps that length since it gives none of its own: 4 in all.
  EXPECT_EQ(scores[0].length, 4);
  ASSERT_EQ(scores[0].parts.size(), 2u);
  std::vector<double> harp, flute;
  // Flattens the notes into pairs of start and pitch, so that one comparison covers both.
  for (const Score::Note& note : scores[0].parts[0].notes) harp.insert(harp.end(), {note.start, note.pitch});
  for (const Score::Note& note : scores[0].parts[1].notes)
    flute.insert(flute.end(), {note.start, note.pitch});
  // Numbers count the tones of the chord at that time. Over Am, 1 is 57, 3 is 64 and 4 is the root
  // an octave higher, 69. Each step lasts half a beat, with a rest at beat 1. The pattern fills
  // two beats and starts again at 2 over F#, as 54, 61 and 66.
  EXPECT_EQ(harp, (std::vector<double>{0, 57, 0.5, 64, 1.5, 69, 2, 54, 2.5, 61, 3.5, 66}));
  // a4 is 69 and lasts two beats. The plus sign joins bb3 and c#5, 58 and 73, which therefore both
  // start at 2; the rest fills the last beat.
  EXPECT_EQ(flute, (std::vector<double>{0, 69, 2, 58, 2, 73}));
  EXPECT_EQ(scores[1].parts[0].voice, "horn");

  // A note h4, a tone 0, a line that continues nothing and a chord H must each be refused.
  for (const char* wrong :
       {"song 60\n  harp h4", "song 60\n  chords G\n  harp 0", "  | c4", "song 60\n  chords H\n harp 1"}) {
    try {
      scoresOf(wrong);
      ADD_FAILURE() << wrong;
    } catch (const std::runtime_error& error) {
      EXPECT_NE(std::string(error.what()).find("music.txt:1: "), std::string::npos) << error.what();
    }
  }
}

TEST(Art, SoundsKeepTheirPitchAndLoudnessAndRepeatWithoutAClick) {
  const Voices voices = {{"plain", Voice({"1", "attack=.01", "release=.3"})}};
  const Samples once = perform(scoresOf("call 60 peak=.3 room=0 plain a4")[0], voices);
  // One beat at 60 a minute lasts a second, and the release adds .3 to it.
  EXPECT_NEAR(once.size(), 1.3 * soundRate, 0.05 * soundRate);
  EXPECT_NEAR(*std::max_element(once.begin(), once.end()), 0.3, 1e-3);
  int waves = 0;
  // Counts the upward crossings of zero from .25 to .75 seconds. a4 swings 440 times a second, so
  // half a second holds 220.
  for (int i = soundRate / 4; i < soundRate * 3 / 4; ++i) waves += once[i] < 0 && once[i + 1] >= 0;
  EXPECT_NEAR(waves, 220, 1);

  const Samples loop = perform(scoresOf("song 60 loop room=.5 plain a4 c4:.7")[0], voices);
  // A loop lasts exactly as long as its beats, 1 + .7 seconds; a release added at the end would
  // leave a gap before the repeat.
  EXPECT_EQ(loop.size(), static_cast<size_t>(1.7 * soundRate));
  float steepest = 0;
  for (size_t i = 1; i < loop.size(); ++i) steepest = std::max(steepest, std::abs(loop[i] - loop[i - 1]));
  // The step from the last sample back to the first may not exceed the largest step within the
  // loop, or it would be heard as a click.
  EXPECT_LE(std::abs(loop.front() - loop.back()), steepest);
  // This is 2 milliseconds in, while the first note is still in its attack of 10.
  EXPECT_GT(std::abs(loop[soundRate / 500]), 0.001) << "the end does not ring on over the beginning";
}
}  // namespace
