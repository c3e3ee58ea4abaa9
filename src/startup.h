#pragma once

struct Options;

// Finds files and modules from here on, downloaded ones before packaged ones, and sets the build flags.
// Throws when something that the client cannot do without is missing.
void startUp();

// Only what the packaged files need: for tools that show them as they are.
void startPackaged();

// Shows the first scene and runs until the client is closed. False when an error ended it, which is printed.
bool runApplication(const Options& options);
