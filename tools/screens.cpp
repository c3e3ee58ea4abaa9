/*
 * A command line tool that lists, prints, paints, plays and checks the client's screens. run takes
 * the first word as the command; readShot makes a Shot of the others for picture and play, and
 * chosenPaths turns patterns into layouts for tree and check. picture, play and check each create
 * a Tester, whose app brings up the stage, and then show their screens on it. An exception that no
 * command handles ends in main as one line and status 1, whereas check logs the faults of a screen
 * and goes on to the next.
 */
#include <fnmatch.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <set>
#include <string>
#include <vector>

#include "app/Scenes.h"
#include "app/shared/KQutil.h"
#include "app/shared/Windows.h"
#include "app/shared/placeOnDisplay.h"
#include "engine/DataFile.h"
#include "engine/FileUtils.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "game/ServerTime.h"
#include "game/live.h"
#include "startup.h"
#include "tests/TemporaryFolder.h"
#include "tools/Script.h"
#include "tools/Tester.h"
#include "tools/tree.h"

namespace {

constexpr char usage[] =
    "./screens list                       all layout paths\n"
    "./screens tree [PATH...]             every node with what its layout sets on it, a line each\n"
    "./screens picture PATH --to FILE.png [--size 1138x640] [--after SECONDS] [--window] [--clock "
    "\"2026-01-31 20:15\"]\n"
    "                                     the screen as built, or with --window as its window shows it\n"
    "./screens play FILE [--size 1138x640] [--clock \"2026-01-31 20:15\"]\n"
    "                                     taps and types as the script says, \"-\" for one that is typed "
    "in;\n"
    "                                     without a file it lists the commands\n"
    "./screens check [PATH...]            opens every screen and tells what is wrong with it or its window\n"
    "A PATH is a layout's place below res/screens, as \"LoginUIall/LoginUIView\"; tree and check take "
    "patterns too.\n";

// A wrong call or a broken file: one line and exit status 1.
class Problem : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// The place of a layout, also where its file was named.
std::string layoutPath(std::string path) {
  constexpr std::string_view folder = "res/screens/", ending = ".xml";
  // Both parts may be missing: \"res/screens/LoginUIall/LoginUIView.xml\" and
  // \"LoginUIall/LoginUIView\" give the same path.
  if (path.starts_with(folder)) path.erase(0, folder.size());
  if (path.ends_with(ending)) path.resize(path.size() - ending.size());
  return path;
}

// The layouts that the patterns stand for; without any, all of them.
std::set<std::string> chosenPaths(std::vector<std::string> patterns) {
  if (patterns.empty()) patterns = {"*"};
  const std::vector<std::string> all = layoutPaths();
  std::set<std::string> chosen;
  for (const std::string& pattern : patterns) {
    bool found = false;
    for (const std::string& path : all) {
      if (fnmatch(layoutPath(pattern).c_str(), path.c_str(), 0) != 0) continue;
      // As a set, it holds a layout once even if several patterns fit it.
      chosen.insert(path);
      found = true;
    }
    // Each pattern has to find something, or a mistyped one would pass unnoticed beside the
    // others.
    if (!found) throw Problem("there is no layout " + pattern);
  }
  return chosen;
}

void tree(const std::vector<std::string>& patterns) {
  Resources resources(nullptr);  // lists measure their rows
  for (const std::string& path : chosenPaths(patterns)) {
    layoutTemplate(path);  // tells what is wrong with it
    printTree(path, fullPath(path + ".xml"), std::cout);
  }
}

// Descriptions that no window reads.
void tellLostDescriptions() {
  for (const auto& entry : std::filesystem::directory_iterator(packageFolder() + "res/data/windows")) {
    const std::string folder = entry.path().stem();
    readDataFile("windows/" + folder + ".xml", [&](const pugi::xml_node& windows) {
      for (const pugi::xml_node& window : windows.children()) {
        const std::string kind = window.name(), layout = window.attribute("layout").value();
        // A description is lost if its element is no window, if no window exists for its layout,
        // or if it stands in the wrong file: \"LoginUIall/LoginUIView\" belongs into
        // windows/LoginUIall.xml.
        if (kind != "window" || !windowExists(layout) || layout.substr(0, layout.find('/')) != folder)
          tellFault(window, '<' + kind + " layout=\"" + layout + "\"> describes no window in " + folder);
      }
    });
  }
}

// What the words after the command ask for. picture and play share it, and each looks only at the
// fields it needs.
struct Shot {
  std::string path, file;  // what to show or play, and where to
  int width = 1138, height = 640;
  float after = -1;     // seconds; below 0 as long as the window takes to open
  bool window = false;  // as its window shows it
};

Shot readShot(const std::vector<std::string>& words) {
  Shot shot;
  for (size_t i = 0; i < words.size(); ++i) {
    // A single \"-\" is no option and becomes the path, which playFile takes for standard input.
    // Of several paths the last one holds.
    bool option = words[i].starts_with("--");
    if (!option) {
      shot.path = layoutPath(words[i]);
      continue;
    }
    if (words[i] == "--window") {
      shot.window = true;
      continue;
    }
    if (i + 1 == words.size()) throw Problem(words[i] + " needs a value");
    // Steps on to the value, so the option itself is words[i - 1] from here on.
    const std::string& value = words[++i];
    char cross = 0;
    if (words[i - 1] == "--to") {
      shot.file = value;
    } else if (words[i - 1] == "--size") {
      // All three parts have to be read: \"1138x640\" gives 3, \"1138\" only 1. The limits keep
      // the size between 16 and 8192 each way.
      if (std::sscanf(value.c_str(), "%d%c%d", &shot.width, &cross, &shot.height) != 3 || shot.width < 16 ||
          shot.height < 16 || shot.width > 8192 || shot.height > 8192) {
        throw Problem("--size takes a width and a height as 1138x640");
      }
    } else if (words[i - 1] == "--after") {
      // A negative time is refused because below 0 means in Shot that none was given.
      if (std::sscanf(value.c_str(), "%f", &shot.after) != 1 || shot.after < 0)
        throw Problem("--after takes seconds");
    } else if (words[i - 1] == "--clock") {
      // Takes effect at once and is not kept in the Shot, so the time is set before the Tester
      // starts its client.
      ServerTime::setNow(value);
    } else {
      throw Problem("there is no option " + words[i - 1]);
    }
  }
  return shot;
}

// Catalogues are larger than any display.
void fitToDisplay(Node& root) {
  constexpr float effect = 140;  // its size, which has no box
  const Rect all = boundsOf(root);
  const Size display = Stage::get().size();
  // The 1.0 keeps small catalogues at their size. One 2000 wide on a display of 1138 gets 1138 /
  // 2140, about 0.53, if its height asks for no less.
  const float scale =
      std::min({1.0f, display.width / (all.width + effect), display.height / (all.height + effect)});
  root.setScale(scale);
  // Bounds are in the root's own units, so their middle is scaled before it is taken from the
  // centre; this puts the middle of the content there, wherever the root's origin lies.
  root.setPosition(Stage::get().centre() - Vec2{all.x + all.width / 2, all.y + all.height / 2} * scale);
}

// With --window the scene is built by makeScene, as the client would show it. Otherwise the bare
// layout is hung into an empty node, without any code of a window.
void picture(const Shot& shot) {
  if (shot.path.empty() || shot.file.empty()) throw Problem("picture needs a layout and --to FILE.png");
  Tester tester;
  tester.start("", shot.width, shot.height);
  tellLostDescriptions();
  Stage& stage = Stage::get();
  if (shot.window) {
    Game::live();  // a war, for one, has to have begun
    stage.show(makeScene(shot.path));
  } else {
    auto scene = std::make_shared<Node>();
    Node& root = *scene->add(layoutTemplate(shot.path)->create().root);
    placeOnDisplay(root);
    if (shot.path.starts_with("exports/")) fitToDisplay(root);
    stage.show(scene);
  }
  constexpr float frame = 1 / 60.0f, openingTime = 0.5f;  // seconds
  // A frame without length, so that the stage has run once before the picture even when no time is
  // to pass.
  stage.frame(0);
  // Seconds that were given come first, 0 included; without them a window gets the time to open
  // and a bare layout none.
  const float after = shot.after >= 0 ? shot.after : shot.window ? openingTime : 0;
  // These frames go to the stage alone; tester.wait would also move the Clock and run the app.
  for (float t = 0; t < after; t += frame) stage.frame(frame);
  tester.picture(shot.file);
}

// In a client just installed.
void playFile(const Shot& shot) {
  if (shot.path.empty()) {
    std::cout << scriptCommands;
    return;
  }
  std::ifstream file(shot.path);
  // Asked before anything starts, so a wrong name fails at once. For \"-\" it does not matter
  // whether the file opened, since std::cin is read instead.
  if (shot.path != "-" && !file) throw Problem("cannot read " + shot.path);
  startUp();
  Tester tester;
  tester.start("LaunchScene", shot.width, shot.height);
  tellLostDescriptions();
  play(shot.path == "-" ? std::cin : file, tester, std::cout);
}

int check(const std::vector<std::string>& patterns) {
  const std::set<std::string> paths = chosenPaths(patterns);
  Tester tester;
  tester.start("", 284, 160);  // painting takes most of the time, and nobody looks
  tellLostDescriptions();
  for (const std::string& path : paths) {
    // Caught for each screen, so that one broken layout does not keep the others from being
    // opened. The frame is inside as well, as some faults come up only when the scene runs.
    try {
      Stage::get().show(makeScene(path));
      Stage::get().frame(0);
    } catch (const std::exception& error) {
      logError(path + ": " + error.what());
    }
  }
  std::cout << "screens opened: " << paths.size() << ", mistakes: " << loggedErrors() << '\n';
  // Counts what was logged in the whole run, lost descriptions included, so there can be mistakes
  // even if each screen opened.
  return loggedErrors() ? 1 : 0;
}

int run(const std::vector<std::string>& words) {
  std::string command = words.empty() ? "" : words[0];
  // Without words there is no first one to skip, and begin() + 1 would lie past the end.
  std::vector<std::string> rest(words.begin() + (words.empty() ? 0 : 1), words.end());
  // Has to live as long as the command, since the writable path points into it. It is set before
  // any start, so settings are not written to the user's own folder.
  TemporaryFolder writable;  // windows keep settings
  setWritablePath(writable.path(""));
  // Leaves before startPackaged, because playFile brings the client up by itself with startUp.
  if (command == "play") {
    playFile(readShot(rest));
    return 0;
  }
  startPackaged();
  if (command == "list") {
    for (const std::string& path : layoutPaths()) std::cout << path << '\n';
  } else if (command == "tree") {
    tree(rest);
  } else if (command == "picture") {
    picture(readShot(rest));
  } else if (command == "check") {
    return check(rest);
  } else {
    std::cout << usage;
    // Asking for help is no mistake and gives 0; an unknown command gives 1.
    return command.empty() || command == "--help" ? 0 : 1;
  }
  return 0;
}

}  // namespace

int main(int count, char** words) {
  printNothing();
  // Catching here also makes sure that the stack is unwound and the Tester and the temporary
  // folder are destroyed; an exception that nobody catches may end the program without that.
  try {
    return run({words + 1, words + count});
  } catch (const std::exception& problem) {
    std::cerr << problem.what() << '\n';
    return 1;
  }
}
