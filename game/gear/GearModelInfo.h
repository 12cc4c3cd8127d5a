#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/event/Event.h"
#include "game/common/lifetime/ComponentSingleton.h"
#include "game/gear/GearAbbreviationsData.h"
#include "game/gear/GearAbilitiesData.h"
#include "game/gear/GearModelInfoData.h"

namespace character {
struct CharacterModelInfoData;
}
namespace gameContent {
struct KeyValuePairData;
struct ShopItemDto;
}

namespace gear {

/// All templates of gear and champs that the server knows, with the gear sets and abilities that they name.
class GearModelInfo : public common::PersistentComponentSingleton<GearModelInfo> {
public:
    using Template = std::shared_ptr<GearModelInfoData>;
    using Templates = std::vector<Template>;

    static inline engine::Global<bool> AreAllTemplatesDataLoaded;
    /// The templates have come; the flag above is set after it.
    static inline engine::Global<engine::Event<>> OnTemplatesDataLoaded;

    Templates ChampTemplateData;
    Templates GearTemplateData;
    GearAbbreviationsData GearSetData;
    GearAbilitiesData GearAbilityData;

    /// Takes the answer of the template fetch, by its HTTP status.
    void HandleGearModelInfo(int64_t responseCode, const engine::OrderedMap<std::string, Template>& templates);
    void SetGearSetModelInfo(const gameContent::KeyValuePairData& keyValuePairData);
    void SetGearAbilitiesModelInfo(const gameContent::KeyValuePairData& keyValuePairData);

    /// Null when there is none; the name in exactly this form, or in any case.
    Template FindGear(std::string_view name) const;
    Template FindGearAnyCase(std::string_view name) const;
    Template GetChampTemplateByKeys(const std::string& champBody, const std::string& rarity,
                                    const std::string& playstyle) const;
    /// Absent for an unknown template.
    engine::Text GetGearDisplayName(const std::string& templateName) const;

    /// The template, found in any case, and a new gear record of it for display.
    struct GearInfo {
        Template gear;
        std::shared_ptr<character::CharacterModelInfoData> record;
    };
    GearInfo GenerateGearInfoData(const std::string& templateName, std::optional<int64_t> grade) const;
    /// Of the first thing that the item brings.
    GearInfo GenerateGearInfoDataFromShopData(const gameContent::ShopItemDto& item) const;
    /// The template alone; it keeps the grade.
    Template GenerateGearTemplate(const std::string& templateName, std::optional<int64_t> grade) const;
};

}
