#pragma once

#include <string>
#include <string_view>

// One line on the console.
void print(std::string_view line);

// Whether `print` works in release builds.
void printInRelease(bool on);
// For programs whose output is a result of its own.
void printNothing();

// One line about a fault: printed in every build.
void logError(std::string_view line);
void logErrorOnce(const std::string& line);  // and never again
size_t loggedErrors();                       // lines so far
