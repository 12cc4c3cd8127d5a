#pragma once

#include <optional>

#include "game/liveops/service/ChampData.h"
#include "game/liveops/service/GearData.h"
#include "game/liveops/service/PlayerProfile.h"

namespace liveops {

/// What the game tells the live-ops network of its player, so that offers suit him.
struct KinoaPlayerState {
    std::optional<authentication::PlayerProfile> PlayerProfile;
    std::optional<authentication::GearData> GearData;
    std::optional<authentication::ChampData> ChampData;
    std::optional<OrderedMap<std::string, int32_t>> AbTestVariants;
};
RECORD((KinoaPlayerState, OmitAbsent), (PlayerProfile, "player_profile"), (GearData, "gear_data"),
       (ChampData, "champ_data"), (AbTestVariants, "ab_test_variants"))

}
