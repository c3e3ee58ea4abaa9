#pragma once

#include <string>
#include <vector>

#include "art/Shapes.h"

// How somebody looks; art/people.txt describes them by their numbers.
struct Person {
  int servantClass = 0;
  bool winged = false;
  std::string build, eyes, mouth, hair, hat;
  Colours colours;
};

Person personOf(int number);
std::vector<int> describedPeople();
// Names the weapon's shape: "arm-sword".
std::string weaponOf(const Person& person);

// What moves on its own, from back to front.
enum class Limb { Cape, BackHair, Legs, FreeArm, Arm, Torso, Head, Weapon, Spell };
constexpr int limbs = 9;

// `head` is where the face's square lies; the body follows below it.
void drawLimb(Canvas& canvas, const Person& person, Limb limb, Box head);
void drawSleepingHead(Canvas& canvas, const Person& person, Box head);
// All limbs; `armed` adds what the hands hold.
void drawPerson(Canvas& canvas, const Person& person, Box head, bool armed);
