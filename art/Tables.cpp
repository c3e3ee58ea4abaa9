/*
 * Turns the text tables into a map from picture path to recipe. Each line is split into words, its
 * first word is expanded to the members of a family, and the other words are sorted into a recipe
 * for every member. The current folder carries over from line to line but not from file to file. A
 * later entry for a path replaces an earlier one, and the files come in no fixed order, so a path
 * belongs in one file only.
 */
#include "art/Tables.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iostream>

namespace {
// "a_{01..03,10}" to its members, each with the part that stood in braces.
std::vector<std::pair<std::string, std::string>> members(const std::string& name) {
  const size_t open = name.find('{'), close = name.find('}');
  if (open == std::string::npos || close == std::string::npos) return {{name, ""}};
  std::vector<std::pair<std::string, std::string>> result;
  const auto add = [&](const std::string& part) {
    result.emplace_back(name.substr(0, open) + part + name.substr(close + 1), part);
  };
  // The added comma ends the last item too, so that the loop can cut each one off in the same way.
  std::string list = name.substr(open + 1, close - open - 1) + ",";
  for (size_t comma; (comma = list.find(',')) != std::string::npos; list.erase(0, comma + 1)) {
    const std::string part = list.substr(0, comma);
    const size_t dots = part.find("..");
    if (dots == std::string::npos) {
      add(part);
      continue;
    }
    const int last = std::atoi(part.c_str() + dots + 2);
    for (int i = std::atoi(part.c_str()); i <= last; ++i) {
      char number[16];
      // The digits before the dots set the width: "08..10" gives 08, 09, 10, while "8..10" gives
      // 8, 9, 10.
      std::snprintf(number, sizeof number, "%0*d", static_cast<int>(dots), i);
      add(number);
    }
  }
  return result;
}

void readTable(const std::filesystem::path& file, std::map<std::string, Recipe>& recipes) {
  std::ifstream in(file);
  std::string folder;
  int count = 0;
  for (std::string line; std::getline(in, line);) {
    ++count;
    std::vector<std::string> words = splitTableLine(line);
    // The first character can be read because splitTableLine makes no empty words.
    if (words.empty() || words[0][0] == '#') continue;
    if (words.size() == 1 && words[0].ends_with('/')) {
      folder = words[0];
      continue;
    }
    if (words.size() < 2) {
      std::cerr << file.string() << ':' << count << ": a picture and its motif are wanted\n";
      continue;
    }
    for (const auto& [name, part] : members(words[0])) {
      std::vector<std::string> look(words.begin() + 1, words.end());
      // Only the first "$" of each word is replaced. For member 03, "word $" becomes "word 03"; a
      // name without braces puts nothing in its place.
      for (std::string& word : look)
        if (const size_t at = word.find('$'); at != std::string::npos) word.replace(at, 1, part);
      const bool extended = std::filesystem::path(name).has_extension();
      recipes[folder + name + (extended ? "" : ".png")] = recipeOf(look);
    }
  }
}
}  // namespace

std::vector<std::string> splitTableLine(const std::string& line) {
  std::vector<std::string> words;
  size_t at = 0;
  while ((at = line.find_first_not_of(" \t", at)) != std::string::npos) {
    const bool quoted = line[at] == '"';
    // The minimum turns "not found" into the line's end, so a text without a closing quote runs
    // that far.
    const size_t end = std::min(line.size(), quoted ? line.find('"', at + 1) : line.find_first_of(" \t", at));
    words.push_back(line.substr(at, end - at));
    // Steps over the closing quote, which is not part of the word.
    at = end + quoted;
    if (at >= line.size()) break;
  }
  return words;
}

Recipe recipeOf(const std::vector<std::string>& words) {
  Recipe recipe;
  // A size counts only before the motif; once that is set, a word like 200x80 becomes an option.
  // Quoted text is recognised at any place by its opening quote.
  for (const std::string& word : words) {
    if (word[0] == '"') {
      recipe.words = word.substr(1);
      std::replace(recipe.words.begin(), recipe.words.end(), '|', '\n');
    } else if (recipe.motif.empty() &&
               std::sscanf(word.c_str(), "%lfx%lf", &recipe.width, &recipe.height) == 2)
      continue;
    else if (recipe.motif.empty())
      recipe.motif = word;
    else
      recipe.options.push_back(word);
  }
  return recipe;
}

std::map<std::string, Recipe> readTables() {
  std::map<std::string, Recipe> recipes;
  for (const auto& file : std::filesystem::directory_iterator(std::string(ART_FOLDER) + "/pictures"))
    if (file.path().extension() == ".txt") readTable(file.path(), recipes);
  return recipes;
}
