#pragma once

#include <map>
#include <string>

#include "art/Picture.h"

// The tables of art/pictures/, one a feature: what pictures show that their names cannot tell.
//
//   UI/LoginUI/                                             a folder; the lines below it lie in it
//   login_button_login_normal 200x80 button gold "登录"      picture, size, motif, its options, words
//   HeroUI_word_class_{01..07} word $                       a family; "$" is the member's part in braces
//
// Any picture may have these options; places are X,Y,WIDTH,HEIGHT in percent of the picture:
//   part=0,30,100,70    where the motif lies, the rest stays empty
//   holds=slot,6,14,54,8  another motif that lies over it, and where
//   words=10,60,30,20   words of a motif that has none of its own stand there
//   bears=coin,20,90,8  a small icon: its shape, the place of its middle, its width; in percent; or a
//                       person's number, and the place and width of the head
//   fade=0.1            the outer tenth of every side fades out
// In words "|" begins a new line.
//
// Without an extension a picture is a PNG. The size is needed only where no layout states one.
std::map<std::string, Recipe> readTables();

// Splits a table's line at blanks; a text in double quotes is one word and keeps its opening quote.
std::vector<std::string> splitTableLine(const std::string& line);
// Reads "[WIDTHxHEIGHT] motif options... "words"", whose parts may stand in any order but for the motif
// before options.
Recipe recipeOf(const std::vector<std::string>& words);
