/*
 * Reads tables of music and effects into scores whose notes have a start, a length and a pitch in
 * numbers. Reader takes the file line by line and gathers one piece in a Draft, whose Lines lay
 * the words out in time. Pitches are worked out only in Draft::finish, once the whole piece is
 * known, because a note may count from a chord that stands further down or is repeated. A piece is
 * finished when the next one begins, so Reader::end has to follow the last line.
 */
#include "art/Score.h"

#include <algorithm>
#include <cctype>
#include <cstring>
#include <fstream>
#include <stdexcept>
#include <utility>

#include "art/Tables.h"

namespace {
constexpr int chordOctave = 48;  // chords have their roots from here to the next octave

// What one word sounds together: "a4+d5:2" is one entry with two names. Times are in beats.
struct Tones {
  double start, length;
  std::vector<std::string> names;
};

// Gives at least one part, if an empty one, so callers may take the first without asking.
std::vector<std::string> split(const std::string& text, char at) {
  std::vector<std::string> parts(1);
  for (const char c : text)
    if (c == at)
      parts.emplace_back();
    else
      parts.back() += c;
  return parts;
}

// The semitone within its octave, and how many letters name it: "f#" or "bb".
int semitone(const std::string& name, size_t& letters) {
  // The place of a letter in this text is its semitone: c is 0, e 4, f 5, b 11. The blanks stand
  // for the notes between and are refused below, as is the end of the text, which strchr can find
  // too.
  const char* const steps = "c d ef g a b";
  const char* const found = name.empty() ? nullptr : std::strchr(steps, std::tolower(name[0]));
  if (!found || *found == ' ' || *found == '\0') throw std::runtime_error("\"" + name + "\" is no note");
  letters = 1;
  int tone = static_cast<int>(found - steps);
  // May leave the octave: "cb" is -1 and "b#" is 12, which still gives the right pitch once the
  // octave is added.
  if (name.size() > 1 && (name[1] == '#' || name[1] == 'b')) ++letters, tone += name[1] == '#' ? 1 : -1;
  return tone;
}

// "D", "F#m" or "Asus" to its three pitches.
std::vector<int> chordOf(const std::string& name) {
  size_t letters = 0;
  const int root = chordOctave + semitone(name, letters);
  const std::string kind = name.substr(letters);
  if (!kind.empty() && kind != "m" && kind != "sus") throw std::runtime_error("\"" + name + "\" is no chord");
  // "D" has its root at 48 + 2 = 50 and gives 50, 54 and 57.
  return {root, root + (kind.empty() ? 4 : kind == "m" ? 3 : 5), root + 7};
}

// The words of one part, laid out in time.
class Line {
 public:
  double length = 0;
  std::vector<Tones> tones;

  void add(const std::string& word) {
    if (word == "|") return;
    const size_t colon = word.find(':');
    // The length stays for the words after this one, also on a line that goes on with "|".
    if (colon != std::string::npos) step_ = std::stod(word.substr(colon + 1));
    const std::string names = word.substr(0, colon);
    if (names != "-") tones.push_back({length, step_, split(names, '+')});
    length += step_;
  }

  // Begins anew as often as it takes to reach the end.
  void repeatTo(double end) {
    // A part without length would never reach the end.
    if (length <= 0) return;
    const std::vector<Tones> once = tones;
    // A part of 4 beats in a piece of 10 begins again at 4 and 8, and what would start at 10 or
    // later is dropped. The small margin keeps rounding in the sums from adding one more round.
    // `length` stays that of a single round.
    for (double start = length; start < end - 1e-6; start += length)
      for (Tones again : once)
        if ((again.start += start) < end - 1e-6) tones.push_back(std::move(again));
  }

 private:
  double step_ = 1;
};

// lines[i] holds the notes of score.parts[i]; addPart adds to both together.
struct Draft {
  int begins = 0;  // line
  Score score;
  Line chords;
  std::vector<Line> lines;  // one a part

  int pitchOf(const std::string& name, double time) const {
    size_t letters = 0;
    // "a4" is 9 + 12 * 5 = 69.
    if (std::isalpha(name[0])) return semitone(name, letters) + 12 * (std::stoi(name.substr(letters)) + 1);
    // The last chord begun by then counts, even if a rest has followed it.
    const auto chord = std::find_if(chords.tones.rbegin(), chords.tones.rend(),
                                    [&](const Tones& each) { return each.start <= time + 1e-6; });
    if (chord == chords.tones.rend()) throw std::runtime_error("\"" + name + "\" counts from no chord");
    const int step = std::stoi(name) - 1;
    if (step < 0) throw std::runtime_error("\"" + name + "\": a chord counts from 1");
    // Above the third tone the count goes on an octave higher: over "D", 1 is 50, 4 is 62 and 5 is
    // 66.
    return chordOf(chord->names[0])[step % 3] + 12 * (step / 3);
  }

  Score finish() {
    score.length = chords.length;
    for (const Line& line : lines) score.length = std::max(score.length, line.length);
    // The chords have to be repeated before any pitch is asked for. A bass of "1:4" under "D:4 Bm
    // G A" comes round four times and plays 50, 59, 55 and 57.
    if (score.loop) chords.repeatTo(score.length);
    for (size_t i = 0; i < lines.size(); ++i) {
      if (score.loop) lines[i].repeatTo(score.length);
      for (const Tones& tones : lines[i].tones)
        for (const std::string& name : tones.names)
          score.parts[i].notes.push_back(
              {tones.start, tones.length, static_cast<double>(pitchOf(name, tones.start))});
    }
    return std::move(score);
  }
};

class Reader {
 public:
  std::vector<Score> scores;
  int at = 0;  // line

  void read(const std::string& line) {
    ++at;
    const std::vector<std::string> words = splitTableLine(line);
    if (words.empty() || words[0][0] == '#') return;
    if (line[0] != ' ')
      begin(words);
    else
      addPart(words, 0);
    // Comes after begin, which empties the draft, so the first line is kept with its own piece.
    // Notes and blank lines are left out.
    draft_.score.text += line + '\n';
  }

  void end() {
    // An error in finish is thus reported at the line where the piece begins; without one, the
    // count is put back below.
    const int here = std::exchange(at, draft_.begins);  // notes are found wrong when all are there
    if (!draft_.score.name.empty()) scores.push_back(draft_.finish());
    draft_ = {};
    line_ = nullptr;
    at = here;
  }

 private:
  void begin(const std::vector<std::string>& words) {
    end();
    draft_.begins = at;
    Score& score = draft_.score;
    if (words.size() < 2) throw std::runtime_error("a name and its beats a minute are wanted");
    score.tempo = std::stod(words[1]);
    score.name = words[0];
    size_t next = 2;
    for (; next < words.size(); ++next) {
      const std::string& word = words[next];
      if (word == "loop")
        score.loop = true;
      else if (word.starts_with("peak="))
        score.peak = std::stod(word.substr(5));
      else if (word.starts_with("room="))
        score.room = std::stod(word.substr(5));
      else
        break;
    }
    if (next < words.size()) addPart(words, next);
  }

  void addPart(const std::vector<std::string>& words, size_t next) {
    if (words[next] == "chords") {
      line_ = &draft_.chords;
    } else if (words[next] != "|") {
      const std::vector<std::string> voice = split(words[next], '*');
      draft_.score.parts.push_back({voice[0], voice.size() > 1 ? std::stod(voice[1]) : 1, {}});
      line_ = &draft_.lines.emplace_back();
    }
    if (!line_) throw std::runtime_error("there is nothing to go on with");
    while (++next < words.size()) line_->add(words[next]);
  }

  Draft draft_;
  // Points into draft_, so it is set anew with each part that may move the lines, and cleared with
  // the draft.
  Line* line_ = nullptr;  // the one that the next words go to
};
}  // namespace

// The Reader lives outside the try, so its line number is still there for the message.
std::vector<Score> readScores(const std::string& file) {
  std::ifstream in(file);
  Reader reader;
  try {
    for (std::string line; std::getline(in, line);) reader.read(line);
    reader.end();
  } catch (const std::exception& error) {
    throw std::runtime_error(file + ':' + std::to_string(reader.at) + ": " + error.what());
  }
  return std::move(reader.scores);
}
