#pragma once

// What the player does with the items in the bag.
namespace Bag {

enum class Use { None, Stamina, Experience, Choice, Fragment };
Use useOf(int item);
bool usable(int item);  // by now; fragments have to be complete

int priceOf(int item);  // of selling one, in gold; 0 for what cannot be sold
void sell(int item, int amount);
void restoreStamina(int item, int amount);
void teach(int item, int amount, int servant);
void choose(int box, int place);  // the one thing of a box that the player may take, counted from 1

}  // namespace Bag
