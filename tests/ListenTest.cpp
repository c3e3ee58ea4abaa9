/*
 * Checks which music and effects the game sets off, by reading the mixer's output in place of a
 * device. listenFor() replaces the sound files by test signals and therefore comes before start().
 * From then on heard() tells what is playing and also runs the mixer on until effects are over. A
 * call whose result is dropped clears away what earlier steps set off or lets a change of music
 * finish.
 */
#include <SDL.h>

#include <set>

#include "app/Fight/FightLayer.h"
#include "app/shared/Pieces.h"
#include "app/shared/Settings.h"
#include "app/shared/Windows.h"
#include "engine/Sound.h"
#include "engine/nodes/CheckBox.h"
#include "game/ConfigData.h"
#include "game/Items.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "tests/Player.h"
#include "tests/SoundFile.h"

namespace {

using Names = std::set<std::string>;

// A player with open ears. Each sound that is listened for has a bit of its own in what a device would play;
// all others are silent.
class Listen : public ::Player {
 protected:
  Listen() {
    // The mixer is one object for the whole process, so each test closes and reloads it before it
    // lays out its own files.
    Sound::get().close();
    Sound::get().reload();
  }

  void listenFor(std::vector<std::string> names) {
    names_ = std::move(names);
    for (const char* name :
         {"city", "battle", "victory", "defeat", "tap", "window", "notice", "refuse", "reward", "level",
          "summons", "hit", "critical", "dodge", "heal", "curse", "fall"})
      download("res/sound/" + std::string(name) + ".wav", soundFile(0, 0.2));
    // These files replace the silent ones just written, so this loop must come second. The first
    // name gets the value 1, the second 2, the third 4; the first two together sound as 3. Samples
    // have 16 bits with a sign, which leaves room for 15 names.
    for (size_t i = 0; i < names_.size(); ++i)
      download("res/sound/" + names_[i] + ".wav", soundFile(1 << i, 0.2));
  }

  // What has begun since the last call.
  Names heard() {
    // A fifth of a second, as long as the files themselves, so an effect that has just begun still
    // sounds in the last sample.
    std::vector<int16_t> samples(Sound::rate / 5);
    Sound::get().mix(samples);
    Names names;
    for (size_t i = 0; i < names_.size(); ++i)
      if (samples.back() >> i & 1) names.insert(names_[i]);
    // Twenty more rounds make four seconds of sound.
    for (int i = 0; i < 20; ++i) Sound::get().mix(samples);  // effects end, music has faded
    return names;
  }

 private:
  std::vector<std::string> names_;
};

// The event is only queued here; the game takes it up in a later frame, so a wait must follow.
void turn(uint8_t toOrFromTheWindow) {
  SDL_Event event = {};
  event.type = SDL_WINDOWEVENT;
  event.window.event = toOrFromTheWindow;
  SDL_PushEvent(&event);
}

}  // namespace

TEST_F(Listen, WhatEverybodyDoesSoundsByItself) {
  listenFor({"tap", "window", "notice", "refuse", "reward", "level", "summons"});
  start("MainUIView");
  heard();
  tap("Button_story");
  EXPECT_EQ(heard(), (Names{"tap", "window"}));
  wait(1);
  EXPECT_EQ(heard(), Names{});
  Notices::say("text");
  wait(0.1f);
  EXPECT_EQ(heard(), Names{"notice"});
  // The sum is far beyond what the player owns: the payment fails, and a window opens along with
  // the refusal.
  EXPECT_FALSE(pay({{1, 2000000000}}));
  wait(0.1f);
  EXPECT_EQ(heard(), (Names{"refuse", "window"}));
  giveRewards({{1, 5}});
  wait(0.1f);
  EXPECT_EQ(heard(), Names{"reward"});
  openWindow("CallUIall/CallUIView_earn");
  EXPECT_EQ(heard(), Names{"summons"});
}

TEST_F(Listen, ATrumpetPlaysTheMotifOfWhoeverIsShown) {
  listenFor({"people/6001", "people/6014", "people/5003"});
  start("MainUIView");
  for (auto [window, person] : {std::pair{"HeroUIall/HeroUIView_servant 6001", "6001"},
                                {"HeroUIall/HeroUIView_servantUncallInfo 6014", "6014"},
                                {"MasterUIall/MasterUIView 5003", "5003"}}) {
    openWindow(window);
    wait(0.5f);
    // Drops the sounds of opening the window, so that the motif is heard alone.
    heard();
    tap("Button_trumpet");
    EXPECT_EQ(heard(), Names{"people/" + std::string(person)}) << window;
    EXPECT_TRUE(reads(itemRecord(std::stoi(person)).text("voice"))) << window;
  }
}

TEST_F(Listen, EverybodyWhoHasWordsHasAMotif) {
  startPackaged();
  int speakers = 0;
  for (const auto& [id, person] : ConfigData::table("st_servant")) {
    if (!person.has("voice")) continue;
    ++speakers;
    EXPECT_NE(fullPath("sound/people/" + std::to_string(id) + ".wav"), "") << person.text("name");
  }
  // Without this the test would also pass if the table held nobody with words.
  EXPECT_GT(speakers, 0);
}

TEST_F(Listen, ABattleHasItsOwnMusicAndItsEndToo) {
  listenFor({"city", "battle", "victory", "hit", "critical", "fall"});
  start("MainUIView");
  heard();
  // Music goes on from call to call, unlike effects, so the second call hears it alone after the
  // change.
  EXPECT_EQ(heard(), Names{"city"});
  auto battle = std::make_shared<FightLayer>("1 7");
  openWindow(battle);
  heard();
  EXPECT_EQ(heard(), Names{"battle"});
  tap("Button_autoFight");
  Names blows;
  // The limit of 1000 steps, or 250 seconds of play, keeps a battle that does not end from hanging
  // the test.
  for (int i = 0; i < 1000 && topWindow() == battle.get(); ++i) {
    wait(0.25f);
    // Asked again after the wait: if the battle has just ended, the victory must be left for the
    // check below the loop.
    if (topWindow() == battle.get()) blows.merge(heard());
  }
  EXPECT_EQ(blows, (Names{"battle", "hit", "critical", "fall"}));
  EXPECT_TRUE(heard().contains("victory"));
  EXPECT_EQ(heard(), Names{});
  wait(1.5f);  // the result opens
  tap("Button_confirm");
  heard();
  EXPECT_EQ(heard(), Names{"city"});
}

TEST_F(Listen, ThreeDialogsSwitchTheSameSound) {
  listenFor({"city", "tap"});
  start("MainUIView");
  heard();
  openWindow("RoleUIall/RoleUIView_systemSetting");
  wait(0.5f);
  tap("Button_2");
  // The music is off now and the tap still sounds; the next dialog switches off the effects too.
  EXPECT_EQ(heard(), Names{"tap"});
  topWindow()->removeFromParent();

  openWindow("GeneralUIall/GeneralUIView_set");
  wait(0.5f);
  tap(topWindow()->uimap.root->find("ProjectNode_effectMusic.Button_switch"));
  tap("Button_X");
  EXPECT_EQ(heard(), Names{});

  app.reset();  // the next start remembers
  start("MainUIView");
  tap("Button_story");
  EXPECT_EQ(heard(), Names{});
  topWindow()->removeFromParent();

  openWindow("FightUIall/FightUIView 1");
  tap("Button_pause");
  for (const char* box : {"CheckBox_music", "CheckBox_sound"}) {
    // A selected box here means that the sound is off, as the two other dialogs left it; the tap
    // switches it on again.
    EXPECT_TRUE(dynamic_cast<CheckBox&>(*shown(box)).selected()) << box;
    tap(box);
  }
  EXPECT_TRUE(Settings::isOn("music"));
  tap("Button_quit");
  tap("Button_YES");
  heard();
  EXPECT_EQ(heard(), Names{"city"});
  tap("Button_story");
  EXPECT_EQ(heard(), (Names{"city", "tap"}));
}

TEST_F(Listen, ThereIsSilenceWhileThePlayerIsAway) {
  listenFor({"city", "tap"});
  start("MainUIView");
  heard();
  turn(SDL_WINDOWEVENT_FOCUS_LOST);
  wait(0.1f);
  // Lets the music fade out before the silence is checked.
  heard();
  EXPECT_EQ(heard(), Names{});
  turn(SDL_WINDOWEVENT_FOCUS_GAINED);
  wait(0.1f);
  heard();
  EXPECT_EQ(heard(), Names{"city"});
}
