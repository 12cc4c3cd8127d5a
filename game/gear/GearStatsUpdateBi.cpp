/*
 * Builds and sends one analytics event that describes a gear item. New and upgraded gear share the
 * same fields and differ only in two text values. The ability flags come from looking up the
 * item's ability ids in the definitions of GearModelInfo, so these must be loaded before the flags
 * mean anything. The selected champ is set up in the ability manager before the stats text is
 * made.
 */
#include "game/gear/GearStatsUpdateBi.h"

#include "game/api/AppModule.h"
#include "game/bi/BiConstants.h"
#include "game/bi/StrellBiConstants.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharacterModelUtility.h"
#include "game/character/EnumExtensions.h"
#include "game/character/ItemFees.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/configuration/Config.h"
#include "game/gear/GearAbilityManager.h"
#include "game/gear/GearModelInfo.h"

namespace gear {

using namespace character;

namespace {

// The item itself holds only ability ids, so the test runs on the definitions. One match is
// enough; an item without abilities gives false.
bool AnyAbility(const CharacterModelInfoData& gear, bool (GearAbilitiesData::*test)(const std::string&) const) {
    const GearAbilitiesData& definitions = GearModelInfo::Instance()->GearAbilityData;
    return std::ranges::any_of(
        gear.GearAbilities, [&](const GearAbility& ability) { return (definitions.*test)(ability.Gear_Ability_Id); });
}

}

void GearStatsUpdateBi::SendGearStatsBi(const Record& gear, bool isNewGear) {
    // The percentages count with the bonuses that the selected champ gives.
    if (const Ref<GearAbilityManager>& engine = *GearAbilityManager::Instance)
        engine->InitializeGearAbilities(*CharacterDataHandler::SelectedCharacter, true, false, false, false);
    auto metadata = gear.CharacterConfig();
    // These lists replace what an earlier send left in the event. Str1 and Str2 tell the two
    // occasions apart: default and credit for a new item, updated and level-up otherwise. Without
    // metadata, Str13 and Str23 carry Text::None rather than a number.
    strParams = {{Str0, StrellBiConstants::BI_UPDATE},
                 {Str1, isNewGear ? ToLower(Constant::DEFAULT) : STATS_UPDATED},
                 {Str2, isNewGear ? GEAR_CREDIT : GEAR_LEVEL_UP},
                 {Str3, gear.GetNftId()},
                 {Str4, ToLower(gear.gearSubType) + BiConstants::GEAR_SUFFIX},
                 {Str5, std::to_string(gear.seasonId)},
                 {Str6, gear.nftSetId},
                 {Str7, IsActiveAbility(gear) ? ACTIVATABLE_GEAR : PASSIVE_GEAR},
                 {Str9, gear.GetNftPlayStyle()},
                 {Str10, EnumExtensions::GetGearStatsConfig(gear)},
                 {Str11, ItemFees::AsText((*ItemFees::Current)->GetGearScrapRewardsLists(gear))},
                 {Str13, metadata ? Text(std::to_string(metadata->id)) : Text::None()},
                 {Str20, api::AppModule::GetAppId()},
                 {Str23, metadata ? Text(std::to_string(metadata->nftIndex)) : Text::None()}};
    intParams = {{Int2, HasCurseAbility(gear)},
                 {Int7, Config::IsProductionEnv()},
                 {Int16, CharacterModelUtility::GetRarityAsInt(gear)}};
    floatParams = {{Float12, static_cast<float>(gear.GetMaximumGrade())}};
    // Comes after all three lists are filled, as it takes no arguments and relies on the event's
    // own fields.
    Send();
}

bool GearStatsUpdateBi::IsActiveAbility(const Record& gear) {
    return AnyAbility(gear, &GearAbilitiesData::IsActiveAbility);
}

bool GearStatsUpdateBi::HasCurseAbility(const Record& gear) { return AnyAbility(gear, &GearAbilitiesData::IsCurse); }

}
