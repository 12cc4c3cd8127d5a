#pragma once

#include <cstdint>
#include <vector>

#include "game/Namespaces.h"

namespace character {

struct CharacterModelInfoData;

/// A champ's experience, counted from the start of his tier.
struct TierXp {
    /// Before his last match, and now.
    int64_t previous = 0, current = 0;
    /// 0: there is nothing to fill.
    int64_t required = 0;

    static TierXp Of(const CharacterModelInfoData& champ);

    bool IsFull() const { return required != 0 && current / required > 0; }
    /// It was full before the match too.
    bool IsStartingFull() const { return previous == current && IsFull(); }
    float PreviousPart() const { return Part(previous); }
    float CurrentPart() const { return Part(current); }

private:
    float Part(int64_t xp) const { return required ? float(xp) / float(required) : 0; }
};

/// What one of the bars shows that stand for the tiers of a grade.
struct TierSegment {
    enum class Rewards { None, OfThisTier, OfLaterTier };

    bool isShown = true, isLast = false;
    float value = 0;
    double seconds = 0, delay = 0;
    Rewards rewards = Rewards::None;
};

struct TierState {
    /// From 1.
    int tier = 1, highest = 1;
    /// Of the tier, up to 1.
    float filled = 0;
    bool isFullyMaxed = false;
    /// The next tier that has rewards, when this one has none; 0 for none.
    int laterTierWithRewards = 0;
};

/// The bars fill one after another, within a second.
std::vector<TierSegment> TierSegments(int count, const TierState& state);

}
