#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"
#include "engine/nodes/Button.h"

// The settings of the device. Each row has a button that switches one of them on or off.
class SettingLayer : public ScreenLayer {
 public:
  SettingLayer();

 protected:
  explicit SettingLayer(const char* layout) : ScreenLayer(layout) {}
  void wireSwitch(const char* node, const std::string& setting, void (*show)(Button& button, bool on));

 private:
  void addWays();
};
