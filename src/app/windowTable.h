#pragma once

#include "app/shared/Windows.h"

// The windows of all features that have rules of their own.
WindowMakers windowTable();
