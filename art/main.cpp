// Paints stand-ins for the pictures, animations and particle files that the layouts name and the real art
// does not hold yet.

#include <atomic>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <mutex>
#include <thread>

#include "art/Guess.h"
#include "art/Needs.h"
#include "art/Tables.h"
#include "art/motifs/Motifs.h"

namespace fs = std::filesystem;

namespace {
struct Arguments {
  std::vector<fs::path> layouts;
  fs::path real, to;
  unsigned jobs = std::thread::hardware_concurrency();
};

bool parse(int count, char** words, Arguments& arguments) {
  for (int i = 1; i < count; ++i) {
    const std::string word = words[i];
    if (word == "--layouts") {
      while (i + 1 < count && words[i + 1][0] != '-') arguments.layouts.emplace_back(words[++i]);
    } else if (i + 1 == count) {
      return false;
    } else if (word == "--real") {
      arguments.real = words[++i];
    } else if (word == "--to") {
      arguments.to = words[++i];
    } else if (word == "-j") {
      arguments.jobs = std::max(1, std::atoi(words[++i]));
    } else {
      return false;
    }
  }
  return !arguments.layouts.empty() && !arguments.real.empty() && !arguments.to.empty();
}

uint32_t hashOf(const std::string& text) {
  uint32_t hash = 2166136261u;
  for (const char c : text) hash = (hash ^ static_cast<unsigned char>(c)) * 16777619u;
  return hash;
}

class Painter {
 public:
  explicit Painter(Needs needs) : needs_(std::move(needs)), recipes_(readTables()) {}

  std::vector<std::string> paths() const {
    std::vector<std::string> paths;
    for (const auto& [path, need] : needs_.pictures) paths.push_back(path);
    for (const auto& [path, recipe] : recipes_)
      if (!needs_.pictures.contains(path)) paths.push_back(path);
    return paths;
  }

  void paint(const std::string& path, const fs::path& file) const {
    Picture picture;
    picture.path = path;
    if (const auto found = needs_.pictures.find(path); found != needs_.pictures.end())
      picture.need = found->second;
    const std::string look = picture.need.of.empty() || recipes_.contains(path) ? path : picture.need.of;
    if (const auto found = recipes_.find(look); found != recipes_.end())
      picture.recipe = found->second;
    else
      picture.recipe = guess(look, picture.need);
    picture.seed = hashOf(look);
    const Motif* motif = findMotif(picture.recipe.motif);
    if (!motif) throw std::runtime_error("no motif \"" + picture.recipe.motif + "\"");
    measure(picture, *motif);
    const bool exact =
        !picture.need.sized || picture.need.insets.width > 0 || picture.need.role == Role::Digits;
    Canvas canvas(picture.width, picture.height, exact || picture.width > 600 ? 1 : 1.5);
    motif->paint(canvas, picture);
    finish(canvas, picture.need.state);
    canvas.write(file);
  }

 private:
  static void measure(Picture& picture, const Motif& motif) {
    const Need& need = picture.need;
    const Recipe& recipe = picture.recipe;
    if (need.cellWidth > 0) {
      picture.width = need.cellWidth * 12, picture.height = need.cellHeight;
    } else if (need.insets.width > 0) {
      picture.width = 2 * need.insets.x + need.insets.width,
      picture.height = 2 * need.insets.y + need.insets.height;
    } else if (recipe.width > 0) {
      picture.width = recipe.width, picture.height = recipe.height;
    } else if (need.width > 0) {
      picture.width = need.width, picture.height = need.height;
    } else {
      picture.height = motif.height;
      picture.width =
          motif.width > 0 ? motif.width : motif.height * std::max<size_t>(1, recipe.words.size() / 3);
    }
  }

  static void finish(Canvas& canvas, State state) {
    if (state == State::Pressed)
      canvas.recolour([](Colour c) { return mix(c, Colour(0.03, 0.03, 0.12, c.a), 0.28); });
    if (state == State::Disabled)
      canvas.recolour([](Colour c) {
        const double grey = 0.3 * c.r + 0.55 * c.g + 0.15 * c.b;
        return mix(Colour(grey, grey, grey * 1.08, c.a), Colour(0.25, 0.27, 0.33, c.a), 0.3);
      });
  }

  Needs needs_;
  std::map<std::string, Recipe> recipes_;
};
}  // namespace

int main(int count, char** words) {
  Arguments arguments;
  if (!parse(count, words, arguments)) {
    std::cerr << "usage: paint --layouts FOLDER... --real FOLDER --to FOLDER [-j N]\n";
    return 2;
  }
  const Painter painter(readNeeds(arguments.layouts));
  const std::vector<std::string> paths = painter.paths();
  std::atomic<size_t> next = 0, failed = 0;
  const auto work = [&] {
    for (size_t i; (i = next++) < paths.size();) try {
        painter.paint(paths[i], arguments.to / paths[i]);
      } catch (const std::exception& error) {
        std::cerr << paths[i] + ": " + error.what() + "\n";
        ++failed;
      }
  };
  std::vector<std::thread> threads;
  for (unsigned i = 0; i < arguments.jobs; ++i) threads.emplace_back(work);
  for (std::thread& thread : threads) thread.join();
  return failed ? 1 : 0;
}
