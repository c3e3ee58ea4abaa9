/*
 * Mixes voices into 16-bit stereo for an SDL device, whose own thread calls mix. load turns a WAV
 * file into a Wave that voices share and do not change; play and playMusic add voices that point
 * to one, and mix moves them on and drops those that are over. Loudness changes by setting a
 * fader's goal, which mix approaches step by step. Files are read outside lock_, so that mix need
 * not wait for them.
 */
#include "engine/Sound.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cmath>

#include "engine/FileUtils.h"
#include "engine/Log.h"

namespace {

// A fader takes one step for each pair of samples: a full swing takes 0.02 s, or 882 steps, when
// quick, and 1.2 s, or 52920, when slow.
constexpr float quick = 1 / (0.02f * Sound::rate), slow = 1 / (1.2f * Sound::rate);  // steps of a fader
constexpr double together = 0.08;  // seconds in which several strikes sound as one
constexpr size_t mostVoices = 24;

std::string pathOf(const std::string& name) {
  return "sound/" + name + ".wav";
}

}  // namespace

struct Sound::Wave {
  std::unique_ptr<Uint8, void (*)(void*)> content{nullptr, SDL_free};
  size_t channels;
  size_t length;
  double step;  // of its samples for each one that is mixed

  float sample(size_t at, size_t side) const {
    return reinterpret_cast<const int16_t*>(content.get())[at * channels + side % channels];
  }
};

float Sound::Fader::next(float step) {
  // The clamp makes the last step land exactly on the goal, which lets other code compare the
  // level with 0.
  return level += std::clamp(goal - level, -step, step);
}

bool Sound::Voice::over() const {
  return at >= static_cast<double>(wave->length) || (fader.goal == 0 && fader.level == 0);
}

void Sound::Voice::add(float (&sides)[2], float loudness) {
  loudness *= fader.next(slow);
  // A voice that ends within a buffer stays listed until mix has filled it; without this check it
  // would read past the wave's end.
  if (over()) return;
  const auto before = static_cast<size_t>(at);
  // The last sample of a repeating wave blends into its first, any other last sample into itself.
  const size_t after = before + 1 < wave->length ? before + 1 : repeat ? 0 : before;
  const auto part = static_cast<float>(at - static_cast<double>(before));
  for (size_t side : {0, 1}) {
    const float from = wave->sample(before, side), to = wave->sample(after, side);
    sides[side] += loudness * (from + part * (to - from));
  }
  at += wave->step;
  if (repeat) at = std::fmod(at, static_cast<double>(wave->length));
}

Sound& Sound::get() {
  static Sound instance;
  return instance;
}

void Sound::open() {
  SDL_AudioSpec wanted = {};
  wanted.freq = rate;
  wanted.format = AUDIO_S16SYS;
  wanted.channels = 2;
  wanted.samples = 1024;
  wanted.userdata = this;
  wanted.callback = [](void* sound, Uint8* samples, int bytes) {
    static_cast<Sound*>(sound)->mix({reinterpret_cast<int16_t*>(samples), static_cast<size_t>(bytes) / 2});
  };
  const bool started = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
  // Asking first keeps the platform's own library from complaining line by line.
  if (started && SDL_GetNumAudioDevices(0) != 0)
    device_ = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  // device_ is set before the paused device starts, so its thread does not see 0 in mix and wait
  // there for music being read.
  if (device_ != 0) return SDL_PauseAudioDevice(device_, 0);
  print("There is no sound device; the client stays silent.");
  if (started) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Sound::close() {
  if (device_ != 0) {
    SDL_CloseAudioDevice(device_);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
  }
  device_ = 0;
  // Waits for the readers, which may still add voices, so it comes before voices_ is emptied.
  // Holding lock_ here would block both sides.
  reading_.clear();
  voices_.clear();
  piece_.clear();
}

std::shared_ptr<const Sound::Wave> Sound::load(const std::string& path, const std::string& place) {
  const auto refuse = [&](const char* reason) -> std::shared_ptr<Wave> {
    logErrorOnce(path + ": " + reason);
    return nullptr;
  };
  if (place.empty()) return refuse("there is no such sound");
  SDL_AudioSpec spec;
  Uint8* content = nullptr;
  Uint32 size = 0;
  if (!SDL_LoadWAV_RW(SDL_RWFromFile(place.c_str(), "rb"), 1, &spec, &content, &size))
    return refuse(SDL_GetError());
  auto wave = std::make_shared<Wave>();
  wave->content.reset(content);

  SDL_AudioCVT form;
  const Uint8 channels = std::min<Uint8>(spec.channels, 2);
  // The rate stays as it is, since step makes up for it; more than two channels become two.
  if (SDL_BuildAudioCVT(&form, spec.format, spec.channels, spec.freq, AUDIO_S16SYS, channels, spec.freq) < 0)
    return refuse(SDL_GetError());
  const size_t room = static_cast<size_t>(size) * static_cast<size_t>(form.len_mult);
  wave->content.reset(static_cast<Uint8*>(SDL_realloc(wave->content.release(), room)));
  form.buf = wave->content.get();
  form.len = static_cast<int>(size);
  SDL_ConvertAudio(&form);
  wave->channels = channels;
  wave->length = static_cast<size_t>(form.len_cvt) / 2 / channels;
  // At 22050 Hz this is 0.5: each sample is stretched over two mixed ones.
  wave->step = static_cast<double>(spec.freq) / rate;
  return wave->length > 0 ? wave : refuse("it is empty");
}

void Sound::play(const std::string& effect) {
  if (kinds_[Effect].goal == 0 || all_.goal == 0) return;
  auto [known, fresh] = effects_.try_emplace(effect);
  if (fresh) known->second = load(pathOf(effect), fullPath(pathOf(effect)));
  const std::shared_ptr<const Wave>& wave = known->second;
  if (!wave) return;
  const std::lock_guard guard(lock_);
  // A voice's age is judged by its place in the wave: at step 0.5 it must have passed 0.08 * 44100
  // * 0.5 = 1764 samples before the same effect sounds anew.
  const bool sounds = std::any_of(voices_.begin(), voices_.end(), [&](const Voice& voice) {
    return voice.wave == wave && voice.at < together * rate * wave->step;
  });
  if (!sounds && voices_.size() < mostVoices) voices_.push_back({wave, Effect, false});
}

void Sound::playMusic(const std::string& piece, bool repeat) {
  if (piece == piece_) return;
  piece_ = piece;
  // Destroying a future from std::async waits for its thread, so only finished ones go here.
  std::erase_if(reading_, [](const std::future<void>& one) {
    return one.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
  });
  const std::lock_guard guard(lock_);
  // Where nobody listens nothing fades, and each piece would stay for good.
  if (all_.level == 0) std::erase_if(voices_, [](const Voice& voice) { return voice.kind == Music; });
  for (Voice& voice : voices_) {
    if (voice.kind == Music) voice.fader.goal = 0;
  }
  // Minutes of music take longer to read than a frame has.
  const std::string path = pathOf(piece);
  reading_.push_back(
      std::async(std::launch::async, [this, path, place = fullPath(path), repeat, number = ++pieces_] {
        const std::shared_ptr<const Wave> wave = load(path, place);
        const std::lock_guard guard(lock_);
        // If piece 3 takes longer to read than piece 4, pieces_ is 4 by now and piece 3 is
        // dropped.
        if (!wave || number != pieces_) return;
        voices_.push_back({wave, Music, repeat, {repeat ? 0.0f : 1.0f}});  // a short one needs its beginning
      }));
}

void Sound::setOn(Kind kind, bool on) {
  const std::lock_guard guard(lock_);
  kinds_[kind].goal = on ? 1 : 0;
}

void Sound::setAway(bool away) {
  const std::lock_guard guard(lock_);
  all_.goal = away ? 0 : 1;
}

void Sound::mix(std::span<int16_t> samples) {
  // Must come before the guard: clearing waits for readers that need lock_ to finish.
  if (device_ == 0) reading_.clear();  // whoever listens without a device hears the same every time
  const std::lock_guard guard(lock_);
  for (size_t i = 0; i + 1 < samples.size(); i += 2) {
    float sides[2] = {};
    const float all = all_.next(quick);
    const float levels[] = {all * kinds_[Effect].next(quick), all * kinds_[Music].next(quick)};
    // Voices stand still while all is 0, so a piece goes on from the same place afterwards.
    if (all > 0) {
      for (Voice& voice : voices_) voice.add(sides, levels[voice.kind]);
    }
    for (size_t side : {0, 1})
      samples[i + side] = static_cast<int16_t>(std::lround(std::clamp(sides[side], -32768.0f, 32767.0f)));
  }
  std::erase_if(voices_, [](const Voice& voice) { return voice.over(); });
}
