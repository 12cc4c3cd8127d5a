#pragma once

#include "game/Namespaces.h"
#include "game/bi/BiEvent.h"

namespace character {
struct CharacterModelInfoData;
}

namespace gear {

/// Reports the state of an owned gear item: when it came as a reward, once the player's collection has it, and after
/// each upgrade.
class GearStatsUpdateBi : public BiEvent {
public:
    using Record = character::CharacterModelInfoData;

    static constexpr const char* GEAR_STATS_UPDATE = "gear_stats_update";
    static constexpr const char* STATS_UPDATED = "stats_updated";
    static constexpr const char* GEAR_CREDIT = "gear_credit";
    static constexpr const char* GEAR_LEVEL_UP = "gear_level_up";
    static constexpr const char* PASSIVE_GEAR = "passive";
    static constexpr const char* ACTIVATABLE_GEAR = "activatable";

    GearStatsUpdateBi() : BiEvent(GEAR_STATS_UPDATE) {}

    void SendGearStatsBi(const Record& gear, bool isNewGear);

    static bool IsActiveAbility(const Record& gear);
    static bool HasCurseAbility(const Record& gear);
};

}
