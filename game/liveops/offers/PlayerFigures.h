#pragma once

#include <optional>

#include "game/character/ItemList.h"
#include "game/liveops/service/ChampData.h"
#include "game/liveops/service/GearData.h"
#include "game/liveops/service/PlayerProfile.h"

namespace liveops {

/// What the live-ops network is told of the player: his balances, and how many items of which kind he has.
class PlayerFigures {
public:
    using Counts = authentication::GearData::Counts;

    static authentication::PlayerProfile MakeProfile();

    // None while the player has none.
    static std::optional<authentication::GearData> CountGear();
    static std::optional<authentication::ChampData> CountChamps();

    // The kinds only; the number stays as it was counted first.
    static void Add(authentication::GearData& data, const character::Items& gear);
    static void Add(authentication::ChampData& data, const character::Items& champs);

private:
    /// One more of this kind.
    static void UpdateDictionary(Counts& dictionary, const Text& key);
};

}
