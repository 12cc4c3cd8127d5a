/*
 * Applies a filter set to a list of items and puts filter sets into words. Filtering takes the
 * kinds of FilterKind::All() in turn, each working on what the one before has left, and sorts at
 * the end. The texts for the popup and for analytics get their names from the same kinds. The
 * lists passed in stay as they are, but results also depend on shared state: the offered grades,
 * the revealed champs and the champ of the carousel.
 */
#include "game/character/filter/FilterExtensions.h"

#include "engine/text/Strings.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharacterModelUtility.h"
#include "game/character/filter/FilterKind.h"
#include "game/character/filter/FilterScreen.h"

namespace inventory {

using character::Item;
using character::Items;

namespace {

const char* const FILTER_ALL = "All";
const char* const FILTER_MULTIPLE = "Multiple";

// Filtering.

bool AreAllOffered(const std::vector<int32_t>& grades, FilterScreenName screen) {
    // Only the offered grades have to be there; further ones in `grades` do no harm. If the screen
    // offers none, the answer is true even for an empty choice.
    return std::ranges::all_of(FilterScreen::Of(screen).grades,
                               [&](int32_t grade) { return std::ranges::count(grades, grade) > 0; });
}

// Tells whether a kind has to be applied at all. An empty choice lets everything pass. `records`
// must not be empty, and its first item decides for all whether they count as gear or as champs.
bool Restricts(const FilterKind& kind, const FilterSet& set, const Items& records) {
    std::vector<int> chosen = kind.chosen(set);
    if (chosen.empty()) return false;
    // Grades have no fixed list of values, so IsEverything can't judge them; they are compared
    // with what the inventory offers now.
    if (kind.type != FilterType::Grade) return !kind.IsEverything(chosen);
    return !AreAllOffered(
        set.Grades, records.front()->IsGear() ? FilterScreenName::GearInventory : FilterScreenName::ChampInventory);
}

Items Matching(const FilterKind& kind, const std::vector<int>& values, const Items& records) {
    Items passed;
    // Values are the outer loop, so the result is grouped in the order of choice: values 3 and 1
    // on grades 1, 3, 1 give 3, 1, 1. Within a group the earlier order stays. A value that is
    // listed twice would bring its records twice.
    for (int value : values)
        std::ranges::copy_if(records, std::back_inserter(passed),
                             [&](const Item& record) { return kind.matches(*record, value); });
    return passed;
}

// Sorting.

int RarityOf(const Item& item) { return character::CharacterModelUtility::GetRarityAsInt(*item); }

/// "Newest" has the smallest time first. Gear of one rarity has its best grade first.
void Sort(Items& items, SortType order, bool isGear) {
    // The sorts are stable, so that equal items keep the order that filtering gave them. Price
    // orders and None leave the list untouched.
    auto added = [](const Item& item) { return item->AddedAt; };
    if (order == SortType::Newest) std::ranges::stable_sort(items, {}, added);
    if (order == SortType::Oldest) std::ranges::stable_sort(items, std::greater(), added);
    if (order != SortType::Rarity) return;
    // The minus signs turn an ascending sort around for rarity and grade: rarity 3 with grade 2
    // becomes (-3, -2) and comes before (-3, -1). Only then does the smaller time win.
    if (isGear)
        std::ranges::stable_sort(
            items, {}, [](const Item& item) { return std::tuple(-RarityOf(item), -item->grade, item->AddedAt); });
    else
        std::ranges::stable_sort(items, std::greater(), &RarityOf);
}

// Empty if there is no champ, no such slot or nothing in it. The partition in SortedGearList then
// moves nothing, provided that no item has an empty id.
std::string EquippedGearId(const std::string& gearSubType) {
    Item champ = character::CharacterDataHandler::CarouselCharacter();
    const character::GearSlots* slot = champ ? champ->FindGearSlot(gearSubType) : nullptr;
    return slot && !slot->gears.empty() ? slot->gears.front() : "";
}

Items Sorted(Items items, const std::vector<SortType>& orders) {
    // The first order that can be applied here counts, and price orders are passed over:
    // LowToHighPrice followed by Oldest sorts by Oldest. Without one, even gear keeps its order,
    // and the worn item isn't moved to the front.
    auto order = std::ranges::find_if(orders, [](SortType type) {
        return type == SortType::Newest || type == SortType::Oldest || type == SortType::Rarity;
    });
    if (items.empty() || order == orders.end()) return items;
    if (items.front()->IsGear()) return FilterExtensions::SortedGearList(items, *order);
    Sort(items, *order, false);
    return items;
}

// Texts.

constexpr std::pair<SortType, const char*> sortBiValues[] = {{SortType::Newest, "recency: most recent"},
                                                             {SortType::Oldest, "recency: oldest"},
                                                             {SortType::LowToHighPrice, "price: lowest to highest"},
                                                             {SortType::HighToLowPrice, "price: highest to lowest"}};

bool ReadsAll(const FilterKind& kind, const std::vector<int>& chosen, FilterScreenName screen) {
    if (kind.type == FilterType::Grade) return AreAllOffered(chosen, screen);
    // For seasons, the season number of the first revealed champ serves as the number of seasons:
    // if it is 3, three chosen seasons read as all. Without champs only an empty choice does.
    if (kind.type != FilterType::Season) return chosen.size() == kind.values.size();
    const Items& champs = character::CharacterModelInfo::Instance()->Revealed();
    return std::cmp_equal(chosen.size(), champs.empty() ? 0 : champs.front()->seasonId);
}

std::string TextOf(const FilterKind& kind, int value) {
    // Grades are stored from 0 and shown from 1.
    if (kind.type == FilterType::Grade) return ToText(value + 1);
    bool isRenamed = kind.type == FilterType::PlayStyle || kind.type == FilterType::Availability;
    return isRenamed ? kind.LookOf(value).Name : kind.nameOf(value);
}

}

Items FilterExtensions::FilteredNft(const FilterSet& filterSet, const Items& allNftData) {
    Items passed = allNftData;
    if (passed.empty()) return passed;
    // Restricts gets the full list and not `passed`, which may have become empty by then and would
    // have no first item to look at. Prices aren't among the kinds, so they filter nothing here.
    for (const FilterKind& kind : FilterKind::All())
        if (Restricts(kind, filterSet, allNftData)) passed = Matching(kind, kind.chosen(filterSet), passed);
    return Sorted(std::move(passed), filterSet.SortTypes);
}

Items FilterExtensions::SortedGearList(const Items& gear, SortType sortType) {
    Items sorted = gear;
    if (sorted.empty()) return sorted;
    Sort(sorted, sortType, true);
    // Comes after sorting and is stable, so the others stay sorted behind the worn item. The slot
    // is that of the first item, so the list should hold gear of one sub type.
    std::ranges::stable_partition(sorted, [equipped = EquippedGearId(gear.front()->gearSubType.Str())](
                                              const Item& item) { return item->characterId == equipped; });
    return sorted;
}

std::string FilterExtensions::GetFilterValue(const FilterSet& filterSet, FilterType filterType,
                                             FilterScreenName filterScreenName) {
    // Has to be handled first: Find returns null for the price range, and the result is
    // dereferenced below.
    if (filterType == FilterType::PriceRange) return Fill("{0}-{1}", filterSet.MinPriceRange, filterSet.MaxPriceRange);
    const FilterKind& kind = *FilterKind::Find(filterType);
    std::vector<int> chosen = kind.chosen(filterSet);
    if (ReadsAll(kind, chosen, filterScreenName)) return FILTER_ALL;
    return chosen.size() == 1 ? TextOf(kind, chosen.front()) : FILTER_MULTIPLE;
}

std::string FilterExtensions::FilterSelectionBiValue(const FilterSet& filterSet,
                                                     const std::vector<FilterType>& filterTypes) {
    std::vector<std::string> entries;
    for (FilterType type : filterTypes) {
        std::string name = ToLower(EnumName(type));
        if (const FilterKind* kind = FilterKind::Find(type)) {
            std::vector<std::string> names;
            // Plain names, not those shown to the player: grade 0 is written as 0 here, while the
            // popup says 1. Grades 0 and 2 give "grade: 0,2". A kind with nothing chosen still
            // gets its entry.
            for (int value : kind->chosen(filterSet)) names.push_back(kind->nameOf(value));
            entries.push_back(name + ": " + Join(names, ","));
        } else {
            entries.push_back(Fill("{0}: {1} to {2}", name, filterSet.MinPriceRange, filterSet.MaxPriceRange));
        }
    }
    return Join(entries, ";");
}

std::string FilterExtensions::SortingSelectionBiValue(const std::vector<SortType>& sortTypes) {
    std::vector<std::string> entries;
    // Orders without a text, such as Rarity, are left out: Rarity and Oldest give just "recency:
    // oldest".
    for (SortType type : sortTypes)
        for (const auto& [sort, value] : sortBiValues)
            if (sort == type) entries.emplace_back(value);
    return Join(entries, ";");
}

}
