/*
 * Adds to the shared purchase popup what concerns a champ: his stats and cosmetics, the seller's
 * address and a button that copies it. The base class drives the flow and calls the overrides
 * here. Its InitializePopup already runs SetPurchaseState, so the state is known when the seller
 * row is filled.
 */
#include "game/marketplace/buy/MarketplaceChampItemPopup.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/core/device/Clipboard.h"
#include "game/inventory/champ/stats/CharacterCosmeticsInfo.h"
#include "game/inventory/champ/stats/CharacterStatsInfo.h"
#include "game/marketplace/Listing.h"
#include "game/marketplace/page/MarketplaceTabs.h"
#include "game/ui/OptionalParts.h"

namespace marketplace {

void MarketplaceChampItemPopup::OnCreated() {
    if (copyAddressBtn) copyAddressBtn->onClick.Add(this, &MarketplaceChampItemPopup::OnCopyAddressClicked);
}

void MarketplaceChampItemPopup::InitializePopup(const Item& record, State initialState, const Response& responseData) {
    MarketplaceItemPurchasePopupBase::InitializePopup(record, initialState, responseData);
    statsInfo->Initialize(record, false);
    cosmeticsInfo->Initialize(record, false);
    // Comes last because SetSellerLabel reads CurrentState(), which the base call above has set.
    SetSellerLabel();
}

void MarketplaceChampItemPopup::SetPurchaseState(State state) {
    using enum MarketplacePurchaseState;
    // The seller row sits in the same holder, so it goes away together with the stats.
    SetVisible(statsHolderGo, state == Unowned || state == StartProcessing || state == StillProcessing);
    MarketplaceItemPurchasePopupBase::SetPurchaseState(state);
}

std::string MarketplaceChampItemPopup::GetBiSectionName() const {
    return MarketplaceTabs::ToUIString(MarketplaceTabs::CHAMPS);
}

void MarketplaceChampItemPopup::SetSellerLabel() {
    // A sold item is the player's own former listing, so there is no seller to name.
    bool isFromSeller = CurrentState() != State::Sold && currentInfoData->SellerMarketplaceListingDto;
    SetText(sellerLabelText, "SELLER: " + SellerAddress(*currentInfoData));
    SetVisible(sellerLabelText, isFromSeller);
    SetVisible(copyAddressBtn, isFromSeller);
}

void MarketplaceChampItemPopup::OnCopyAddressClicked() {
    Clipboard::SetText(SellerAddress(*currentInfoData));
    character::Toast::ShowOnce(toastInstance_, toast, &sellerLabelText->Owner(), "Copied to Clipboard");
}

}
