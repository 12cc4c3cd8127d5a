/*
 * Turns the stored filters of the champ market into query pairs and asks the server for one page
 * of listings. The filters are read afresh for each request, so a change between two pages would
 * mix two different lists unless paging starts over. Choices that narrow nothing are mostly left
 * out of the query.
 */
#include "game/marketplace/buy/FilterViewModelUseCase.h"

#include "game/authentication/UserService.h"
#include "game/character/filter/FilterScreen.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/inventory/filter/FilterStore.h"

namespace marketplace {

using namespace inventory;

namespace {

struct SortQuery {
    SortType type;
    const char *by, *order;
};
/// The server's own order of listings runs the other way round.
constexpr SortQuery Sorts[] = {
    {SortType::Newest, "listedAt", "Asc"},      {SortType::Oldest, "listedAt", "Desc"},
    {SortType::LowToHighPrice, "price", "Asc"}, {SortType::HighToLowPrice, "price", "Desc"},
    {SortType::Rarity, "price", "Desc"},
};

// Joins the values with commas, enums by their names and others as plain text; an empty list gives
// an empty text.
template <class T>
std::string Listed(const std::vector<T>& chosen) {
    std::vector<std::string> names;
    for (T value : chosen) {
        if constexpr (std::is_enum_v<T>)
            names.push_back(EnumName(value));
        else
            names.push_back(ToText(value));
    }
    return Join(names, ",");
}

/// Nothing when all are wanted.
template <class T>
void AddChoice(api::QueryUtil::Pairs& queries, const char* key, const std::vector<T>& chosen) {
    // Having All among the choices outweighs the rest, and choosing none means the same.
    if (!chosen.empty() && !std::ranges::count(chosen, T::All)) queries.emplace_back(key, Listed(chosen));
}

}

// With pages of 20, the third page needs a startId of 40.
void FilterViewModelUseCase::FetchFilteredListing(api::UserCall::Callback onResponse, int pageSize, int startId) {
    api::UserCall("character", "listings", Constant::API_SOURCE_MARKETPLACE)
        .With(GetQueries(pageSize, startId))
        .Get(std::move(onResponse));
}

api::QueryUtil::Pairs FilterViewModelUseCase::GetQueries(int pageSize, int startId) const {
    // The store must already hold a set for this screen, as the result is used unchecked.
    const FilterSet& set = *FilterStore::Find(FilterScreenName::ChampMarketplace);
    api::QueryUtil::Pairs queries = {{"ps", ToText(pageSize)}, {"startId", ToText(startId)}};
    AddChoice(queries, "style", set.PlayStyleFilter);
    queries.emplace_back("grade", Listed(set.Grades));
    AddChoice(queries, "rarity", set.RarityFilter);
    // -1 stands for no lower limit, while 0 is sent.
    if (set.MinPriceRange > -1) queries.emplace_back("minPrice", RoundTripText(set.MinPriceRange));
    // The end of the range is no limit: sellers may ask for more, and their offers would vanish with the first filter.
    if (set.MaxPriceRange < static_cast<float>(PriceRangeValue::Current().maxValue))
        queries.emplace_back("maxPrice", RoundTripText(set.MaxPriceRange));
    // Only a single choice narrows the owners: none or several leave userId out. Available asks
    // for the listings of others, and any other single choice but All for the player's own.
    if (const auto& owners = set.AvailabilityFilter; owners.size() == 1 && owners[0] != AvailabilityFilterType::All) {
        bool isOthers = owners[0] == AvailabilityFilterType::Available;
        queries.emplace_back("userId", isOthers ? Text("others") : authentication::UserService::GetUserId());
    }
    SortType sort = set.SortTypes.empty() ? SortType::None : set.SortTypes[0];
    // A sort without an entry in the table, such as None, adds nothing and leaves the order to the
    // server. Newest gives "listedAt" with "Asc".
    for (const SortQuery& entry : Sorts)
        if (entry.type == sort) queries.insert(queries.end(), {{"sortBy", entry.by}, {"sortOrder", entry.order}});
    return queries;
}

}
