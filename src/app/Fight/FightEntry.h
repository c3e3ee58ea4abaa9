#pragma once

// Lets the player choose one of the battles. The way into them until there are stages.
void openFightEntry();
