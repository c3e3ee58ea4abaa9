#pragma once

// Values of the player that come back by themselves, such as stamina, up to their most.
namespace Stocks {

void recover();                       // what the time that has passed brings
int secondsToNext(const char* name);  // 0 when the stock is full

}  // namespace Stocks
