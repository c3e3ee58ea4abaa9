#include "app/Fight/FightEntry.h"

#include "app/Windows.h"

void openFightEntry() {
  openWindow("FightUIall/FightUIView");
}
