#pragma once

#include "game/wallet_and_xp/currency/RewardData.h"

namespace spinner {

/// The pictures of an amount. Where its threshold has none, the entry's own stands in.
struct RewardIcons {
    std::shared_ptr<Sprite> main;
    /// Of a timed booster: what it multiplies.
    std::shared_ptr<Sprite> multiplied;

    static RewardIcons Of(const RewardData& entry, double amount, bool isTimed) {
        const MultiplierThreshold& threshold = entry.GetThreshold(amount);
        const auto& chosen = isTimed ? threshold.multiplierIcon : threshold.icon;
        return {chosen ? chosen : entry.icon, isTimed ? threshold.icon : nullptr};
    }
};

}
