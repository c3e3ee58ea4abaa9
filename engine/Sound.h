#pragma once

#include <array>
#include <cstdint>
#include <future>
#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

// What the player hears: one piece of music at a time, and effects over it. Sounds are WAV files on the
// search list: "tap" is "sound/tap.wav". One that is missing or broken is silent, as all are on a machine
// without a sound device; a line on the console says so.
class Sound {
 public:
  enum Kind { Effect, Music };
  static constexpr int rate = 44100;  // samples a second, on each side

  static Sound& get();
  ~Sound() { close(); }

  // Nobody hears anything before.
  void open();
  void close();

  void play(const std::string& effect);
  // Fades from the piece that plays to this one; the same one goes on. One that does not repeat leaves
  // silence.
  void playMusic(const std::string& piece, bool repeat = true);

  // Silences one kind or lets it be heard.
  void setOn(Kind kind, bool on);
  // Holds everything until the player is back.
  void setAway(bool away);

  // Loads every effect anew when it is played next.
  void reload() { effects_.clear(); }

  // The next samples for the device, left and right in turn.
  void mix(std::span<int16_t> samples);

 private:
  struct Wave;
  // A loudness that moves to its goal, since sudden steps click.
  struct Fader {
    float level = 1, goal = 1;
    float next(float step);
  };
  struct Voice {
    std::shared_ptr<const Wave> wave;
    Kind kind;
    bool repeat;
    Fader fader = {};
    double at = 0;  // of the wave's samples

    bool over() const;
    void add(float (&sides)[2], float loudness);  // and moves on
  };

  // The path is what a fault is told with, the place where the file lies.
  static std::shared_ptr<const Wave> load(const std::string& path, const std::string& place);

  std::unordered_map<std::string, std::shared_ptr<const Wave>>
      effects_;  // null for those that cannot be played
  std::string piece_;
  uint32_t device_ = 0;

  std::mutex lock_;      // threads of their own read music and ask for the device's samples
  unsigned pieces_ = 0;  // counted, so that only the latest begins
  std::vector<Voice> voices_;
  std::array<Fader, 2> kinds_;
  Fader all_{0};                            // until a device asks, nobody listens
  std::vector<std::future<void>> reading_;  // each ends before it is destroyed
};
