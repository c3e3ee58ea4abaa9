/*
 * Builds notes sample by sample from sine partials and a band of noise, shaped by a rise and a
 * release. The settings are read once from words; playing changes none of them and keeps its
 * running state in locals. Notes are added to the buffer, so overlapping ones mix, and the buffer
 * grows when a note ends beyond it.
 */
#include "art/Voice.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>
#include <stdexcept>

#include "art/Noise.h"

namespace {
constexpr double turn = 2 * std::numbers::pi;
constexpr double vibratoRate = 5.2, vibratoDelay = 0.3;  // a second; seconds
constexpr double highest = soundRate * 0.45;  // Hz; what lies above would come back as another tone

// Noise that keeps to a band around a frequency.
class Breath {
 public:
  explicit Breath(uint32_t seed) : random_(seed) {}

  double next(double frequency) {
    constexpr double width = 0.5;
    // The limit keeps the tangent's argument at 0.45 pi or less, short of the pole at half of pi.
    const double g = std::tan(turn / 2 * std::min(frequency, highest) / soundRate);
    const double in = random_.between(-1, 1);
    // One step of a state-variable filter, with first_ and second_ as the states of its two
    // integrators. They may change only after band and low are computed from their old values. A
    // smaller width gives a narrower and louder band.
    const double band = (first_ + g * (in - second_)) / (1 + g * (g + width));
    const double low = second_ + g * band;
    first_ = 2 * band - first_, second_ = 2 * low - second_;
    return band;
  }

 private:
  Random random_;
  double first_ = 0, second_ = 0;
};
}  // namespace

Voice::Voice(const std::vector<std::string>& words) {
  const std::map<std::string, double*> fields = {
      {"octave", &octave}, {"attack", &attack},   {"half", &half},
      {"dull", &dull},     {"release", &release}, {"vibrato", &vibrato},
      {"glide", &glide},   {"slide", &slide},     {"breath", &breath}};
  for (const std::string& word : words) {
    const size_t is = word.find('='), colon = word.find(':');
    // A word without "=" is a partial: "2:0.5" sounds at twice the pitch with level 0.5, and "3"
    // at three times with level 1.
    if (is == std::string::npos) {
      partials.push_back(
          {std::stod(word), colon == std::string::npos ? 1 : std::stod(word.substr(colon + 1))});
      continue;
    }
    const auto field = fields.find(word.substr(0, is));
    if (field == fields.end()) throw std::runtime_error("a voice has no \"" + word + '"');
    *field->second = std::stod(word.substr(is + 1));
  }
}

void Voice::play(Samples& samples, double start, double seconds, double pitch, double level,
                 uint32_t seed) const {
  // Twelve semitones double the frequency: pitch 81 is 880 Hz, or 440 Hz with octave -1.
  const double frequency = 440 * std::exp2((pitch - 69) / 12 + octave);
  const auto first = static_cast<size_t>(start * soundRate);
  const auto count = static_cast<size_t>((seconds + release) * soundRate);
  if (samples.size() < first + count) samples.resize(first + count);

  std::vector<double> fades;  // what each partial keeps from one sample to the next
  // The factor for one sample, multiplied in again at each step. With half 1 and dull 1, partial 1
  // halves in a second and partial 2 in half a second.
  for (const Partial& partial : partials)
    fades.push_back(half > 0 ? std::exp2(-std::pow(partial.ratio, dull) / half / soundRate) : 1);
  std::vector<double> levels;
  for (const Partial& partial : partials) levels.push_back(partial.level);
  Breath noise(seed);
  double phase = 0, noiseLevel = breath;
  const double noiseFade = half > 0 ? std::exp2(-1 / half / soundRate) : 1;
  for (size_t i = 0; i < count; ++i) {
    const double time = static_cast<double>(i) / soundRate;
    double bend = glide * std::exp2(-time / slide);
    if (time > vibratoDelay)
      bend += vibrato * std::min(1.0, time - vibratoDelay) * std::sin(turn * vibratoRate * time);
    const double now = frequency * std::exp2(bend / 12);
    // Summing turns keeps the wave continuous while the pitch bends; frequency times time would
    // make it jump.
    phase += now / soundRate;

    double sum = breath > 0 ? noiseLevel * noise.next(now) : 0;
    for (size_t p = 0; p < partials.size(); ++p) {
      // A partial that is too high stays silent but fades on, so it has the right level if the
      // pitch drops and lets it in.
      if (now * partials[p].ratio < highest) sum += levels[p] * std::sin(turn * phase * partials[p].ratio);
      levels[p] *= fades[p];
    }
    noiseLevel *= noiseFade;
    // The rise is eased at both ends and the release is squared: halfway through they give 0.5 and
    // 0.25.
    const double rise = std::min(1.0, time / attack);
    const double end = time < seconds ? 1 : std::max(0.0, 1 - (time - seconds) / release);
    samples[first + i] += static_cast<float>(sum * level * rise * rise * (3 - 2 * rise) * end * end);
  }
}
