#pragma once

#include "apps/phone/Options.h"

/// A new player's first day with the app, told as text. Throws when the app doesn't do what he waits for.
void TellStory(const Options& options);
