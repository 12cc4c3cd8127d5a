#pragma once

#include "game/common/remoteconfig/StorageKey.h"
#include "game/core/data/RewardsList.h"
#include "game/wallet_and_xp/data/Boost.h"

namespace wallet_and_xp {

/// What the device keeps about one kind of boost. Times are seconds of the server's clock.
struct StoredBoost {
    const char *remainingKey, *lengthKey, *claimTimeKey;
    StoredNumber activeKey;
    /// Set while the boost includes the free daily window.
    const char* dailyKey;
    StoredNumber multiplierKey;

    /// Anything but `XPMultiplier` stands for the boost of coins.
    static const StoredBoost& Of(gameContent::RewardType type);
    /// What the server says of all kinds. One that it doesn't name has gone.
    static void Take(const Boosts& told);

    int64_t End() const;
    /// Its multiplier is 0 when only the end is known.
    Boost Known() const;
    /// Notes what is left, and forgets a boost that is over. True while it runs.
    bool Check() const;
    /// At once, for one that was bought here, or that is free for everybody.
    void Extend(int32_t multiplier, int64_t seconds) const;
    void Forget() const;

private:
    void Keep(const Boost& boost) const;
};

}
