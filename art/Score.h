#pragma once

#include <string>
#include <vector>

// A piece of music or an effect, as the tables of art/sounds/ describe it.
//
//   city 84 loop peak=0.3 room=0.4     name, beats a minute; it repeats; its loudest sample, of 1; its echo
//     chords D:4 Bm G A                what the voices may count from: the harmony, four beats each
//     bass*0.5 1:4                     voice, loudness, notes; 1 is the chord's root, 4 that an octave above
//     flute f#5:2 e5:1 d5 | - a4+d5:2  a length holds until the next; "-" is a rest, "+" joins notes
//       | b4:4                         goes on where the line above ended
//
// The notes of a single voice may stand in the first line. Where a piece repeats, so do its shorter parts.
struct Score {
  struct Note {
    double start, length;  // beats
    double pitch;          // semitones; 69 is 440 Hz
  };
  struct Part {
    std::string voice;
    double level = 1;
    std::vector<Note> notes;
  };

  std::string name;
  double tempo = 100;
  double length = 0;  // beats
  double peak = 0.4;
  double room = 0.2;
  bool loop = false;
  std::vector<Part> parts;
  std::string text;  // its lines
};

// Throws std::runtime_error with the file and the line that cannot be read.
std::vector<Score> readScores(const std::string& file);
