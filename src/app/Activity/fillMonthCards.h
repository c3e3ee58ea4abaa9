#pragma once

#include "engine/Layout.h"

// The two month cards: once bought, each gives diamonds every day. Does nothing on any other page. The page's
// window keeps the layout.
void fillMonthCards(const Layout& page);

bool hasBothMonthCards();
