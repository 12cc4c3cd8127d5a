/*
 * Works out what the experience bar and the row of tier bars show, from plain numbers and without
 * touching the screen.
 */
#include "game/inventory/champ/levelup/TierProgress.h"

#include <algorithm>

#include "game/character/CharacterModelInfoData.h"

namespace character {

TierXp TierXp::Of(const CharacterModelInfoData& champ) {
    int64_t start = champ.currentLevelXp;
    // With a tier that starts at 100, a previous 90 gives 0, not -10: he wasn't in this tier yet.
    return {.previous = champ.previousXp ? std::max<int64_t>(0, champ.previousXp - start) : 0,
            .current = champ.xp - start,
            .required = champ.nextLevelXp - start};
}

std::vector<TierSegment> TierSegments(int count, const TierState& state) {
    if (state.isFullyMaxed) return std::vector<TierSegment>(count, {.value = 1});
    int current = state.tier - 1;
    // Tier 3 half filled: bars 0 to 2 each take a third of a second, starting at 0, 1/3 and 2/3.
    // In tier 1 with nothing filled, filling is 0 and must not be divided by.
    int filling = state.filled > 0 ? state.tier : current;
    double seconds = filling > 0 ? 1.0 / filling : 0;

    std::vector<TierSegment> segments(count);
    for (int i = 0; i < count; ++i) {
        TierSegment& segment = segments[i];
        segment.isShown = i < state.highest;
        segment.isLast = i == state.highest - 1;
        if (i <= current) {
            segment.value = i < current ? 1 : state.filled;
            segment.seconds = seconds;
            segment.delay = seconds * i;
        }
        if (i == current)
            segment.rewards = TierSegment::Rewards::OfThisTier;
        else if (i > current && i == state.laterTierWithRewards - 1)
            segment.rewards = TierSegment::Rewards::OfLaterTier;
    }
    return segments;
}

}
