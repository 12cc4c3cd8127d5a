/*
 * Lays down what each collection screen offers for filtering and sorting, and makes the filter set
 * it starts with. Of() picks filters, sort orders and grades by the screen's name, and
 * CreateDefaultFilterSet() turns them into a set in which everything is chosen. The grades are
 * worked out from the player's items at each call, so a FilterScreen that is kept can fall behind
 * the collection.
 */
#include "game/character/filter/FilterScreen.h"

#include <numeric>

#include "game/character/CharacterModelInfo.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/gear/GearModelInfoUseCase.h"

namespace inventory {

namespace {

std::vector<int32_t> FirstGrades(int count) {
    // A count of 3 gives 0, 1, 2. A negative one must become 0 before the cast, which would make a
    // huge size of it.
    std::vector<int32_t> grades(static_cast<size_t>(std::max(count, 0)));
    std::iota(grades.begin(), grades.end(), 0);
    return grades;
}

std::vector<int32_t> ChampGrades() {
    const character::ItemList& champs = character::CharacterModelInfo::Instance()->revealedCharacterModelInfos;
    // The first champ speaks for all. A missing list and an empty one both mean that no grades are
    // offered.
    return FirstGrades(champs && !champs->empty() ? champs->front()->maxGradeCount : 0);
}

/// All that any of the player's gear can reach: an item whose grade isn't offered would vanish from its list.
std::vector<int32_t> GearGrades() {
    return FirstGrades(gear::GearModelInfoUseCase::Instance()->GetMaxGearGradeCount().value_or(0));
}

}

PriceRangeValue PriceRangeValue::Current() {
    std::optional<PriceRangeValue> bounds;
    Guarded(RemoteConfig::FILTER_PRICE_RANGE_VALUES, [&] {
        bounds = GameServices::RemoteConfig().GetData<decltype(bounds)>(RemoteConfig::FILTER_PRICE_RANGE_VALUES);
    });
    // If the lambda doesn't get as far as setting the bounds, or the config has none, the defaults
    // of the struct apply.
    return bounds.value_or(PriceRangeValue());
}

FilterScreen FilterScreen::Of(FilterScreenName name) {
    using F = FilterType;
    using S = SortType;
    // The fields are filled by position, so a new field in the middle of FilterScreen shifts what
    // is written here. The first sort order is also the default one.
    switch (name) {
        case FilterScreenName::ChampInventory:
            return {{F::PlayStyle, F::Grade, F::Rarity, F::NftStatus}, {S::Newest, S::Oldest}, ChampGrades()};
        case FilterScreenName::ChampMarketplace:
            return {{F::PlayStyle, F::Grade, F::Rarity, F::PriceRange, F::Availability},
                    {S::LowToHighPrice, S::HighToLowPrice, S::Newest, S::Oldest},
                    ChampGrades(),
                    {},
                    CollectionHue::Market};
        case FilterScreenName::GearInventory:
            return {{F::PlayStyle, F::Grade, F::Rarity}, {S::Rarity, S::Newest, S::Oldest}, GearGrades()};
        // Has nothing to offer: like an unknown name, it gets a screen without filters, sorts and
        // grades.
        case FilterScreenName::GearMarketplace:
            break;
    }
    return {};
}

FilterSet FilterScreen::CreateDefaultFilterSet() const {
    using Style = PlayStyleFilterType;
    using Rarity = RarityFilterType;
    using enum GearSetId;
    PriceRangeValue prices = PriceRangeValue::Current();
    // Every value is listed, so IsEverything holds for these kinds and the default set hides
    // nothing. A value added to one of the enums must be added here too, or its items vanish by
    // default. Of the sort orders just the first is taken, such as Rarity for the gear inventory;
    // the check for an empty list guards `front()`.
    return {.PlayStyleFilter = {Style::Balanced, Style::Baseliner, Style::Pusher, Style::Server},
            .Grades = grades,
            .NftStatusFilter = {NftStatusFilterType::Nft, NftStatusFilterType::NonNft},
            .RarityFilter = {Rarity::Common, Rarity::Rare, Rarity::Epic, Rarity::Legendary, Rarity::Uncommon},
            .AvailabilityFilter = {AvailabilityFilterType::Available, AvailabilityFilterType::Unavailable},
            .MinPriceRange = static_cast<float>(prices.minValue),
            .MaxPriceRange = static_cast<float>(prices.maxValue),
            .GearSets = {None, Bro, Cry, Gam, Ice, Shu, Bea, Tri, Ful, Dra, Nek, Tig, Fox},
            .SeasonIds = seasonIds,
            .SortTypes = sorts.empty() ? sorts : std::vector{sorts.front()}};
}

}
