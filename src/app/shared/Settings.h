#pragma once

#include <string>

// What the device remembers from one start to the next, in "settings.xml" of the writable folder. Nothing
// secret belongs here: the file is plain text.
namespace Settings {

std::string text(const std::string& name);  // empty when it was never set
bool isOn(const std::string& name);         // of those with the values "on" and "off"; on by default
void set(const std::string& name, const std::string& value);

// Lets the sound follow the settings "music" and "effects"; a change of them does so by itself.
void applySound();

}  // namespace Settings
