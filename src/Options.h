#pragma once

#include <string>

// What the command line asks for.
struct Options {
  int width = 1138;  // of the window, in pixels
  int height = 640;
  std::string scene = "LaunchScene";  // first scene, or the path of a layout to show
  std::string writable;               // folder for settings and downloads; empty for the user's own
  std::string clock;                  // the time to start at, as "2026-01-31 20:15"; empty for now
  int frames = 0;                     // end after so many frames in a hidden window; 0 runs until closed
};

// Throws std::invalid_argument with one line that says what is wrong.
Options parseOptions(int count, char** words);
