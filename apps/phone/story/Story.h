#pragma once

#include "apps/phone/Options.h"

// Told as text. They throw when the app doesn't do what a player waits for.

/// A new player's first day with the app, and what comes later.
void TellStory(const Options& options);
/// Two new players who meet in a match, then on the market, and at last in a tournament.
void TellOnlineStory(const Options& options);
