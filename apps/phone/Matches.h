#pragma once

#include "game/common/gameInteraction/MatchInfo.h"

// The matches that a phone is handed. Called on that phone, when its data is there.

/// Against one of the bots of this level.
gameInteraction::MatchInfo AgainstBot(int level);
/// On the match server at this port of the same machine.
gameInteraction::MatchInfo AgainstPerson(uint16_t port, const char* name, const char* opponent);
