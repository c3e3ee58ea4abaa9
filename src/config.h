#pragma once

#include <functional>
#include <optional>
#include <string>

// The build flags in force, as `config.xml` sets and explains them. All are globals; here they cost no more
// than a variable to read.
extern const double& DEBUG;
extern const double& FIGHT_LOG;
extern const double& REMOTE_LOG;
extern const bool& PRINT_PROTO;
extern const bool& use_guide;
extern const bool& CURRENT_INTERFACE;
extern const bool& SHOW_FRAME_RATE;
extern const double& TEXTURE_MEMORY;
extern const bool& FORBID_NEW_GLOBALS;
extern const bool& FULL_SCREEN;
extern const double& DESIGN_WIDTH;
extern const double& DESIGN_HEIGHT;
extern const double& KQ_SHOW_BINDING;
extern const double& KQ_SHOW_INVITE_FACEBOOK;
extern const double& IS_MONEY_NOT_RMB;
extern const double& KQ_SHOW_HEALTHGAME;
extern const double& KQ_SHOW_USE_CENTER;
extern const double& IS_alphabetic;
extern const double& KQ_SHOW_SPLASH;

// How the screens' design size is fitted to the display.
struct DesignRecord {
  // Fields that replace the record's own.
  struct Changes {
    std::string autoscale;
    std::optional<double> height;
  };

  double width = 0;
  double height = 0;
  std::string autoscale;  // "FIXED_HEIGHT" or "SHOW_ALL"
  std::function<std::optional<Changes>(double frameWidth, double frameHeight)> callback;
};

// The record with what its callback answers for this display laid over it.
DesignRecord fitDesign(double frameWidth, double frameHeight);

// Loads the module "config": sets all of the above.
void loadConfig();
