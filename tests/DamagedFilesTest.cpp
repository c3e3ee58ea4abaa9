/*
 * Feeds broken files to the loaders and checks that they complain by name and line or cope, but do
 * not crash. `damage` takes a good text and a way to open it, then tries it whole, cut short, with
 * flipped bits and with absurd values. Each try goes through `load`, which writes the text under a
 * new name, opens it, collects what was told and clears all loaded modules, so that no try sees
 * the remains of another.
 */
#include <gtest/gtest.h>

#include <random>

#include "config.h"
#include "engine/FileUtils.h"
#include "engine/Globals.h"
#include "engine/Modules.h"
#include "engine/Png.h"
#include "engine/Resources.h"
#include "engine/nodes/Armature.h"
#include "engine/nodes/Particles.h"
#include "game/ConfigData.h"
#include "tests/BuildLayout.h"
#include "tests/TemporaryFolder.h"

namespace {

// `damage` replaces each quoted value in turn, so an attribute added here is tested without
// further work. The range "r" is the one that `draw` plays.
constexpr char everyKind[] = R"(<root name="Node" fields="yes">
  <picture name="a" x="1.5" width="30" height="20" scale="0.5 2" rotation="3 4" insets="1 2 3 4" image="a.png" flip="x"/>
  <label name="b" text="王&#10;b" size="20" outline="1 2 3 4 2" shadow="1 2 3 4 0 -1"/> <label name="c" width="50" height="9" text="c d"/>
  <button name="d" title="d" normal="a.png"/> <checkbox name="e" back="a.png"/> <atlas name="f" text="1" image="a.png" cell="5 4"/>
  <scroll name="g" width="9" height="9" inner="20 30"><node name="h"/></scroll> <slider name="i" width="9" height="2" thumb="a.png"/>
  <list name="j" gap="2" width="9" height="9" fill="1 2 3"><bar name="k" width="9" height="2" percent="50" image="a.png"/></list>
  <pageview name="l" width="9" height="9"><panel name="m" gradient="1 2 3 4 5 6 0 -1"/></pageview> <input name="n" max="3" limit="on"/>
  <timeline duration="9" speed="0.5"><range name="r" from="0" to="9"/>
    <track node="a" property="scale"><key frame="1" value="1" curve="0 1 1 0"/><key frame="5" value="2 3"/></track></timeline>
</root>)";
// `load` puts the file's own name in place of FILE, so this effect holds itself.
constexpr char effect[] =
    R"(<root name="TX"><sprite name="a" image="a.png"/> <armature name="b" file="FILE" armature="TX" movement="r"/>
  <timeline duration="9"><range name="r" from="0" to="9"/><track node="a" property="opacity"><key frame="0" value="1"/></track></timeline></root>)";
constexpr char sheet[] =
    R"(<sheet image="a.png"><frame name="x" x="1" y="2" width="3" height="4"/><frame name="y" width="9" height="9"/></sheet>)";
constexpr char particles[] =
    R"(<particles image="a.png" rate="20" life="2+-0.6" area="9 9" speed="4+-2" angle="90" gravity="0 1" size="13+-6 2" spin="1" colour="1 2 3"/>)";

// Loads files that a broken download, a full disk or somebody's joke leaves, and shows what they give.
class DamagedFilesTest : public testing::Test {
 protected:
  DamagedFilesTest() {
    // Gives the image named in the texts above, so that a good file has no cause for complaint.
    std::vector<uint8_t> pixels(20 * 10 * 4);
    writePng(folder.path("a.png"), 20, 10, pixels.data());
    setPackageFolder(folder.path(""));
    setSearchPaths({""});
  }

  void draw(Node& node) {
    // Draws once at rest and once after a moment of play, so that damaged key frames, curves and
    // speeds are used and not merely read.
    painter.begin(list, {1000, 600});
    node.draw(painter, {}, {});
    node.animation().play("r", true);
    Timeline::advanceAll(0.1f);
    Node::animateAll(0.1f);
    node.draw(painter, {}, {});
  }

  // Answers what the player's log or the caller is told.
  std::string load(std::string text, const std::function<void(const std::string&)>& open) {
    std::string file = "f" + std::to_string(++files);
    // A text cut inside the word no longer contains FILE and is written as it is.
    if (size_t own = text.find("FILE"); own != text.npos) text.replace(own, 4, file + ".xml");
    folder.write(file + ".xml", text);
    testing::internal::CaptureStderr();
    std::string told;
    try {
      open(file);
    } catch (const std::runtime_error& error) {
      told = error.what();
    }
    for (const std::string& module : loadedModules()) unloadModule(module);
    // The file may have been renamed by `open`; removing one that is gone does no harm.
    std::filesystem::remove(folder.path(file + ".xml"));
    return told + testing::internal::GetCapturedStderr();
  }

  void damage(const std::string& good, const std::function<void(const std::string&)>& open) {
    std::string whole = load(good, open);
    // A good file must be accepted in silence, or the complaints below would mean nothing.
    EXPECT_EQ(whole.find(".xml"), whole.npos) << whole;
    for (size_t length = 0; length < good.size(); ++length) {
      std::string told = load(good.substr(0, length), open);
      // However short the text is cut, even to nothing, the answer must name the file and a line.
      EXPECT_NE(told.find(".xml:"), told.npos) << length << ": " << told;
    }
    // The standard fixes the numbers this generator yields, so the same bits flip on each
    // platform.
    std::minstd_rand chance(7);
    for (int i = 0; i < 500; ++i) {
      std::string flipped = good;
      // Flips one to three bits: i % 3 = 2 gives three rounds.
      for (int flips = 0; flips <= i % 3; ++flips)
        flipped[chance() % good.size()] ^= static_cast<char>(1 << chance() % 8);
      // Flipped text may still be valid, so the answer is not checked; surviving is the test.
      load(flipped, open);
    }
    // Steps from one opening quote to the next by way of the closing one. In id="1" name="a" the
    // quotes are at 3, 5, 12 and 14: from 3 it finds 5, then 12. This relies on quotes standing in
    // pairs around values.
    for (size_t start = good.find('"'); start != good.npos;
         start = good.find('"', good.find('"', start + 1) + 1)) {
      // Among these are numbers too large for an int or a float, sizes of zero and below, too many
      // numbers and none.
      for (const char* value : {"-1", "0", "1e30", "-1e30", "2147483647", "1e-30 1e30", "1 1 1 1e30",
                                "999999999999999999999", "nan", ""}) {
        std::string absurd = good;
        load(absurd.replace(start + 1, good.find('"', start + 1) - start - 1, value), open);
      }
    }
  }

  // Declared first and so destroyed last, after the resources that read from it.
  TemporaryFolder folder;
  Resources resources{nullptr};
  Painter painter;
  DrawList list;
  int files = 0;
};

TEST_F(DamagedFilesTest, Layouts) {
  // The layout is a temporary that lives until the end of this expression, so it is still whole
  // while it is drawn.
  damage(everyKind, [&](const std::string& file) { draw(*layoutTemplate(file)->create().root); });
}

TEST_F(DamagedFilesTest, Effects) {
  damage(effect, [&](const std::string& file) {
    Armature armature(file + ".xml", "TX", "r");
    draw(armature);
  });
}

TEST_F(DamagedFilesTest, Particles) {
  damage(particles, [&](const std::string& file) {
    Particles node(file + ".xml");
    draw(node);
  });
}

TEST_F(DamagedFilesTest, Sheets) {
  damage(sheet, [&](const std::string& file) { resources.images.frame(file + ".xml", "x"); });
}

TEST_F(DamagedFilesTest, Tables) {
  damage(R"(<table><row id="1" name="a"/>
    <row id="2" name="b"/></table>)",
         [&](const std::string& file) { ConfigData::get(file, 2); });
}

TEST_F(DamagedFilesTest, BuildFlags) {
  allowNewGlobals();
  const std::string flags = R"(<flags><flag name="DEBUG" value="2"/><flag name="use_guide" value="yes"/>
    <design width="1024" height="640" autoscale="FIXED_HEIGHT"/></flags>)";
  damage(flags, [&](const std::string& file) {
    // loadConfig looks for a fixed name, so the file takes that name for the moment.
    std::filesystem::rename(folder.path(file + ".xml"), folder.path("config.xml"));
    // A shared_ptr calls its deleter even for a null pointer, so the file goes away even when
    // loadConfig throws.
    std::shared_ptr<void> done(nullptr, [&](void*) { std::filesystem::remove(folder.path("config.xml")); });
    loadConfig();
    fitDesign(1920, 1080);
  });
  // The flags are global and still hold damaged values; loading the good ones again spares the
  // tests that follow.
  folder.write("config.xml", flags);
  loadConfig();
}

TEST_F(DamagedFilesTest, NothingGrowsWithoutEnd) {
  auto told = [&](const std::string& text) {
    return load(text, [](const std::string& file) { layoutTemplate(file)->create(); });
  };
  std::string deep = "<root>";
  for (int i = 0; i < 100000; ++i) deep += "<node name='a'>";
  EXPECT_NE(told(deep).find(".xml:1"), std::string::npos);
  for (int i = 0; i < 100000; ++i) deep += "</node>";
  EXPECT_NE(told(deep + "</root>").find("nested too deeply"), std::string::npos);

  // Sizes multiply: bomb1 holds 100 nodes, bomb2 100 times as many, and bomb8 would come to 100 to
  // the power of 8. bomb0 is empty and ends the series.
  for (int i = 0; i < 9; ++i) {  // each holds the one before it a hundred times
    std::string text = "<root>";
    for (int n = 0; n < 100; ++n) text += "<nest name='a' layout='bomb" + std::to_string(i - 1) + "'/>";
    folder.write("bomb" + std::to_string(i) + ".xml", i == 0 ? "<root/>" : text + "</root>");
  }
  EXPECT_NE(told("<root><nest name='a' layout='bomb8'/></root>").find("too many nodes"), std::string::npos);

  for (int i = 0; i < 1000; ++i) {
    folder.write("chain" + std::to_string(i) + ".xml",
                 "<root><nest name='a' layout='chain" + std::to_string(i + 1) + "'/></root>");
  }
  EXPECT_NE(told("<root><nest name='a' layout='chain0'/></root>").find("nested too deeply"),
            std::string::npos);
  // Starts midway along the chain just given up. None of its files leads back to an earlier one,
  // so whatever else is told, it must not be taken for a circle.
  EXPECT_EQ(told("<root><nest name='a' layout='chain31'/></root>").find("nests itself"), std::string::npos);
  folder.write("self.xml", "<root><nest name='a' layout='self'/></root>");
  EXPECT_NE(told("<root><nest name='a' layout='self'/></root>").find("nests itself"), std::string::npos);
}

}  // namespace
