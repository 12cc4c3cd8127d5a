/*
 * Keeps the downloaded templates, split into gear and champs, and answers lookups by name or by
 * keys. A good answer replaces both lists and then tells the listeners; sets and abilities arrive
 * separately from key-value data. The Generate methods build on the lookups to give screens a
 * template, with or without a fresh record. Lookups hand out shared pointers into the store, so a
 * change to a result changes the stored template too.
 */
#include "game/gear/GearModelInfo.h"

#include <algorithm>

#include "engine/app/App.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/DeviceUtils.h"
#include "game/gameContent/data/KeyValuePairData.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/ui/popup/CommonPopUps.h"

namespace gear {
namespace {

using gameContent::KeyValuePairData;

constexpr const char* Tag = Constant::GEAR_DATA_ERROR;

// The first match in list order wins when several fit; null when none does.
template <class Matches>
GearModelInfo::Template FindFirst(const GearModelInfo::Templates& templates, Matches matches) {
    auto found = std::ranges::find_if(templates, matches);
    return found != templates.end() ? *found : nullptr;
}

}

void GearModelInfo::HandleGearModelInfo(int64_t responseCode, const OrderedMap<std::string, Template>& templates) {
    if (responseCode == 400) {
        CustomLogger::LogError(Tag, fmt::format("Error while fetching Gear NFT templates {}", responseCode));
        return;
    }
    // Apart from 400, which is only logged, every failure shows the support popup, whose callback
    // quits the app.
    if (responseCode != 200) {
        ui::CommonPopUps::ShowContactSupport(std::to_string(responseCode), [] { DeviceUtils::Quit(); });
        return;
    }
    // Clearing waits until the status is known to be 200, so a failed fetch leaves the earlier
    // templates in place.
    GearTemplateData.clear();
    ChampTemplateData.clear();
    for (const auto& [key, item] : templates) {
        if (!item) continue;
        if (EqualsIgnoreCase(item->Type, "Gear")) GearTemplateData.push_back(item);
        if (EqualsIgnoreCase(item->Type, "CHAMP_TEMPLATE")) ChampTemplateData.push_back(item);
    }
    (*OnTemplatesDataLoaded)();
    // Listeners run before this line, so one that reads the flag during the first load does not
    // see it set yet.
    AreAllTemplatesDataLoaded = true;
}

void GearModelInfo::SetGearSetModelInfo(const KeyValuePairData& data) {
    // Without the key the sets already held stay; with it they are replaced as a whole, not
    // merged.
    if (auto* sets = data.Require(data.Find("GEAR_SET_ABBREVIATION"), Tag, "Error while fetching Gear Sets "))
        GearSetData = {FromJson<decltype(GearSetData.SetMap)>(*sets)};
}

void GearModelInfo::SetGearAbilitiesModelInfo(const KeyValuePairData& data) {
    if (auto* abilities = data.Require(data.Find("GEAR_ABILITIES"), Tag, "Error while fetching Gear NFT Abilties "))
        GearAbilityData = {FromJson<decltype(GearAbilityData.SetMap)>(*abilities)};
}

GearModelInfo::Template GearModelInfo::FindGear(std::string_view name) const {
    return FindFirst(GearTemplateData, [&](const Template& gear) { return gear->Name == name; });
}

GearModelInfo::Template GearModelInfo::FindGearAnyCase(std::string_view name) const {
    return FindFirst(GearTemplateData, [&](const Template& gear) { return EqualsIgnoreCase(gear->Name, name); });
}

GearModelInfo::Template GearModelInfo::GetChampTemplateByKeys(const std::string& champBody, const std::string& rarity,
                                                              const std::string& playstyle) const {
    return FindFirst(ChampTemplateData, [&](const Template& champ) {
        return champ->Rarity == rarity && champ->SubType == champBody && champ->GetPlaystyle() == playstyle;
    });
}

Text GearModelInfo::GetGearDisplayName(const std::string& templateName) const {
    Template gear = FindGear(templateName);
    return gear ? Text(gear->Display.Name) : Text();
}

GearModelInfo::GearInfo GearModelInfo::GenerateGearInfoData(const std::string& templateName,
                                                            std::optional<int64_t> grade) const {
    // The record exists even when the name is unknown, so callers must check gear and not record.
    GearInfo info{FindGearAnyCase(templateName), std::make_shared<character::CharacterModelInfoData>()};
    if (grade) {
        // Only a given grade also sets the maximum of 5; otherwise both keep the record's
        // defaults.
        info.record->grade = int(*grade);
        info.record->maxGradeCount = 5;
    }
    if (!info.gear) return info;
    info.record->nftSetId = info.gear->SetId;
    for (const Ability& ability : info.gear->Abilities)
        info.record->GearAbilities.push_back({ability.GearAbilityId, ability.Condition, float(ability.Magnitude)});
    return info;
}

GearModelInfo::GearInfo GearModelInfo::GenerateGearInfoDataFromShopData(const gameContent::ShopItemDto& item) const {
    // An item without rewards gives an empty pair, where record is null as well.
    if (item.RewardsList.empty()) return {};
    const gameContent::Reward& first = item.RewardsList.front();
    return GenerateGearInfoData(first.TemplateName.Str(), first.Grade);
}

GearModelInfo::Template GearModelInfo::GenerateGearTemplate(const std::string& templateName,
                                                            std::optional<int64_t> grade) const {
    Template gear = FindGear(templateName);
    if (!gear)
        CustomLogger::Log(Tag, "Error while fetching Gear NFT Data :: " + templateName);
    else if (grade)
        gear->Grade = int(*grade);
    return gear;
}

}
