#include "game/Deeds.h"

#include "game/Calendar.h"

namespace {

std::string counter(const char* period, const std::string& what) {
  return "did " + what + period;
}

}  // namespace

void Deeds::did(const std::string& what, int times) {
  Calendar::count(counter("", what), times, Calendar::Renews::Never);
  Calendar::count(counter(" today", what), times, Calendar::Renews::Day);
  Calendar::count(counter(" this week", what), times, Calendar::Renews::Week);
}

int Deeds::ever(const std::string& what) {
  return Calendar::done(counter("", what));
}

int Deeds::today(const std::string& what) {
  return Calendar::done(counter(" today", what));
}

int Deeds::thisWeek(const std::string& what) {
  return Calendar::done(counter(" this week", what));
}
