#pragma once

#include <string>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"

namespace challenges {

/// What the quest screens ask of features that the app may lack.
struct QuestHooks {
    /// With what led there, and the milestone concerned or -1.
    static inline Global<Event<const std::string&, int>> OnBattlePassBuyPopupWanted;
};

}
