/*
 * Collects log lines in memory and, given a path, in a file too; `current` leads `FightLog` to the
 * newest log.
 */
#include "fight/BattleLog.h"

#include <stdexcept>

namespace {

BattleLog* current = nullptr;

}  // namespace

BattleLog::BattleLog(const std::string& path) : path_(path) {
  if (!path_.empty()) {
    file_.open(path_);
    if (!file_) throw std::runtime_error(path_ + ": cannot be written");
  }
  current = this;
}

BattleLog::~BattleLog() {
  // A replacement may be constructed before the old log goes, and must then stay current.
  if (current == this) current = nullptr;
}

void BattleLog::add(std::string_view line) {
  text_.append(line).push_back('\n');
  if (path_.empty()) return;
  file_ << line << std::endl;  // flushed, so that a crash leaves the lines before it
  if (!file_) throw std::runtime_error(path_ + ": cannot be written");
}

void FightLog(std::string_view line) {
  if (current) current->add(line);
}
