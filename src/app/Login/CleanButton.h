#pragma once

#include "engine/Layout.h"

// The small button that does away with all downloads and begins anew.
void wireCleanButton(const Layout& map);
