/*
 * Loads the build flags and the design size from config.xml and fits that size to a display. The
 * flags live among the globals, and the references declared here read their current values.
 * loadConfig reads all flags before it sets them and keeps the design record; fitDesign later lays
 * the answer of the record's callback over a copy of it. FULL_SCREEN can change with each fitting,
 * so its loaded value is kept aside.
 */
#include "config.h"

#include <charconv>
#include <cmath>
#include <utility>
#include <vector>

#include "engine/DataFile.h"
#include "engine/Globals.h"
#include "engine/Log.h"
#include "engine/Modules.h"

const double& DEBUG = declareGlobal<double>("DEBUG");
const double& FIGHT_LOG = declareGlobal<double>("FIGHT_LOG");
const double& REMOTE_LOG = declareGlobal<double>("REMOTE_LOG");
const bool& PRINT_PROTO = declareGlobal<bool>("PRINT_PROTO");
const bool& use_guide = declareGlobal<bool>("use_guide");
const bool& CURRENT_INTERFACE = declareGlobal<bool>("CURRENT_INTERFACE");
const bool& SHOW_FRAME_RATE = declareGlobal<bool>("SHOW_FRAME_RATE");
const double& TEXTURE_MEMORY = declareGlobal<double>("TEXTURE_MEMORY");
const bool& FORBID_NEW_GLOBALS = declareGlobal<bool>("FORBID_NEW_GLOBALS");
const bool& FULL_SCREEN = declareGlobal<bool>("FULL_SCREEN");
const double& DESIGN_WIDTH = declareGlobal<double>("DESIGN_WIDTH");
const double& DESIGN_HEIGHT = declareGlobal<double>("DESIGN_HEIGHT");
const double& KQ_SHOW_BINDING = declareGlobal<double>("KQ_SHOW_BINDING");
const double& KQ_SHOW_INVITE_FACEBOOK = declareGlobal<double>("KQ_SHOW_INVITE_FACEBOOK");
const double& IS_MONEY_NOT_RMB = declareGlobal<double>("IS_MONEY_NOT_RMB");
const double& KQ_SHOW_HEALTHGAME = declareGlobal<double>("KQ_SHOW_HEALTHGAME");
const double& KQ_SHOW_USE_CENTER = declareGlobal<double>("KQ_SHOW_USE_CENTER");
const double& IS_alphabetic = declareGlobal<double>("IS_alphabetic");
const double& KQ_SHOW_SPLASH = declareGlobal<double>("KQ_SHOW_SPLASH");

namespace {

using Flags = std::vector<std::pair<std::string, GlobalValue>>;

DesignRecord design;
bool fullScreenBuild = false;  // FULL_SCREEN as loaded

// Accepts only a whole, finite number: "12px" fails because text is left over, "inf" is parsed but
// refused, and a missing attribute counts as empty text and fails.
double number(pugi::xml_node element, const char* attribute) {
  const std::string_view text = element.attribute(attribute).value();
  double number = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error == std::errc() && end == text.data() + text.size() && std::isfinite(number)) return number;
  throw DataError(element, std::string(attribute) + " \"" + std::string(text) + "\" is not a number");
}

GlobalValue flagValue(pugi::xml_node flag) {
  const std::string_view text = flag.attribute("value").value();
  if (text == "yes" || text == "no") return text == "yes";
  return number(flag, "value");
}

Flags readFlags(pugi::xml_node root) {
  Flags flags;
  for (pugi::xml_node flag : root.children("flag")) {
    const std::string name = flag.attribute("name").value();
    GlobalValue value = flagValue(flag);
    const GlobalValue* known = findGlobal(name);
    // The references are typed, so a flag can't change its kind: "yes" for DEBUG, declared as a
    // number, is refused.
    if (known && known->index() != value.index()) {
      throw DataError(flag, name + " takes another kind of value");
    }
    flags.emplace_back(name, std::move(value));
  }
  return flags;
}

// Narrow displays show the whole design size with empty bands; wider ones use their full width.
std::optional<DesignRecord::Changes> fitFrame(double frameWidth, double frameHeight) {
  // Say the design is 960 by 640 (1.5): a frame of 1024 by 768 (1.33) goes in here, one of 1280 by
  // 720 (1.78) doesn't.
  if (frameWidth / frameHeight <= DESIGN_WIDTH / DESIGN_HEIGHT) {
    setGlobal("FULL_SCREEN", false);
    return DesignRecord::Changes{"SHOW_ALL", std::nullopt};
  }
  if (!FULL_SCREEN) return DesignRecord::Changes{"SHOW_ALL", DESIGN_HEIGHT};
  return std::nullopt;
}

DesignRecord readDesign(pugi::xml_node root) {
  pugi::xml_node element = root.child("design");
  DesignRecord record = {number(element, "width"), number(element, "height"),
                         element.attribute("autoscale").value(), fitFrame};
  if (record.width < 1 || record.height < 1) throw DataError(element, "the design size is empty");
  if (record.autoscale != "FIXED_HEIGHT" && record.autoscale != "SHOW_ALL") {
    throw DataError(element, "autoscale is neither FIXED_HEIGHT nor SHOW_ALL");
  }
  return record;
}

}  // namespace

DesignRecord fitDesign(double frameWidth, double frameHeight) {
  setGlobal("FULL_SCREEN", fullScreenBuild);  // the window may have been narrower before
  DesignRecord fitted = design;
  // The callback is set by loadConfig, which must have run: calling an empty one throws. Without
  // changes the loaded design stands; a change without a height keeps the loaded height, and the
  // width isn't altered.
  if (auto changes = design.callback(frameWidth, frameHeight)) {
    fitted.autoscale = changes->autoscale;
    fitted.height = changes->height.value_or(design.height);
  }
  return fitted;
}

void loadConfig() {
  loadModule("config", [](const std::string&) {
    Flags flags;
    readDataFile("config.xml", [&](pugi::xml_node root) {
      flags = readFlags(root);
      design = readDesign(root);
    });
    for (auto& [name, value] : flags) setGlobal(name, std::move(value));
    // Set after the flags, so the design element wins over flags of the same names; fitFrame
    // compares with these.
    setGlobal("DESIGN_WIDTH", design.width);
    setGlobal("DESIGN_HEIGHT", design.height);
    // Taken once the flags are set and before fitFrame can turn FULL_SCREEN off.
    fullScreenBuild = FULL_SCREEN;
    printInRelease(DEBUG > 0);
    return std::any();
  });
}
