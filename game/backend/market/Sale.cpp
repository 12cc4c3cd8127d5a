/*
 * Reads a phone's search for offers and picks the page it asks for. Of turns the request into a
 * SaleQuery, Fits decides which sales belong to it, IsBefore orders them, and Page puts the two to
 * work. The page holds pointers into the map it was given, so it is good only while those sales
 * stay there.
 */
#include "game/backend/market/Sale.h"

#include "engine/text/Parse.h"

namespace backend {

namespace {

constexpr size_t LargestPage = 100;

/// The phone writes a list with commas. None when the request has no such key.
std::optional<std::vector<std::string>> ListIn(const Call& call, std::string_view key) {
    // A key with nothing after it gives an empty list, which fits no sale; without the key
    // everything fits.
    if (!Contains(call.request.url, fmt::format("{}=", key))) return std::nullopt;
    std::string text = call.Query(key);
    return text.empty() ? std::vector<std::string>() : Split(text, ",");
}

// A limit that is missing or can't be read is no limit.
std::optional<Decimal> AmountIn(const Call& call, std::string_view key) { return Decimal::TryParse(call.Query(key)); }

bool Names(const std::optional<std::vector<std::string>>& list, const std::string& value) {
    return !list || std::ranges::any_of(*list, [&](const std::string& one) { return EqualsIgnoreCase(one, value); });
}

}

// With a filter "startId" is the number of the first record, without one that of the page.
SaleQuery SaleQuery::Of(const Call& call) {
    auto start = Parse<uint32_t>(call.Query("startId")), size = Parse<uint32_t>(call.Query("ps"));
    if (!start || !size) throw Refusal{400, "invalid_page", "There is no such page."};
    SaleQuery query{.most = std::min<size_t>(*size, LargestPage), .characterType = call.Query("characterType")};
    // Page 3 with 20 to a page starts at record 60. The product is taken in size_t so that it
    // isn't cut to 32 bits.
    query.first = query.characterType.empty() ? *start : size_t{*start} * *size;
    query.styles = ListIn(call, "style");
    query.rarities = ListIn(call, "rarity");
    query.grades = ListIn(call, "grade");
    query.lowest = AmountIn(call, "minPrice");
    query.highest = AmountIn(call, "maxPrice");
    query.seller = call.Query("userId");
    query.sortBy = call.Query("sortBy");
    query.sortOrder = call.Query("sortOrder");
    return query;
}

bool SaleQuery::Fits(const Sale& sale, const std::string& asker) const {
    // Without a type in the request only "NFT" sales are shown.
    if (sale.listing.CharacterType != (characterType.empty() ? "NFT" : characterType)) return false;
    // "others" leaves out the asker's own sales, an empty seller lets everybody's in, and anything
    // else must be that seller's id.
    if (seller == "others" ? sale.Seller() == asker : !seller.empty() && sale.Seller() != seller) return false;
    // Limits are inclusive and apply to what buyers pay, not to what the seller gets.
    return Names(styles, sale.style) && Names(rarities, sale.rarity) && Names(grades, std::to_string(sale.grade)) &&
           (!lowest || sale.price >= *lowest) && (!highest || sale.price <= *highest);
}

// "listedAt" goes by how long ago that was: the phone asks for the newest in ascending order.
bool SaleQuery::IsBefore(const Sale& one, const Sale& other) const {
    // Equal prices fall back to the newest first, and equal times to the sale number. So no two
    // sales tie, and records don't jump between pages.
    if (sortBy != "listedAt" && one.price != other.price) return one.price < other.price;
    if (one.listing.ListedAt != other.listing.ListedAt) return one.listing.ListedAt > other.listing.ListedAt;
    return one.listing.UserMarketplaceListingId < other.listing.UserMarketplaceListingId;
}

std::vector<const Sale*> SaleQuery::Page(const std::map<std::string, Sale>& sales, const std::string& asker) const {
    std::vector<const Sale*> found;
    for (const auto& [id, sale] : sales)
        if (Fits(sale, asker)) found.push_back(&sale);
    // With 45 sales found and 20 to a page, a start at 40 gives the last 5, and a start at 60
    // gives an empty page.
    auto start = found.begin() + ptrdiff_t(std::min(first, found.size()));
    auto end = start + std::min(ptrdiff_t(most), found.end() - start);
    auto isBefore = [this](const Sale* one, const Sale* other) {
        return sortOrder == "Desc" ? IsBefore(*other, *one) : IsBefore(*one, *other);
    };
    // Brings what belongs before the page to the front, unsorted. Then only the page itself has to
    // be sorted, not the whole list.
    std::nth_element(found.begin(), start, found.end(), isBefore);
    std::partial_sort(start, end, found.end(), isBefore);
    return {start, end};
}

}
