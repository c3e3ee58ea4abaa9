#pragma once

#include "app/Role/SettingLayer.h"

// The short list of settings that the profile opens.
class SystemSettingLayer : public SettingLayer {
 public:
  SystemSettingLayer();
};
