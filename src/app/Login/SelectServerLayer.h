#pragma once

#include <functional>
#include <vector>

#include "app/shared/ScreenLayer.h"
#include "game/Record.h"

// The choice among the game servers, which stand in areas of ten; the recommended ones come first.
class SelectServerLayer : public ScreenLayer {
 public:
  explicit SelectServerLayer(std::function<void(const Record& server)> chosen = {});

 private:
  struct Area {
    std::string name;  // empty for the recommended ones
    std::vector<Record> servers;
    Node* row = nullptr;
  };

  void showLastLogin();
  void showArea(const Area& shown);
  void choose(const Record& server);

  std::function<void(const Record& server)> chosen_;
  std::vector<Area> areas_;
};
