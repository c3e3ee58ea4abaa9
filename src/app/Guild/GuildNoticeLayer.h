#pragma once

#include "app/shared/ScreenLayer.h"

// Edits the guild's announcement.
class GuildNoticeLayer : public ScreenLayer {
 public:
  GuildNoticeLayer();
};
