#pragma once

#include <cstdint>
#include <string>

// A WAV file that holds one loudness all along, so that whoever listens can tell it from others.
inline std::string soundFile(int loudness, double seconds, int rate = 44100, int channels = 1) {
  const auto number = [](uint32_t value, int bytes) {
    std::string text;
    for (int i = 0; i < bytes; ++i) text += static_cast<char>(value >> 8 * i);
    return text;
  };
  std::string samples;
  for (int i = 0; i < static_cast<int>(seconds * rate) * channels; ++i)
    samples += number(static_cast<uint32_t>(loudness), 2);
  const auto size = static_cast<uint32_t>(samples.size());
  return "RIFF" + number(36 + size, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) +
         number(static_cast<uint32_t>(channels), 2) + number(static_cast<uint32_t>(rate), 4) +
         number(static_cast<uint32_t>(rate * channels * 2), 4) +
         number(static_cast<uint32_t>(channels * 2), 2) + number(16, 2) + "data" + number(size, 4) + samples;
}
