#pragma once

// Shows the player what the game has told since the last frame.
void showNotices();
