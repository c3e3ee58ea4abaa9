#pragma once

#include "art/Picture.h"

// What a picture that no table describes most likely shows, judged by its name, size and use.
Recipe guess(const std::string& path, const Need& need);
