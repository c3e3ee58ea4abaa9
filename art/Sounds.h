#pragma once

#include <map>
#include <vector>

#include "art/Package.h"
#include "art/Score.h"
#include "art/Voice.h"

using Voices = std::map<std::string, Voice>;

// Plays a score from its first sample to the last that can be heard; one that repeats ends where it begins.
Samples perform(const Score& score, const Voices& voices);

// Every sound that art/sounds/ describes.
std::vector<Task> soundTasks();
