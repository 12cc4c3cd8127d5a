#pragma once

#include <memory>
#include <tuple>

#include "engine/data/Record.h"
#include "engine/render/Sprite.h"
#include "game/Namespaces.h"
#include "game/character/filter/FilterAndSortTypes.h"
#include "game/core/content/BuiltIn.h"

namespace inventory {

/// How one option of a filter popup is shown.
struct FilterCommonUiData {
    std::string Name;
    /// Empty for none.
    std::string IconName;
    /// Drawn on the icon, or in its place.
    std::string SubIconText;

    std::shared_ptr<Sprite> Icon() const { return IconName.empty() ? nullptr : std::make_shared<Sprite>(IconName); }
};
RECORD(FilterCommonUiData, Name, (IconName, "Icon"), SubIconText)

/// The names and icons of all options, as they ship in "settings/filters.json".
class FilterConfig {
public:
    template <class Value>
    using Entries = OrderedMap<Value, FilterCommonUiData>;

    Entries<FilterType> filterUiData;
    Entries<SortType> sortUiData;
    Entries<PlayStyleFilterType> playStyleUiData;
    Entries<NftStatusFilterType> nftStatusUiData;
    Entries<RarityFilterType> rarityUiData;
    Entries<AvailabilityFilterType> availabilityUiData;
    Entries<GearSetId> gearSetUiData;

    /// The app's own.
    static const FilterConfig& Shared() { return *BuiltIn::Shared<FilterConfig>("settings/filters"); }

    /// Null for a value without an entry.
    template <class Value>
    const FilterCommonUiData* GetValueFromEnum(Value value) const {
        static_assert(std::is_enum_v<Value>, "T must be an enumerated type");
        auto all = std::tie(filterUiData, sortUiData, playStyleUiData, nftStatusUiData, rarityUiData,
                            availabilityUiData, gearSetUiData);
        return std::get<const Entries<Value>&>(all).Find(value);
    }
    std::shared_ptr<Sprite> GetIcon(auto value) const { return EntryOf(value).Icon(); }
    std::string GetName(auto value) const { return EntryOf(value).Name; }
    std::string GetSubIconText(auto value) const { return EntryOf(value).SubIconText; }
    /// An empty one for a value without an entry.
    FilterCommonUiData EntryOf(auto value) const {
        const FilterCommonUiData* entry = GetValueFromEnum(value);
        return entry ? *entry : FilterCommonUiData();
    }
};
RECORD(FilterConfig, filterUiData, sortUiData, playStyleUiData, nftStatusUiData, rarityUiData, availabilityUiData,
       gearSetUiData)

}
