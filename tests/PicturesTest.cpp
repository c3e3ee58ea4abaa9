/*
 * Checks how pictures get from files to the display and back out of memory. A test writes pictures
 * whose red value is their number, shows them on a small stage, and reads back the pixel in the
 * middle to see which one lies there. Loading may take several frames, so a test either steps them
 * one by one with frame or lets settled run until nothing changes any more. The last test needs no
 * display and tries only the sharing out of room that Cells does.
 */
#include <gtest/gtest.h>

#include <array>
#include <random>

#include "engine/Cells.h"
#include "engine/FileUtils.h"
#include "engine/Png.h"
#include "engine/Resources.h"
#include "engine/Stage.h"
#include "engine/nodes/Panel.h"
#include "engine/nodes/Picture.h"
#include "tests/TemporaryFolder.h"

namespace {

constexpr int side = 100;  // of the display

class PicturesTest : public testing::Test {
 protected:
  PicturesTest() {
    setPackageFolder(folder.path(""));
    // Downloads come before the package itself, so of two files with one name the downloaded one
    // is tried first.
    setSearchPaths({"downloads", ""});
    stage.fit({side, side}, Fit::FixedHeight);
    stage.setPatient(false);
  }

  // A picture of one colour, which its number tells.
  std::string picture(int number, int width, int height) {
    std::string name = std::to_string(number) + ".png";
    std::vector<uint8_t> pixels(size_t(width) * height * 4, 255);
    for (size_t i = 0; i < pixels.size(); i += 4) pixels[i] = static_cast<uint8_t>(number);
    EXPECT_TRUE(writePng(folder.path(name), width, height, pixels.data()));
    return name;
  }
  // Covers the whole display from its corner, whatever the picture's own size. Tests then move or
  // narrow it.
  static std::shared_ptr<Picture> fill(const std::string& image) {
    auto node = std::make_shared<Picture>(image);
    node->setAnchor({0, 0});
    node->setSize({side, side});
    return node;
  }
  // The colour at the display's middle, as the pictures' numbers.
  int shown() { return stage.read()[(size_t(side) * side / 2 + side / 2) * 4]; }
  int frame() {
    stage.frame(1 / 60.0f);
    return shown();
  }
  // Draws at least one frame, then goes on while anything still changes. A scene that never comes
  // to rest would keep it here for ever.
  int settled() {
    do {
      stage.frame(1 / 60.0f);
    } while (Node::changed);
    return shown();
  }

  // The order matters: resources and stage refer to members above them, and the members end in
  // reverse order, so the stage goes first and the folder with the files last.
  TemporaryFolder folder;
  Window window{"", side, side, true};
  Graphics graphics;
  Resources resources{&graphics};
  Stage stage{window, graphics};
};

TEST_F(PicturesTest, WindowsShowThemselvesWholeAndReplaceOneAnotherWithoutAGap) {
  auto scene = std::make_shared<Node>();
  Node* first = scene->add(fill(picture(10, 20, 20)));
  stage.show(scene);
  EXPECT_EQ(settled(), 10);

  auto second = std::make_shared<Panel>();
  second->setSize({side, side});
  second->setFill({20, 0, 0}, 255);
  Node* covered = second->add(fill(picture(30, 2000, 2000)));
  // From 51 on the large picture leaves pixel 50 to the panel. If the panel were shown before its
  // picture is loaded, the middle would turn to 20 too early and the right edge would not yet be
  // 30.
  covered->setPosition({side / 2 + 1, 0});  // leaves the middle to the panel
  int taps = 0;
  second->onTap([&] { ++taps; });
  first->removeFromParent();
  scene->add(second);
  int frames = 0;
  // The old picture is already removed from the scene but has to stay on the display until the new
  // window is complete. Taps made in the meantime must not arrive.
  for (; frame() != 20; ++frames) {
    EXPECT_EQ(shown(), 10);
    EXPECT_TRUE(stage.waiting());
    stage.touch(TouchPhase::Began, {5, 5});
    stage.touch(TouchPhase::Ended, {5, 5});
  }
  // Without at least one frame of waiting, the checks in the loop would not have run at all.
  EXPECT_GT(frames, 0);
  EXPECT_EQ(taps, 0) << "nobody taps what is not to be seen yet";
  // The last pixel of the first row, which belongs to the large picture.
  EXPECT_EQ(stage.read()[side * 4 - 4], 30);
}

TEST_F(PicturesTest, DrawCallsAreSharedOnlyWhereNothingLiesBetween) {
  const std::string a = picture(10, 700, 700), b = picture(20, 700, 700);  // too large to share a texture
  auto scene = std::make_shared<Node>();
  auto add = [&](const std::string& image, int left) {
    Node* node = scene->add(fill(image));
    node->setSize({8, side});
    node->setPosition({static_cast<float>(left), 0});
  };
  // Ten strips 8 wide at steps of 10, the two pictures in turns. None touches another, so they can
  // be drawn sorted by picture, in two calls.
  for (int left = 0; left < side; left += 20) {
    add(a, left);
    add(b, left + 10);
  }
  stage.show(scene);
  EXPECT_EQ(settled(), 20);
  EXPECT_EQ(stage.figures().batches, 2);
  // Covers 46 to 54 and so part of the strip that begins at 50. It has to be drawn after that one
  // and cannot join the first call, which makes three.
  add(a, 46);
  EXPECT_EQ(settled(), 10) << "lies over the other";
  EXPECT_EQ(stage.figures().batches, 3);
}

TEST_F(PicturesTest, TexturesKeepToTheirBudgetAndPicturesComeBack) {
  Images& images = resources.images;
  const size_t budget = 40 << 20;
  images.setBudget(budget);
  // The 24 large pictures alone take 24 * 700 * 700 * 4 = 47040000 bytes, more than the 41943040
  // allowed, so some have to leave. The second round then asks for them again.
  for (auto [width, height, count] : {std::tuple{700, 700, 24}, std::tuple{500, 500, 40}}) {
    for (int i = 1; i <= count; ++i) picture(i, width, height);
    for (int round = 0; round < 2; ++round) {
      for (int i = 1; i <= count; ++i) {
        auto scene = std::make_shared<Node>();
        scene->add(fill(std::to_string(i) + ".png"));
        stage.show(scene);
        EXPECT_EQ(settled(), i);
        EXPECT_LE(images.memory(), budget);
      }
    }
    // The next set uses the same names for files of another size, so the pictures loaded before
    // must be forgotten.
    images.reload();
  }
  const std::vector<uint8_t> letter(200 * 200 * 4);
  // Room given to pixels that come from no file counts towards the budget too.
  for (int i = 0; i < 50; ++i) images.place(200, 200, letter.data());
  EXPECT_LE(images.memory(), budget);
}

TEST_F(PicturesTest, WhatTheDisplayShowsStaysWhateverTheBudgetSays) {
  // One byte is less than any picture takes, yet all four lie within the display. If one were
  // dropped for the budget, it would be missing in the next frame and loading would never end.
  resources.images.setBudget(1);
  auto scene = std::make_shared<Node>();
  for (int i = 1; i <= 3; ++i) {
    Node* node = scene->add(fill(picture(i, 600, 600)));
    node->setPosition({0, static_cast<float>(side - 10 * i)});
  }
  scene->add(fill(picture(4, 20, 20)))->setPosition({0, -20});
  stage.show(scene);
  EXPECT_EQ(settled(), 4);
  stage.draw();
  EXPECT_FALSE(Node::changed) << "nothing is missing again";
}

TEST_F(PicturesTest, DamageWithinAPictureLeadsToTheNextCopyOrThePlaceholder) {
  std::string name = picture(50, 300, 300), whole = folder.read(name);
  // Half a file begins like a whole one, so the damage shows only while it is read. The copy in
  // the package then takes its place, whereas 60.png has no second copy and ends as missing.
  folder.write("downloads/" + name, whole.substr(0, whole.size() / 2));
  picture(60, 300, 300);
  folder.write("60.png", folder.read("60.png").substr(0, whole.size() / 2));
  auto scene = std::make_shared<Node>();
  scene->add(fill(name));
  stage.show(scene);
  testing::internal::CaptureStderr();
  EXPECT_EQ(settled(), 50);
  scene->add(fill("60.png"));
  settled();
  EXPECT_TRUE(resources.images.file("60.png").missing);
  std::string log = testing::internal::GetCapturedStderr();
  // One line in the log for each of the two damaged files.
  EXPECT_EQ(std::count(log.begin(), log.end(), '\n'), 2) << log;
}

TEST_F(PicturesTest, ReloadingAndEndingDoNotWaitForWhatIsUnderWay) {
  auto scene = std::make_shared<Node>();
  for (int i = 1; i <= 8; ++i) scene->add(fill(picture(i, 1000, 1000)));
  stage.show(scene);
  // Starts the loading without waiting for it. The pictures are large enough to be still under way
  // at the reload, and again when the fixture ends right after the last frame.
  stage.frame(0);
  EXPECT_TRUE(resources.images.loading());
  resources.images.reload();
  stage.frame(0);
}

TEST(KeptPictures, ShowOnTheNextDisplayToo) {
  TemporaryFolder folder;
  setPackageFolder(folder.path(""));
  setSearchPaths({""});
  EXPECT_TRUE(writePng(folder.path("a.png"), 1, 1, std::array<uint8_t, 4>{70, 0, 0, 255}.data()));
  auto kept = std::make_shared<Picture>("a.png");
  // Each pass ends its window, graphics and resources, while the kept picture lives on and has to
  // be loaded again for the next ones.
  for (int display = 0; display < 2; ++display) {
    Window window("", side, side, true);
    Graphics graphics;
    Resources resources(&graphics);
    Stage stage(window, graphics);
    kept->size();  // loads it
    kept->setSize({side * 20, side * 20});
    stage.show(kept->copyTree());
    stage.frame(0);
    EXPECT_EQ(stage.read()[0], 70);
    EXPECT_TRUE(resources.images.file("none.png").missing);
  }
}

TEST(CellsTest, PlacesNeverOverlapAndRoomComesBackWhole) {
  // giveBack needs the size as well as the place, so both are remembered.
  struct Taken {
    Cells::Place place;
    int width, height;
  };
  constexpr int side = 1024;
  Cells cells(side);
  std::vector<Taken> taken;
  // A fixed seed gives the same sequence in every run, so a failure can be repeated.
  std::minstd_rand chance(1);
  auto pick = [&](int most) { return 1 + static_cast<int>(chance() % most); };
  for (int round = 0; round < 5000; ++round) {
    Taken next = {{}, pick(300), pick(200)};
    if (auto place = cells.take(next.width, next.height)) {
      next.place = *place;
      EXPECT_LE(place->x + next.width, side);
      EXPECT_LE(place->y + next.height, side);
      for (const Taken& t : taken) {
        // Two rectangles are apart if one lies wholly to the side of the other, or wholly above or
        // below it.
        EXPECT_TRUE(place->x >= t.place.x + t.width || place->x + next.width <= t.place.x ||
                    place->y >= t.place.y + t.height || place->y + next.height <= t.place.y);
      }
      taken.push_back(next);
    } else {
      // Fifteen of the largest size, 300 by 200, cover 900000 of 1048576 pixels, so a refusal with
      // so few would mean wasted room. It also keeps the modulo below from dividing by zero.
      ASSERT_GT(taken.size(), 15) << "no room though it is nearly empty";
      size_t leaving = chance() % taken.size();
      cells.giveBack(taken[leaving].place, taken[leaving].width, taken[leaving].height);
      taken.erase(taken.begin() + static_cast<ptrdiff_t>(leaving));
    }
  }
  // After everything is given back, one piece of the full size must fit again, which it could not
  // if the room stayed split up.
  for (const Taken& t : taken) cells.giveBack(t.place, t.width, t.height);
  EXPECT_TRUE(cells.take(side, side));
}

}  // namespace
