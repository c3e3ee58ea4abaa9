#pragma once

#include "engine/Layout.h"

// The small button that does away with all downloads and begins anew; its pressed face shows while it is
// held.
void wireCleanButton(const Layout& map);
