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
    /// With the trigger, the invitation's words and the seconds for which it holds.
    static inline Global<Event<const std::string&, const std::string&, int64_t>> OnInvitationWanted;
};

}
