#pragma once

#include "game/battle/flow/UserPvpSessionSummary.h"
#include "game/rewards/LootBoxRewardData.h"
#include "game/story/data/Stage.h"

namespace story {

/// How the rewards of a won stage are shown: gear and loot box in their popups, currencies on the result.
class StageRewards {
public:
    static rewards::Rewards ToCollect(const Stage& stage);
    static void AddCurrencies(const Stage& stage, battle::UserPvpSessionSummary& summary);
};

}
