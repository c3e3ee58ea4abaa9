#pragma once

#include "app/ScreenLayer.h"

// Edits the guild's announcement.
class GuildNoticeLayer : public ScreenLayer {
 public:
  GuildNoticeLayer();
};
