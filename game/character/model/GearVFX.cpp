/*
 * Finds effects by searching the list from the front, so the first of several matches wins. The
 * results point into the list and are valid only while it stays unchanged.
 */
#include "game/character/model/GearVFX.h"

namespace character {

namespace {

template <class Test>
const GearVFXInstance* FindFirst(const std::vector<GearVFXInstance>& effects, Test test) {
    auto found = std::ranges::find_if(effects, test);
    return found != effects.end() ? &*found : nullptr;
}

}

const GearVFXInstance* GearVFX::GetVFX(std::string_view id) const {
    auto effect = FindFirst(GearVFXAssets, [&](auto& other) { return other.effectID == id; });
    return effect ? effect : FindFirst(GearVFXAssets, [&](auto& other) { return other.gearID == id; });
}

const GearVFXInstance* GearVFX::GetVFX(std::string_view gearId, VFXCategory category) const {
    auto effect =
        FindFirst(GearVFXAssets, [&](auto& other) { return other.category == category && other.gearID == gearId; });
    // Racket hits alone have a fallback; an unknown gear id with Footstep gives null.
    if (effect || category != VFXCategory::RacketHit) return effect;
    return FindFirst(GearVFXAssets, [](auto& other) { return other.gearID == "DEFAULT_HIT"; });
}

}
