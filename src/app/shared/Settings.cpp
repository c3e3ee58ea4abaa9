/*
 * Stores named texts as attributes of one element and reads the file afresh for each question, so
 * there is no copy in memory to go stale.
 */
#include "app/shared/Settings.h"

#include <pugixml.hpp>

#include "engine/DataFile.h"
#include "engine/FileUtils.h"
#include "engine/Sound.h"

namespace {

std::string file() {
  return writablePath() + "settings.xml";
}

}  // namespace

std::string Settings::text(const std::string& name) {
  pugi::xml_document document;
  // Without a file the document stays empty, and pugixml's empty handles yield an empty text.
  document.load_file(file().c_str());
  return document.child("settings").attribute(name.c_str()).value();
}

bool Settings::isOn(const std::string& name) {
  // Anything but "off" counts as on, also a setting never made.
  return text(name) != "off";
}

void Settings::set(const std::string& name, const std::string& value) {
  pugi::xml_document document;
  // Loaded first to keep the other settings.
  document.load_file(file().c_str());
  pugi::xml_node settings = document.child("settings");
  if (!settings) settings = document.append_child("settings");
  pugi::xml_attribute attribute = settings.attribute(name.c_str());
  if (!attribute) attribute = settings.append_attribute(name.c_str());
  attribute.set_value(value.c_str());
  writeDataFile(file(), document);
  applySound();
}

void Settings::applySound() {
  Sound::get().setOn(Sound::Music, isOn("music"));
  Sound::get().setOn(Sound::Effect, isOn("effects"));
}
