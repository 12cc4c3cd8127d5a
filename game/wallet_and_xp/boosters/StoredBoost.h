#pragma once

#include "game/common/remoteconfig/StorageKey.h"
#include "game/gameContent/data/RewardsList.h"

namespace wallet_and_xp {

/// What the device keeps about one kind of boost. Times are seconds of the server's clock.
struct StoredBoost {
    const char *remainingKey, *lengthKey, *claimTimeKey;
    StoredNumber activeKey;
    /// Set while the boost includes the free daily window.
    const char* dailyKey;

    /// Anything but `XPMultiplier` stands for the boost of coins.
    static const StoredBoost& Of(gameContent::RewardType type);
    /// For rewards that the server has granted: notes which boost runs longer now.
    static void Take(const gameContent::Costs& rewards);

    int64_t End() const;
    /// Notes what is left, and forgets a boost that is over. True while it runs.
    bool Check() const;
    /// By so many seconds from its end, or from now.
    void Extend(int64_t seconds) const;
    void Forget() const;
};

}
