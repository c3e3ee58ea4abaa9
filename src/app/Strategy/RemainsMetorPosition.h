#pragma once

#include "engine/Geometry.h"

// Where meteors fly over the ruins map, in the inner coordinates of its scroll area.
inline constexpr Vec2 RemainsMetorPosition[] = {
    {180, 560}, {330, 300},  {460, 520},  {560, 160},  {690, 580},  {760, 250},  {880, 540},
    {960, 120}, {1060, 570}, {1180, 290}, {1290, 520}, {1400, 140}, {1540, 480},
};
