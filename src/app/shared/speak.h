#pragma once

// Lets a master or servant say their words, under the motif that is their own.
void speak(int person);
