/*
 * Turns scores into sound files. soundTasks reads the voices and scores at once but leaves the
 * playing to tasks that run later. Such a task calls perform, which lays the notes over each
 * other, adds the echo, closes or trims the end and brings the loudest sample to the wanted peak,
 * and writeSound puts the result into a WAV file. Chance is seeded from names and lengths, so it
 * comes out the same for the same piece.
 */
#include "art/Sounds.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <iterator>
#include <stdexcept>

#include "art/Noise.h"
#include "art/Tables.h"

namespace fs = std::filesystem;

namespace {
// Sets both how fast the echo fades and how much room perform adds for it.
constexpr double echoTime = 1.8;   // seconds until the echo is gone
constexpr float silence = 0.002f;  // of the loudest sample
// A hundredth of a second, over which trim fades out.
constexpr size_t ending = soundRate / 100;

// Answers later with what it hears now.
class Delay {
 public:
  explicit Delay(size_t samples) : line_(samples) {}
  // Has to be asked before hear, which overwrites this very place. Until the line has filled once
  // the answer is 0.
  float heard() const { return line_[at_]; }
  void hear(float sample) {
    line_[at_] = sample;
    at_ = (at_ + 1) % line_.size();
  }

 private:
  std::vector<float> line_;
  size_t at_ = 0;
};

// The echo of a hall: delays that share no factor, each fed by its own dulled answer, then smeared.
Samples echoOf(const Samples& dry) {
  Samples wet(dry.size());
  for (const size_t length : {563, 617, 661, 709, 757, 811, 857, 911, 967, 1021, 1069, 1123}) {
    Delay delay(length);
    // A sound passes a delay echoTime * soundRate / length times in echoTime seconds. This factor
    // brings it down to a thousandth by then, whatever the length.
    const auto keeps =
        static_cast<float>(std::pow(0.001, static_cast<double>(length) / soundRate / echoTime));
    float dull = 0;
    for (size_t i = 0; i < dry.size(); ++i) {
      // Goes six tenths of the way to each new sample, so high tones fade sooner than low ones.
      dull += 0.6f * (delay.heard() - dull);
      wet[i] += delay.heard() / 10;
      delay.hear(dry[i] + keeps * dull);
    }
  }
  // Spreads each sample in time without favouring any pitch: a single 1 comes out as -0.5 at once,
  // then 0.75 and 0.375 at one and two lengths later.
  for (const size_t length : {229, 83}) {
    Delay delay(length);
    for (float& sample : wet) {
      const float earlier = delay.heard(), in = sample + 0.5f * earlier;
      sample = earlier - 0.5f * in;
      delay.hear(in);
    }
  }
  return wet;
}

// What rings on past the end of a piece sounds over its beginning when it repeats.
void joinEnds(Samples& samples, size_t length) {
  // The remainder lets a tail longer than the piece wrap round several times.
  for (size_t i = length; i < samples.size(); ++i) samples[i % length] += samples[i];
  samples.resize(length);
}

void trim(Samples& samples, float loudest) {
  const auto last = std::find_if(samples.rbegin(), samples.rend(),
                                 [&](float sample) { return std::abs(sample) > silence * loudest; });
  // base() points just behind the last sample that can be heard, so that one stays. If there is
  // none, everything goes.
  samples.erase(last.base(), samples.end());
  const size_t count = std::min(ending, samples.size());
  // i counts from the end, so the very last sample becomes 0 and the sound stops without a click.
  for (size_t i = 0; i < count; ++i)
    samples[samples.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(count);
}

void writeSound(const fs::path& file, const Samples& samples) {
  std::ofstream out(file, std::ios::binary);
  const auto number = [&](uint32_t value, int bytes) {
    // Lowest byte first, as WAV wants it, on any machine.
    for (int i = 0; i < bytes; ++i) out.put(static_cast<char>(value >> 8 * i));
  };
  const auto size = static_cast<uint32_t>(samples.size() * 2);
  // The 36 is what follows this number in the header, 44 bytes less the first 8.
  out << "RIFF", number(36 + size, 4);
  out << "WAVEfmt ", number(16, 4);
  number(1, 2), number(1, 2);  // whole numbers, one channel
  number(soundRate, 4), number(soundRate * 2, 4), number(2, 2), number(16, 2);
  out << "data", number(size, 4);
  // Negative samples keep their two lowest bytes: -0.5 becomes -16384 and is written as 00 C0.
  for (const float sample : samples)
    number(static_cast<uint32_t>(std::lround(std::clamp(sample, -1.0f, 1.0f) * 32767)), 2);
}

Voices readVoices(const std::string& file) {
  Voices voices;
  std::ifstream in(file);
  int count = 0;
  for (std::string line; std::getline(in, line);) try {
      ++count;
      const std::vector<std::string> words = splitTableLine(line);
      if (!words.empty() && words[0][0] != '#')
        voices.emplace(words[0], Voice({words.begin() + 1, words.end()}));
    } catch (const std::exception& error) {
      throw std::runtime_error(file + ':' + std::to_string(count) + ": " + error.what());
    }
  return voices;
}

std::string contentOf(const std::string& file) {
  std::ifstream in(file);
  return {std::istreambuf_iterator<char>(in), {}};
}
}  // namespace

Samples perform(const Score& score, const Voices& voices) {
  const double beat = 60 / score.tempo;
  const auto length = static_cast<size_t>(score.length * beat * soundRate);
  Samples samples(length);
  Random player(hashOf(score.name));
  for (const Score::Part& part : score.parts) {
    const auto voice = voices.find(part.voice);
    if (voice == voices.end()) throw std::runtime_error(score.name + ": no voice \"" + part.voice + '"');
    for (const Score::Note& note : part.notes) {
      const double late = score.loop ? player.between(0, 0.012) : 0;  // nobody plays like a clock
      voice->second.play(samples, note.start * beat + late, note.length * beat, note.pitch,
                         part.level * player.between(0.85, 1), hashOf(part.voice) + samples.size());
    }
  }
  // Has to come before echoOf, for the reason given there.
  samples.resize(samples.size() + static_cast<size_t>(score.room > 0 ? echoTime * soundRate : 0));
  if (score.room > 0) {
    const Samples echo = echoOf(samples);
    for (size_t i = 0; i < samples.size(); ++i) samples[i] += static_cast<float>(score.room) * echo[i];
  }
  // A repeating piece must keep its exact length to stay in time, so it is folded and not trimmed.
  // The fold comes before the loudest sample is sought, because it can add to it.
  if (score.loop) joinEnds(samples, length);
  // Not 0, so that a silent piece can still be divided by it.
  float loudest = 1e-6f;
  for (const float sample : samples) loudest = std::max(loudest, std::abs(sample));
  if (!score.loop) trim(samples, loudest);
  for (float& sample : samples) sample *= static_cast<float>(score.peak) / loudest;
  return samples;
}

std::vector<Task> soundTasks() {
  const std::string folder = std::string(ART_FOLDER) + "/sounds/", voicesFile = folder + "voices.txt";
  const Voices voices = readVoices(voicesFile);
  const std::string voicesText = contentOf(voicesFile);
  std::vector<Task> tasks;
  for (const char* file : {"music", "effects", "people"}) {
    for (Score& score : readScores(folder + file + ".txt")) {
      // Holds the piece's own lines and all voices: a change to one piece leaves the inputs of the
      // others alone, a change to the voices touches all. Both texts are made before the score is
      // moved away below.
      const std::string path = "sound/" + score.name + ".wav", inputs = score.text + voicesText;
      // The task owns its score and a copy of the voices, since the local ones are gone when it
      // runs. A voice that is missing shows only then.
      tasks.push_back({path, inputs, [score = std::move(score), voices](const fs::path& to) {
                         writeSound(to, perform(score, voices));
                       }});
    }
  }
  return tasks;
}
