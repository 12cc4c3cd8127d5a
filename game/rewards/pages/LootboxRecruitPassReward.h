#pragma once

#include "game/rewards/pages/MarqueeRewardBase.h"

namespace rewards {

/// The card of a recruit pass. Its template shows all there is to it.
class LootboxRecruitPassReward : public MarqueeRewardBase {};

}
