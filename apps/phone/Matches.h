#pragma once

#include "game/common/gameInteraction/MatchInfo.h"

/// A match against one of the bots of this level. Called on the phone, when its data is there.
gameInteraction::MatchInfo AgainstBot(int level);
