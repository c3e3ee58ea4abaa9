#pragma once

#include <fstream>
#include <string>
#include <string_view>

class BattleLog {
 public:
  // Without a path the log stays in memory.
  explicit BattleLog(const std::string& path);
  ~BattleLog();
  BattleLog(const BattleLog&) = delete;
  BattleLog& operator=(const BattleLog&) = delete;

  void add(std::string_view line);
  const std::string& text() const { return text_; }

 private:
  std::string path_;
  std::ofstream file_;
  std::string text_;
};

// Adds a line to the log that was switched on last; while none is on, the line is dropped.
void FightLog(std::string_view line);
