#pragma once

#include <deque>

#include "game/rewards/LootBoxRewardData.h"

namespace rewards {

struct LootBoxPage {
    enum class Kind { Collectibles, VirtualCurrency, HardCurrency, Gear, Champ, RecruitPass };

    Kind kind{};
    Rewards entries;
};

/// The pages that show a box's contents, in their order: collectibles by the dozen, the app's currencies, money, then
/// each gear item and champ from the most common on, and each pass. What has no page is left out.
std::deque<LootBoxPage> LootBoxPages(const Rewards& contents);

}
