#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "app/Fight/battle.h"
#include "game/Rewards.h"

// What the special modes share.

// The window of a layout of the special modes with those values filled in. Where it has a place for a master,
// the line-up's stands there.
std::shared_ptr<UILayer> modeWindow(
    const std::string& layout, std::initializer_list<std::pair<std::string_view, std::string>> values = {});

// Shows up to three rewards in the icons that such a layout has for them.
void fillRewards(Node& root, const std::vector<Reward>& rewards);

// Takes the taps on that part of a node, for effects that have no box of their own.
void onTapWithin(Node& node, Rect area, std::function<void()> action);

// A text of the special modes.
std::string modeText(std::string_view name, std::initializer_list<std::string> values = {});
