#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/shared/UILayer.h"
#include "game/Record.h"

// Plays a conversation of "story/<name>.xml" line by line: a tap goes on, "skip" and the back key end it.
class StoryLayer : public UILayer {
 public:
  explicit StoryLayer(const std::string& name = "arrival", std::function<void()> done = {});

  void place() override;
  void back() override;

 private:
  void next();

  std::vector<Record> lines_;  // who (a master or servant, or the player's own without), side, text
  size_t next_ = 0;
  Node* skip_;
  std::function<void()> done_;
};

void playStory(const std::string& name, std::function<void()> done = {});
