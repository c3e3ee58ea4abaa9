#pragma once

#include <cstdint>
#include <string>
#include <vector>

constexpr int soundRate = 22050;  // samples a second
using Samples = std::vector<float>;

// An instrument: partials over the pitch of a note, and how they come and go.
struct Voice {
  struct Partial {
    double ratio, level;
  };
  std::vector<Partial> partials;
  double octave = 0;     // from the written pitch to the sounding one
  double attack = 0.01;  // seconds until a note is at its loudest
  double half = 0;       // seconds in which it loses half its loudness; 0 holds it
  double dull = 0;       // how much sooner the higher partials are gone
  double release = 0.1;  // seconds that it takes to end
  double vibrato = 0;    // semitones
  double glide = 0;      // semitones above its pitch that it begins at
  double slide = 0.1;    // seconds in which it loses half of them
  double breath = 0;     // level of the noise around its pitch

  // Reads "1 2:0.5 3:0.2 attack=0.1 ...": partials and the fields above.
  explicit Voice(const std::vector<std::string>& words);

  // Adds a note of `pitch` (semitones, 69 is 440 Hz) to what the samples hold already.
  void play(Samples& samples, double start, double seconds, double pitch, double level, uint32_t seed) const;
};
