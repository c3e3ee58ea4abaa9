/*
 * Plays WAV files of constant loudness through a Sound and reads the level of the mix, which tells
 * what is sounding: music at 1000 with an effect at 200 gives 1200. A test writes its files, gives
 * the mixer orders and calls listen, which mixes the next stretch and so also moves time on. No
 * real clock is involved, so levels and lengths can be checked exactly.
 */
#include "engine/Sound.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/FileUtils.h"
#include "tests/SoundFile.h"
#include "tests/TemporaryFolder.h"

namespace {

class SoundTest : public testing::Test {
 protected:
  SoundTest() { setSearchPaths({folder.path("")}); }

  // Listens for so long and answers how loud it is then.
  int listen(double seconds) {
    // Two values per moment, left and right. The stretch must hold at least one such pair, because
    // the last two values are read; a fade is thus judged by where it ends.
    std::vector<int16_t> samples(static_cast<size_t>(seconds * Sound::rate) * 2);
    sound.mix(samples);
    EXPECT_EQ(samples.end()[-1], samples.end()[-2]) << "the sides differ";
    return samples.back();
  }
  void file(const std::string& name, const std::string& content) {
    folder.write("sound/" + name + ".wav", content);
  }

  TemporaryFolder folder;
  Sound sound;
};

}  // namespace

TEST_F(SoundTest, FadesFromOnePieceToTheNext) {
  file("city", soundFile(1000, 0.5));
  file("battle", soundFile(3000, 0.5, 22050, 2));
  file("end", soundFile(5000, 0.5));
  sound.playMusic("city");
  EXPECT_LT(listen(0.1), 200);
  EXPECT_EQ(listen(10), 1000);  // again and again
  sound.playMusic("city");
  EXPECT_EQ(listen(0.1), 1000);
  sound.playMusic("battle");
  // Halfway through the change the two pieces blend to about (1000 + 3000) / 2.
  EXPECT_NEAR(listen(0.6), 2000, 50);
  EXPECT_EQ(listen(1), 3000);
  sound.playMusic("end", false);
  // A piece played once starts at its full 5000, and the fading battle music still adds to it.
  EXPECT_GT(listen(0.1), 5000);
  EXPECT_EQ(listen(2), 0);
}

TEST_F(SoundTest, EffectsSoundOverTheMusicAndEnd) {
  file("city", soundFile(1000, 0.5));
  file("tap", soundFile(200, 0.2));
  file("hit", soundFile(20000, 0.2));
  sound.playMusic("city");
  listen(2);
  for (int i = 0; i < 3; ++i) sound.play("tap");  // at once they are one
  EXPECT_EQ(listen(0.1), 1200);
  sound.play("tap");
  // The mix in between makes this a second tap beside the first: 1000 + 200 + 200.
  EXPECT_EQ(listen(0.01), 1400);
  EXPECT_EQ(listen(0.2), 1000);
  sound.play("hit");
  listen(0.1);
  sound.play("hit");
  // 1000 + 20000 + 20000 is 41000, which would wrap to -24536 in 16 bits.
  EXPECT_EQ(listen(0.01), 32767);  // as loud as it gets, not round the corner
}

TEST_F(SoundTest, FallsSilentAtOnce) {
  file("city", soundFile(1000, 0.5));
  file("tap", soundFile(200, 0.1));
  sound.playMusic("city");
  listen(2);
  sound.setOn(Sound::Music, false);
  sound.play("tap");
  EXPECT_EQ(listen(0.03), 200);
  sound.setOn(Sound::Music, true);
  // The first tap still has 0.07 of its 0.1 seconds to go, so this must cut running effects too.
  sound.setOn(Sound::Effect, false);
  sound.play("tap");
  EXPECT_EQ(listen(0.03), 1000);
  sound.setOn(Sound::Effect, true);
  sound.setAway(true);
  sound.play("tap");
  EXPECT_EQ(listen(0.03), 0);
  sound.setAway(false);
  EXPECT_EQ(listen(0.03), 1000);  // what nobody was there for is not made up for
}

TEST_F(SoundTest, KeepsNoMusicThatNobodyHeard) {
  file("city", soundFile(1000, 0.5));
  file("victory", soundFile(5000, 0.5));
  for (bool away : {false, true}) {  // before there is a device, and while the player is gone
    sound.setAway(away);
    if (away) listen(0.1);
    for (int fight = 0; fight < 3; ++fight) {
      sound.playMusic("victory", false);
      sound.playMusic("city");
    }
    sound.setAway(false);
    // One victory left over would start at 5000 and lift the level far above 200.
    EXPECT_LT(listen(0.1), 200);
  }
}

TEST_F(SoundTest, FilesWithoutUseAreSilentAndToldOnce) {
  file("empty", soundFile(1000, 0));
  file("text", "not a sound");
  // The header takes 44 bytes, so 40 end just before the size of the data.
  file("cut", soundFile(1000, 0.5).substr(0, 40));
  testing::internal::CaptureStderr();
  for (int i = 0; i < 2; ++i) {
    for (const char* name : {"empty", "text", "cut", "missing", "../sound/text"}) {
      sound.play(name);
      sound.playMusic(name);
      EXPECT_EQ(listen(1.5), 0) << name;
    }
  }
  const std::string told = testing::internal::GetCapturedStderr();
  // Five names are asked for four times each, and a repeated failure adds no line.
  EXPECT_EQ(std::count(told.begin(), told.end(), '\n'), 5) << told;
}
