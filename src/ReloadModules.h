#pragma once

// Sets the build flags and what all other modules need.
void preloadModules();
// Those loaded by now stay when the others are unloaded.
void keepLoadedModules();
// Unloads every other module and reads the build flags again, so that files which an update has placed come
// into force.
void ReloadModules();
