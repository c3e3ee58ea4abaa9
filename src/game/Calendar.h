#pragma once

#include <string>

// What counts anew after a while: free summons, tries, offers with a limit.
namespace Calendar {

// A day begins at midnight, a morning at 5:00, a week on Monday.
enum class Renews { Never, Day, Morning, Week, Month };
Renews renewsAs(const std::string& word);  // "day", "morning", "week" or "month", as tables write it

// Counts the days, weeks and so on; another number is another day.
int number(Renews period);

// How often something was done since it last renewed.
int done(const std::string& what);
// In the running day, week and so on or in the one before, by its number.
int doneIn(const std::string& what, int period);
void count(const std::string& what, int times = 1, Renews renews = Renews::Day);
void forget(const std::string& what);

}  // namespace Calendar
