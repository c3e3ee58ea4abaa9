#include "engine/Images.h"

#include <gtest/gtest.h>
#include <turbojpeg.h>

#include <memory>
#include <utility>

#include "engine/Bitmap.h"
#include "engine/FileUtils.h"
#include "engine/Png.h"
#include "tests/TemporaryFolder.h"

namespace {

class ImagesTest : public testing::Test {
 protected:
  ImagesTest() {
    setPackageFolder(folder.path(""));
    setSearchPaths({""});
  }

  // Pixels that are not given are filled up with 200 in all four channels, so {} makes an evenly
  // coloured picture of any size.
  std::string png(int width, int height, std::vector<uint8_t> pixels) {
    pixels.resize(size_t(width) * height * 4, 200);
    EXPECT_TRUE(writePng(folder.path("a.png"), width, height, pixels.data()));
    return folder.read("a.png");
  }

  static std::string jpeg(int width, int height) {
    const std::vector<uint8_t> pixels(size_t(width) * height * 3, 200);
    const std::unique_ptr<void, int (*)(tjhandle)> writer(tjInitCompress(), tjDestroy);
    // A null buffer makes tjCompress2 allocate one itself, which must be given back with tjFree.
    uint8_t* file = nullptr;
    unsigned long size = 0;
    EXPECT_EQ(
        tjCompress2(writer.get(), pixels.data(), width, 0, height, TJPF_RGB, &file, &size, TJSAMP_420, 90, 0),
        0);
    const std::unique_ptr<uint8_t, void (*)(uint8_t*)> owned(file, tjFree);
    return {reinterpret_cast<char*>(file), size};
  }

  TemporaryFolder folder;
};

TEST_F(ImagesTest, MultipliesColoursUnlessTheyAreAlreadyMultiplied) {
  using Pixels = std::vector<uint8_t>;
  std::string straight = png(1, 1, {200, 100, 0, 128}), multiplied = png(1, 1, {100, 50, 0, 128});
  // Colours are scaled by alpha / 255: 200 * 128 / 255 gives 100, and 100 * 128 / 255 gives 50.
  EXPECT_EQ(Bitmap::decode(straight).pixels, (Pixels{100, 50, 0, 128}));
  // A colour of 200 over an alpha of 128 cannot be multiplied yet, so it is multiplied in spite of
  // the flag. The 100 and 50 of the other picture could be, and stay as they are.
  EXPECT_EQ(Bitmap::decode(straight, true).pixels, (Pixels{100, 50, 0, 128}));
  EXPECT_EQ(Bitmap::decode(multiplied, true).pixels, (Pixels{100, 50, 0, 128}));
  // Without the flag the colours are multiplied a second time, 100 to 50 and 50 to 25.
  EXPECT_EQ(Bitmap::decode(multiplied).pixels, (Pixels{50, 25, 0, 128}));
}

TEST_F(ImagesTest, DamagedFilesGiveAnErrorAndNothingWorse) {
  // The number beside each file is the length of its end that may be missing. For a PNG it is the
  // closing IEND chunk: 4 bytes each for length, type and checksum, and no data.
  for (const auto& [good, end] : {std::pair(png(40, 30, {}), 12), {jpeg(40, 30), 0}}) {
    EXPECT_EQ(Bitmap::decode(good).pixels.size(), 40u * 30 * 4);
    for (size_t length = 0; length + end < good.size(); ++length) {  // what only marks the end may be missing
      EXPECT_THROW(Bitmap::decode(good.substr(0, length)), std::runtime_error) << length;
    }
    for (size_t i = 0; i < good.size(); ++i) {
      std::string damaged = good;
      damaged[i] = static_cast<char>(damaged[i] ^ 0xff);
      // A flipped byte may go unnoticed or be reported, so both are accepted; an exception of any
      // other type fails the test.
      try {
        Bitmap::decode(damaged);
      } catch (const std::runtime_error&) {
      }
    }
  }
}

TEST_F(ImagesTest, AJpegWithMoreCodesThanATableHoldsIsDamaged) {
  std::string file = jpeg(40, 30);
  for (const char table : {'\x00', '\x10'}) {
    // A table begins with 16 counts, one for each code length. Seven counts of 255 announce 1785
    // codes, while a table holds at most 256.
    const std::string codes = std::string(9, 0) + std::string(7, '\xff') + std::string(7 * 255, '\x7f');
    // The segment's length includes its own two bytes and the table's number: 16 + 1785 + 3 =
    // 1804, written high byte first.
    const size_t size = codes.size() + 3;
    const char start[] = {'\xff', '\xc4', static_cast<char>(size >> 8), static_cast<char>(size), table};
    // Tables must stand before the scan that uses them, so they go in front of its marker.
    file.insert(file.rfind("\xff\xda"), std::string(start, sizeof start) + codes);
  }
  folder.write("a.jpg", file);
  EXPECT_THROW(Bitmap::measure(folder.path("a.jpg")), std::runtime_error);
  EXPECT_THROW(Bitmap::decode(file), std::runtime_error);
}

TEST_F(ImagesTest, AJpegsSizeIsFoundBehindLongNotes) {
  std::string file = jpeg(40, 30);
  // The note goes behind the two bytes that open the file. Its length of 0xffff, the largest
  // possible, includes the two length bytes, hence 0xffff - 2 letters.
  file.insert(2, "\xff\xe1\xff\xff" + std::string(0xffff - 2, 'a'));
  folder.write("a.jpg", file);
  EXPECT_EQ(Bitmap::measure(folder.path("a.jpg")).width, 40);
}

TEST_F(ImagesTest, MissingPicturesAreLoggedOnceAndStandOut) {
  folder.write("broken.png", png(40, 30, {}).substr(0, 20));
  Images images(nullptr);
  testing::internal::CaptureStderr();
  for (int i = 0; i < 2; ++i) {
    EXPECT_TRUE(images.file("none.png").missing);
    EXPECT_TRUE(images.file("broken.png").missing);
    EXPECT_FALSE(images.file("a.png").missing);
  }
  std::string log = testing::internal::GetCapturedStderr();
  // One line for each of the two bad files, although each was asked for twice.
  EXPECT_EQ(std::count(log.begin(), log.end(), '\n'), 2) << log;
  EXPECT_EQ(images.file("a.png").width, 40);
}

TEST_F(ImagesTest, DamagedDownloadsHideNoPackagedPicture) {
  folder.write("b.png", png(40, 30, {}));
  folder.write("downloads/b.png", "half");
  setSearchPaths({"downloads", ""});
  Images images(nullptr);
  const Image& shown = images.file("b.png");
  EXPECT_EQ(shown.width, 40);
  folder.write("downloads/b.png", png(50, 30, {}));
  images.reload();
  EXPECT_EQ(images.file("b.png").width, 50);
  // A reference handed out before reload() stays usable and keeps the old picture, while a new
  // request gets the new one.
  EXPECT_EQ(shown.width, 40);
}

TEST_F(ImagesTest, SheetsGiveTheirFramesAndBearDamage) {
  png(40, 30, {});
  std::string sheet =
      R"(<sheet image="a.png"><frame name="UI/x.png" x="10" y="5" width="30" height="25"/></sheet>)";
  folder.write("good.plist", sheet);
  // The first 60 characters end in the middle of the frame's width attribute.
  folder.write("cut.plist", sheet.substr(0, 60));
  // This x is the largest int, so adding the width to it in that type would overflow; the frame
  // must still be found to lie outside the picture.
  folder.write(
      "outside.plist",
      R"(<sheet image="a.png"><frame name="UI/x.png" x="2147483647" width="30" height="25"/></sheet>)");
  Images images(nullptr);
  EXPECT_EQ(images.frame("good.plist", "UI/x.png").width, 30);
  EXPECT_TRUE(images.frame("good.plist", "UI/y.png").missing);
  EXPECT_TRUE(images.frame("cut.plist", "UI/x.png").missing);
  EXPECT_TRUE(images.frame("outside.plist", "UI/x.png").missing);
  EXPECT_TRUE(images.frame("none.plist", "UI/x.png").missing);
}

}  // namespace
