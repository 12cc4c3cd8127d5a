/*
 * Runs one row of a seller list for a pass. Fill lays out the row's parts, OnCreated hooks up the
 * two buttons, and Initialize puts a record into the row. Both click handlers work on the record
 * that Initialize stored last, so it has to run before a click can mean anything.
 */
#include "game/marketplace/passes/SellerPassInfoItem.h"

#include "game/authentication/UserService.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/core/device/Clipboard.h"
#include "game/marketplace/buy/PriceButton.h"
#include "game/marketplace/page/MarketplaceNewNftBannerInfo.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace marketplace {

void SellerPassInfoItem::Fill(SceneObject& row) {
    row.Add<SellerPassInfoItem>([&](SellerPassInfoItem& item) {
        SceneObject& texts = Grow(Column(row, {.gap = 4}));
        item.idText = WriteLine(texts, "", Large);
        item.sellerLabelText = WriteLine(texts, "", Small, Tone::Dim());
        item.copyAddressBtn = IconButton(row, "copy", Tone::Quiet());
        item.buyButton = FixSize(Tappable(row, "", Tone::Gold()), {200, -1});
        item.newNftBannerInfo = MarketplaceNewNftBannerInfo::Make(row);
        item.toast = character::Toast::MakeTemplate(row);
    });
}

void SellerPassInfoItem::OnCreated() {
    buyButton->onClick.Add(this, &SellerPassInfoItem::HandleBuyClicked);
    copyAddressBtn->onClick.Add(this, &SellerPassInfoItem::OnCopyAddressClicked);
}

void SellerPassInfoItem::Initialize(const character::Item& record) {
    record_ = record;
    isSelf_ = record->userId == authentication::UserService::GetUserId();
    // Without a listing there is no seller to ask for; "N/A" is shown instead, and further down it
    // also hides the copy button.
    std::string address = record->SellerMarketplaceListingDto ? SellerAddress(*record) : "N/A";
    idText->text = "#" + ToText(record->id);
    sellerLabelText->text = isSelf_ ? "YOUR LISTING" : "SELLER: " + address;
    SetVisible(copyAddressBtn, !isSelf_ && address != "N/A");
    ShowPrice(buyButton, *record, GroupedPriceText);
    // Has to follow ShowPrice: it only narrows what the button allows by then, so that players
    // can't buy their own listing.
    buyButton->interactable = buyButton->interactable && !isSelf_;
    newNftBannerInfo->Initialize(record, true);
}

void SellerPassInfoItem::HandleBuyClicked() {
    if (!isSelf_) (*BuyButtonClicked)(record_);
}

void SellerPassInfoItem::OnCopyAddressClicked() {
    // The button is visible only when Initialize found a listing, so there is an address to read.
    Clipboard::SetText(SellerAddress(*record_));
    character::Toast::ShowOnce(toastInstance_, toast, &Owner(), "Copied to Clipboard");
}

}
