/*
 * Reads a script line by line and turns each line into calls of a Tester. play numbers the lines
 * and skips blank ones and comments; Words cuts a line into its parts, and follow takes the first
 * as the command and reads as many more as that command needs. Whatever goes wrong on the way is
 * thrown, and play puts the line number before it. Game time passes only inside the Tester's
 * calls, so most commands end with a short wait that lets the client react.
 */
#include "tools/Script.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>
#include <string>

#include "app/Login/BugLayer.h"
#include "app/shared/Windows.h"
#include "engine/Attribute.h"
#include "engine/nodes/Label.h"
#include "game/ServerTime.h"

const char scriptCommands[] =
    "scene NAME [ABOUT]    a scene or the window of a layout, as ./run --screen\n"
    "guide                 leads through the next MainScene as it does a new player\n"
    "tap NODE              scrolls it into view first\n"
    "hold NODE SECONDS     the finger rests there, also while you look\n"
    "touch X Y             on the canvas, from its bottom left corner\n"
    "drag X Y DX DY\n"
    "type NODE TEXT        behind what stands there; without a text it empties the input\n"
    "back                  the device's back key\n"
    "wait SECONDS          they pass at once: no server has the time to answer\n"
    "until NODE [SECONDS]  waits for it, 30 seconds at the most\n"
    "clock TIME            sets the hour and the season, as 2026-01-31 20:15\n"
    "later SECONDS         sets the clock on\n"
    "texts [NODE]          prints what can be read: the node's name, a tab, the text\n"
    "picture FILE.png\n"
    "expect TEXT           something that can be read holds this text\n"
    "refuse TEXT           nothing does\n"
    "\n"
    "NODE is the name of the topmost one that shows, \"...\" the one that reads this. LIST.2.Button_buy goes "
    "on\n"
    "from there: to its second child, and to a node of that name below. A line that begins with # is a "
    "comment.\n";

namespace {

// A line, read word by word.
class Words {
 public:
  explicit Words(const std::string& line) : rest_(line) { trim(); }

  bool empty() const { return rest_.empty(); }
  // Up to the next blank; a text in quotes as a whole.
  std::string next(const char* what) {
    // The constructor and each call trim the rest, so a line with blanks alone counts as empty
    // here, and the word below cannot begin with a blank.
    if (rest_.empty()) throw std::runtime_error(std::string(what) + " is missing");
    // The quotes stay on the word, because Tester::shown tells a text from a name by them: of
    // \"Buy now\" 3 the first nine characters are taken. Without a closing quote the word ends at
    // the next blank.
    size_t end = rest_[0] == '"' ? rest_.find('"', 1) : std::string::npos;
    end = end == std::string::npos ? std::min(rest_.find_first_of(blanks), rest_.size()) : end + 1;
    std::string word = rest_.substr(0, end);
    rest_.erase(0, end);
    trim();
    return word;
  }
  float number(const char* what) {
    std::string word = next(what);
    float value = 0;
    const char* end = word.data() + word.size();
    // The number has to fill the whole word: with \"3s\" the reading stops at the s and the word
    // is refused.
    if (std::from_chars(word.data(), end, value).ptr != end)
      throw std::runtime_error('"' + word + "\" is no number");
    return value;
  }
  // All that is left; quotes around it keep the blanks at its ends.
  std::string text() {
    if (rest_.size() >= 2 && rest_.front() == '"' && rest_.back() == '"')
      return rest_.substr(1, rest_.size() - 2);
    return rest_;
  }

 private:
  static constexpr char blanks[] = " \t\r";
  void trim() {
    // On a line of blanks the search finds nothing and min cuts that down to the length, so all is
    // erased. The next line then gets npos + 1, which is 0, and that is fine for an empty text.
    rest_.erase(0, std::min(rest_.find_first_not_of(blanks), rest_.size()));
    rest_.erase(rest_.find_last_not_of(blanks) + 1);
  }

  std::string rest_;
};

void print(const std::vector<Tester::Reading>& texts, std::ostream& out) {
  for (const auto& [node, text] : texts) {
    std::string line = text;
    // Keeps each reading on one line, so that the output can be split at line ends and at the
    // first tab.
    std::replace(line.begin(), line.end(), '\n', ' ');
    out << node->name() << '\t' << line << '\n';
  }
  // When commands are typed in, the answer has to be out before the next one is awaited.
  out.flush();
}

void follow(Words& line, Tester& tester, std::ostream& out) {
  const std::string command = line.next("a command");
  auto node = [&] { return line.next("the node"); };
  auto seconds = [&] { return line.number("how many seconds"); };
  auto place = [&] {
    // x is read in a statement of its own, which fixes that it is the first of the two numbers.
    float x = line.number("a place as X Y");
    return Vec2{x, line.number("a place as X Y")};
  };
  constexpr const char* looks[] = {"texts", "picture", "expect", "refuse"};
  // A finger that rests since a hold is lifted before any command but those that only look. So
  // \"hold\" and then \"picture\" shows the pressed state, while a \"tap\" after it begins with a
  // free finger.
  if (std::find(std::begin(looks), std::end(looks), command) == std::end(looks)) tester.release();
  // key makes a constant of each name, as case labels need. Two commands with the same key would
  // not compile.
  switch (key(command)) {
    case key("scene"):
      // On an empty line next is called only for the error it throws. Otherwise text takes the
      // whole rest, so a scene can be followed by what it is about.
      tester.enterScene(line.empty() ? line.next("the scene") : line.text());
      return tester.wait(0.5f);
    case key("guide"): return Tester::guide(true);
    case key("tap"): return tester.tap(node());
    case key("hold"): {
      // Read before the call and not within it: the order in which arguments are evaluated is not
      // fixed, and the seconds could be taken for the node.
      std::string target = node();
      return tester.hold(target, seconds());
    }
    case key("touch"): Tester::touch(place()); return tester.wait(0.5f);
    case key("drag"): {
      Vec2 from = place();
      return tester.drag(from, place());
    }
    case key("type"): {
      std::string target = node();
      return tester.type(target, line.text());
    }
    case key("back"): return tester.back();
    case key("wait"): return tester.wait(seconds());
    case key("until"): {
      std::string target = node();
      float most = line.empty() ? 30 : seconds();
      if (!tester.waitFor(target, most)) throw std::runtime_error("there is still no " + target);
      return;
    }
    // A quarter of a second is one frame for the Tester, enough for the client to run once with
    // the new time.
    case key("clock"): ServerTime::setNow(line.text()); return tester.wait(0.25f);
    case key("later"):
      // The cast drops fractions: 1.9 seconds move the clock by 1.
      ServerTime::setNow(ServerTime::now() + static_cast<std::time_t>(seconds()));
      return tester.wait(0.25f);
    case key("texts"): {
      if (line.empty()) return print(Tester::texts(), out);
      std::string target = node();
      Node* below = Tester::shown(target);
      if (!below) throw std::runtime_error("there is no " + target);
      return print(Tester::texts(*below), out);
    }
    case key("picture"): return tester.picture(line.text());
    case key("expect"):
      // text leaves the rest of the line in place, so it can be asked again for the message.
      if (!Tester::reads(line.text())) throw std::runtime_error("nothing reads \"" + line.text() + '"');
      return;
    case key("refuse"):
      if (Tester::reads(line.text())) throw std::runtime_error("something reads \"" + line.text() + '"');
      return;
    default: throw std::runtime_error("there is no command " + command);
  }
}

}  // namespace

void play(std::istream& script, Tester& tester, std::ostream& out) {
  int number = 0;
  for (std::string text; std::getline(script, text);) {
    // Blank lines and comments count too, so that the number fits the file.
    ++number;
    Words line(text);
    // empty has to be asked first: on a line of blanks the search would give npos, which is no
    // index.
    if (line.empty() || text[text.find_first_not_of(" \t")] == '#') continue;
    try {
      // Asked before a command and not after it, so a script may end with the line that closes the
      // client.
      if (!tester.open) throw std::runtime_error("the client has ended");
      follow(line, tester, out);
      // An error in the client opens a window instead of throwing here. It is looked for after
      // each command and thrown inside the try, so that it gets the number of the line that
      // brought it up.
      if (auto* report = dynamic_cast<BugLayer*>(topWindow()))
        throw std::runtime_error("the client reports: " + report->uimap.at<Label>("Text_bug_N").text());
    } catch (const std::exception& problem) {
      throw std::runtime_error("line " + std::to_string(number) + ": " + problem.what());
    }
  }
}
