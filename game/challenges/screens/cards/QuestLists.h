#pragma once

#include <vector>

#include "game/challenges/QuestTabs.h"
#include "game/challenges/screens/cards/Quest.h"

namespace challenges {

/// What a tab lists now, each with the player's record of it.
std::vector<Quest> QuestsOf(QuestTab tab);

}
