/*
 * Picks a picture recipe for an image from its path and from the role and size it is needed in.
 * guess() tries its tests from top to bottom and the first hit wins, so their order is part of the
 * logic. Buttons go on to control(), and what no test claims goes to backdrop(), which decides by
 * size. Both words and icons come from meaningOf(), which looks up the parts of the name in a
 * table.
 */
#include "art/Guess.h"

#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

namespace {
struct Meaning {
  std::string words, icon;
};

std::map<std::string, Meaning> readMeanings() {
  std::map<std::string, Meaning> meanings;
  std::ifstream in(std::string(ART_FOLDER) + "/names.txt");
  for (std::string line; std::getline(in, line);) {
    if (line.empty() || line[0] == '#') continue;
    std::istringstream words(line);
    std::string name;
    Meaning meaning;
    words >> name >> meaning.words >> meaning.icon;
    // A "-" holds the place of an empty column, so a name can have an icon without words.
    if (meaning.words == "-") meaning.words.clear();
    if (meaning.icon == "-") meaning.icon.clear();
    meanings[name] = meaning;
  }
  return meanings;
}

// The meaning of the last part of the name that has one: in "copy_detail_sweep_normal" that is "sweep".
Meaning meaningOf(const std::string& stem) {
  // The table is read once, on the first call.
  static const std::map<std::string, Meaning> meanings = readMeanings();
  std::istringstream parts(stem);
  Meaning meaning;
  for (std::string part; std::getline(parts, part, '_');) {
    auto found = meanings.find(part);
    // Drops digits from the end until the part is known: "sweep12" is tried whole, then as
    // "sweep1", then as "sweep".
    while (found == meanings.end() && !part.empty() &&
           std::isdigit(static_cast<unsigned char>(part.back()))) {
      part.pop_back();
      found = meanings.find(part);
    }
    if (found != meanings.end()) meaning = found->second;
  }
  return meaning;
}

std::string colourOf(const std::string& stem) {
  // The order of this list decides when a name holds two colours: "red_blue" gives blue.
  for (const char* name : {"blue", "green", "red", "orange", "purple", "white", "gray", "gold", "black"})
    if (stem.find(name) != std::string::npos) return name;
  return "";
}

Recipe control(const std::string& stem, const Need& need) {
  const Meaning meaning = meaningOf(stem);
  // An unknown size counts as 130 by 54, which is wide enough for a plain button.
  const double width = need.width ? need.width : 130, height = need.height ? need.height : 54;
  if (width < height * 1.5) {
    Recipe round{
        width > 90 ? "medal" : "round", {meaning.icon.empty() ? "crystal" : meaning.icon}, meaning.words};
    // Below 60 wide the words are left out and only the icon remains.
    if (width < 60) round.words.clear();
    return round;
  }
  Recipe button{"button", {}, meaning.words};
  // The icon stands in only where there are no words to show.
  if (meaning.words.empty() && !meaning.icon.empty()) button.options = {"icon=" + meaning.icon};
  for (const char* gold :
       {"confirm", "get", "buy", "yes", "call", "fight", "challenge", "go", "pay", "enter", "save"})
    if (stem.find(gold) != std::string::npos) button.options.push_back("orange");
  return button;
}

Recipe backdrop(const std::string& stem, const Need& need) {
  const double width = need.width, height = need.height;
  const std::string colour = colourOf(stem);
  const std::vector<std::string> tone = colour.empty() ? std::vector<std::string>{} : std::vector{colour};
  // A width of 0 means the size is unknown, so the tests below would say nothing.
  if (width == 0) return {"strip", tone, ""};
  if (height <= 8 || width <= 8) return {"line", {}, ""};
  // The tests run from thin to bulky: 300 by 30 is a strip, 300 by 80 a plate, 400 by 250 a panel,
  // 100 by 100 a slot, and 300 by 150 falls through to plate.
  if (height < 36 && width > height * 4) return {"strip", tone, ""};
  if (width > height * 3.2) return {height > 60 ? "plate" : "slot", tone, ""};
  if (width > 320 && height > 200) return {"panel", tone, ""};
  if (width < 150 && height < 150) return {"slot", tone, ""};
  return {"plate", tone, ""};
}
}  // namespace

Recipe guess(const std::string& path, const Need& need) {
  const std::filesystem::path file(path);
  const std::string stem = file.stem().string();
  const auto named = [&](const char* part) { return stem.find(part) != std::string::npos; };
  const std::string colour = colourOf(stem);
  const std::vector<std::string> tone = colour.empty() ? std::vector<std::string>{} : std::vector{colour};
  if (need.role == Role::Digits || named("number")) return {"digits", tone, ""};
  // Leaving off the first letter lets a name match with either a capital or a small one.
  if (need.role == Role::Bar || named("rogressBar") || named("rogressbar") || named("oadingbar") ||
      named("progress"))
    return {named("slot") || named("frame") ? "barslot" : "bar", tone, ""};
  if (file.extension() == ".jpg" || (need.width >= 1000 && need.height >= 500))
    return {"scene", {"night"}, ""};
  if (named("_word") || named("word_")) return {"word", tone, meaningOf(stem).words};
  if (need.role == Role::Tab || need.role == Role::Mark) {
    // A narrow tab or mark is a tick box: 45 by 40 is under 1.35 times its height and under 50, so
    // "check". An unknown width goes on to "tab".
    if (need.width && need.width < need.height * 1.35)
      return {need.width < 50 ? "check" : "round", {"tick"}, ""};
    return {"tab", {}, meaningOf(stem).words};
  }
  if (need.role == Role::Button || named("button") || named("_btn")) return control(stem, need);
  if (named("line")) return {"line", {}, ""};
  if (named("light")) return {"glow", tone, ""};
  if (named("fazhen")) return {"circle", tone, ""};
  if (named("arrow")) return {"icon", {"arrow"}, ""};
  if (named("select")) return {"select", tone, ""};
  // Also catches "black", and comes before the test for "lock".
  if (named("lack")) return {"cover", {}, ""};
  if (named("lock")) return {"icon", {"lock"}, ""};
  if (named("star")) return {"icon", {"star"}, ""};
  if (named("icon") || path.find("/icon/") != std::string::npos) {
    const Meaning meaning = meaningOf(stem);
    return {"icon", {meaning.icon.empty() ? "crystal" : meaning.icon, "blue"}, ""};
  }
  // The height is only trusted when a width is known, so an unknown size gives a frame.
  if (named("frame") || named("Frame")) return {need.width && need.height < 60 ? "slot" : "frame", tone, ""};
  return backdrop(stem, need);
}
