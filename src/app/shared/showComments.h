#pragma once

// What is said to everybody crosses the screen, while the player has asked for that.
void showComments();

constexpr const char *commentsSetting = "comments", *transparencySetting = "comments-transparency";
int commentsTransparency();  // in percent
