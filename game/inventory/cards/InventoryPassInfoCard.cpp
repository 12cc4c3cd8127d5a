/*
 * Fills one pass's card, keeps its banner in step with the sale of the pass and opens the sale
 * pop-up on a tap. Initialize stores the record and adds the handlers that Reset removes, so the
 * two calls belong in pairs. A delisting and the closing of the pop-up both end in UpdateBanner,
 * which reads the listed flag anew.
 */
#include "game/inventory/cards/InventoryPassInfoCard.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/marketplace/sell/SellPassPopUp.h"
#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/currency/PassConfig.h"

namespace inventory {

using character::CharactersModelInfoUseCase;
using marketplace::SellPassPopUp;

void InventoryPassInfoCard::Initialize(const Item& record) {
    CurrentInfoData = record;
    isSold_ = false;
    cardButton->onClick.Add(this, &InventoryPassInfoCard::HandleCardClicked);
    CharactersModelInfoUseCase::NftDeListedOnMarketplaceEvent->Add(this, &InventoryPassInfoCard::UpdateBanner);
    SellPassPopUp::OnPopupHideComplete->Add(this, &InventoryPassInfoCard::OnSellPopupHidden);
    UpdateBanner();
    SetVisible(disabledOverlay, false);
    if (newNftBannerInfo) {
        // Being shown counts as being seen, so the mark is cleared at once. If the card is still
        // hidden, MarkSeen does nothing and the next tap clears it.
        newNftBannerInfo->Initialize(record, true);
        newNftBannerInfo->MarkSeen();
    }
    if (auto icon = wallet_and_xp::PassConfig::SharedIcon(record->characterType.Str())) SetSprite(cardImage, icon);
    for (const auto& view : characterAttributeViews) view->SetAttributeData(record);
}

void InventoryPassInfoCard::Reset() {
    cardButton->onClick.Remove(this, &InventoryPassInfoCard::HandleCardClicked);
    CharactersModelInfoUseCase::NftDeListedOnMarketplaceEvent->Remove(this, &InventoryPassInfoCard::UpdateBanner);
    SellPassPopUp::OnPopupHideComplete->Remove(this, &InventoryPassInfoCard::OnSellPopupHidden);
}

void InventoryPassInfoCard::InitializeAsSold(const Item& record) {
    Initialize(record);
    // Has to come second, because Initialize clears isSold_ and hides the overlay.
    MarkSold();
}

void InventoryPassInfoCard::MarkSold() {
    isSold_ = true;
    UpdateBanner();
    cardButton->interactable = false;
    SetVisible(disabledOverlay, true);
    if (newNftBannerInfo) newNftBannerInfo->SetBannerVisibility(false);
}

void InventoryPassInfoCard::UpdateBanner() {
    // Sold outranks listed: a record whose listed flag is still set reads "SOLD" once isSold_ is
    // true.
    SetVisible(bannerSceneObject, CurrentInfoData->listed || isSold_);
    SetText(bannerText, isSold_ ? "SOLD" : "LISTED ON MARKETPLACE");
    if (isSold_ && bannerSceneObject) bannerSceneObject->SetAsLastSibling();
}

void InventoryPassInfoCard::HandleCardClicked() {
    if (newNftBannerInfo) newNftBannerInfo->MarkSeen();
    SellPassPopUp::Open(CurrentInfoData);
}

void InventoryPassInfoCard::OnSellPopupHidden(const Item& pass) {
    // The event names the pass whose pop-up closed, and other cards ignore it.
    if (pass == CurrentInfoData) UpdateBanner();
}

}
