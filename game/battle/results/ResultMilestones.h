#pragma once

#include "game/Namespaces.h"

namespace battle {

/// What a finished match means to advertisers and to nudges.
struct ResultMilestones {
    /// Only a player's first one.
    static void CompleteFueMatches();
    /// Asks the server how many he has played.
    static void CountMatches();
};

}
