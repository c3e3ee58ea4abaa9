/*
 * Passes text to SDL, or reports success untried while SDL's video is off.
 */
#include "engine/Clipboard.h"

#include <SDL.h>

bool copyToClipboard(const std::string& text) {
  return !SDL_WasInit(SDL_INIT_VIDEO) || SDL_SetClipboardText(text.c_str()) == 0;
}
