/*
 * Works out what the seller reads and what he can press from the item's record, the state of the
 * sale, the typed price and whether a request is running. A table gives each state its header,
 * colour and caption, and SellState::Of then replaces what depends on the record. OpeningOf and Of
 * both ask WhyNotForSale, so the reason that blocks a sale is also the header shown for it.
 * Nothing is stored between calls.
 */
#include "game/marketplace/sell/SellState.h"

#include "game/authentication/UserService.h"
#include "game/character/CharacterModelInfo.h"
#include "game/marketplace/Listing.h"
#include "game/marketplace/sell/SellTabUnavailableTooltip.h"
#include "game/ui/build/Style.h"

namespace marketplace {

namespace {

using enum SellButtonState;

struct StateText {
    SellButtonState state;
    /// With a place for the kind of item.
    const char* header;
    // A function and not a colour, so the tone is asked for each time a state is shown.
    Color (*color)();
    const char* caption;
};
// Each SellButtonState needs a row, because TextOf dereferences what it finds without a check.
constexpr StateText Texts[] = {
    {CantSell, "", Tone::Text, "LIST FOR SALE"},
    {ListForSale, "LIST THIS {0} FOR SALE", Tone::Text, "LIST FOR SALE"},
    {Confirm, "PRESS CONFIRM TO LIST THIS {0} TO THE MARKETPLACE", Tone::Gold, "CONFIRM"},
    {UpdateListing, "LISTED ON \nMARKETPLACE", Tone::Text, "EDIT LISTING"},
    {Done, "YOUR LISTING \nGOT UPDATED", Tone::Text, "DONE"},
    {UpdateListing_Error, "Unable to update listing, this {0} just got sold!", Tone::Bad, "LIST FOR SALE"},
    {Listing_Error, "Unable to list on marketplace, try again later!", Tone::Bad, "LIST FOR SALE"},
};

const StateText& TextOf(SellButtonState state) { return *std::ranges::find(Texts, state, &StateText::state); }

bool IsPass(const SellState::Record& record) { return character::CharacterModelInfo::IsPassType(record.characterType); }

}

SellState SellState::Of(const Record& record, SellButtonState state, const Decimal& typedPrice, bool isUnderWay) {
    const StateText& text = TextOf(state);
    SellState seen{.header = Fill(text.header, IsPass(record) ? "PASS" : "CHAMP"),
                   .headerColor = text.color(),
                   .caption = text.caption,
                   .showsListing = state == UpdateListing || state == Done,
                   .isSellable = state != CantSell,
                   .canType = state == ListForSale};
    if (state == CantSell) seen.header = Fill(WhyNotForSale(record), "<sprite=lock><size=90%>");
    // Replaces the header filled above, which has the kind of item in capitals, by one that reads
    // as a sentence.
    if (state == UpdateListing_Error) seen.header = UpdateErrorText(record);
    if (state == ListForSale && record.listed) seen.caption = "UPDATE LISTING";
    if (state == Confirm && isUnderWay) seen.caption = "DONE";
    bool asksForPrice = state == ListForSale || state == Confirm;
    // Right after the confirmation the item is marked as listed, but its listing hasn't come.
    bool hasListing = seen.showsListing && record.SellerMarketplaceListingDto;
    // In ListForSale a typed 5 can be pressed and a 0 can't. UpdateListing needs the listing
    // instead of a price. The two error states meet neither condition, so their button stays off.
    seen.canPress = !isUnderWay && (hasListing || (asksForPrice && typedPrice > 0));
    seen.canEndSale = hasListing && state == UpdateListing;
    return seen;
}

SellButtonState SellState::OpeningOf(const Record& record) {
    // Asked first, so an item already on the market can be edited or taken off even if
    // WhyNotForSale would name a reason.
    if (record.listed) return UpdateListing;
    return WhyNotForSale(record).empty() ? ListForSale : CantSell;
}

std::string SellState::WhyNotForSale(const Record& record) {
    if (IsPass(record)) return "";
    // The first reason that fits wins. Each text keeps its {0}, which Of fills with the lock sign.
    if (record.IsDefault()) return "{0} Duvavude Dadiz cannot be listed for sale";
    bool isHeldByAnother =
        record.IsGenesis() && record.CharacterConfig()->tempOwnerUserId != authentication::UserService::GetUserId();
    if (isHeldByAnother) return "{0} Duvodev Orudiv can only be sold on OpenSea";
    return record.IsMinted() ? "" : std::string("{0} ") + SellTabUnavailableTooltip::ONLY_NFT_CHAMPS_TEXT_FORMAT;
}

std::string SellState::UpdateErrorText(const Record& record) {
    return Fill(TextOf(UpdateListing_Error).header, IsPass(record) ? "Pass" : "Champ");
}

/// The collection names the price of champs only; for passes it is in the listing.
std::optional<Decimal> SellState::AskedPrice(const Record& record) {
    if (!record.listed) return std::nullopt;
    // The record's own price goes first, then the one in the listing. With neither, the result is
    // empty.
    auto price = ListedPrice(record);
    const auto& listing = record.SellerMarketplaceListingDto;
    return price || !listing ? price : std::optional(listing->Price);
}

}
