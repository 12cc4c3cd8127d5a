/*
 * Builds a champ's card in one of two kinds and keeps its buttons, banner and tick in step with
 * the champ's state. The market kind gets a price button and a button to copy the address, the
 * other kind gets "Play", and a button that isn't built stays null. Where an override extends a
 * step of the base, the base runs first. Taps leave through static events, so a listener hears the
 * cards of every list and must tell them apart by what the event carries.
 */
#include "game/inventory/spare/CharacterInfoCard.h"

#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/attributes/CharacterInfoNameAttributeView.h"
#include "game/character/attributes/CharacterInfoRarityAttributeView.h"
#include "game/character/bi/ItemFacts.h"
#include "game/core/device/Clipboard.h"
#include "game/marketplace/buy/PriceButton.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace character {

Ref<CharacterInfoCard> CharacterInfoCard::Make(SceneObject& parent, bool marketPlaceCard) {
    SceneObject& box = Row(parent, {.gap = 16, .inset = 16, .color = Tone::Card()});
    return box.Add<CharacterInfoCard>([&](CharacterInfoCard& card) {
        card.marketPlaceCard = marketPlaceCard;
        card.cardButton = MakeTappable(box);
        card.characterImage = Icon(box, "", 180);
        card.comingSoonSprite = NamedPicture("champs");
        SceneObject& texts = Share(Column(box, {.gap = 8}));
        card.characterAttributeViews = {MakeAttributeRow<CharacterInfoNameAttributeView>(texts, Normal),
                                        MakeAttributeRow<CharacterInfoRarityAttributeView>(texts)};
        SceneObject& banner = Row(texts);
        card.bannerText = Share(WriteLine(banner, "", Small, Tone::Dim()));
        if (marketPlaceCard) card.copyAddressBtn = IconButton(banner, "copy", Tone::Quiet());
        card.bannerSceneObject = &banner;
        card.toast = Toast::MakeTemplate(box);
        card.equippedParent = &Icon(texts, "tick", 44)->Owner();

        SceneObject& buttons = FixSize(Column(box), {200, -1});
        if (marketPlaceCard) card.buyButton = Tappable(buttons, "", Tone::Gold());
        if (!marketPlaceCard) card.equipButton = Tappable(buttons, "Play", Tone::Good());
        card.endSaleButton = Tappable(buttons, "End sale", Tone::Bad());
    });
}

void CharacterInfoCard::Initialize(const Item& record) {
    CharacterInfoCardBase::Initialize(record);
    // Nobody buys his own listing, so the price button is hidden for its owner.
    SetVisible(buyButton, !IsSelf());
}

void CharacterInfoCard::Reset() {
    CharacterInfoCardBase::Reset();
    SetVisible(equippedParent, false);
    // A first guess that leaves the selection out. UpdateSelectedState, called from UpdateUI,
    // hides the button again if the player already plays with this champ.
    SetVisible(equipButton, !CharacterInfoData->listed);
}

void CharacterInfoCard::RegisterEvents() {
    CharacterInfoCardBase::RegisterEvents();
    // The price button does the same as the whole card. It isn't hooked up on the player's own
    // champ.
    for (const auto& button : {cardButton, IsSelf() ? nullptr : buyButton})
        if (button) button->onClick.Add(this, &CharacterInfoCard::HandleCardClicked);
    if (equipButton) equipButton->onClick.Add(this, &CharacterInfoCard::HandleEquipButtonClicked);
    if (copyAddressBtn) copyAddressBtn->onClick.Add(this, &CharacterInfoCard::OnCopyAddressClicked);
}

void CharacterInfoCard::UnregisterEvents() {
    CharacterInfoCardBase::UnregisterEvents();
    // Doesn't ask IsSelf, unlike the hooking up, so the handler also goes if the champ has changed
    // hands in between.
    for (const auto& button : {cardButton, buyButton})
        if (button) button->onClick.Remove(this, &CharacterInfoCard::HandleCardClicked);
    if (equipButton) equipButton->onClick.Remove(this, &CharacterInfoCard::HandleEquipButtonClicked);
    if (copyAddressBtn) copyAddressBtn->onClick.Remove(this, &CharacterInfoCard::OnCopyAddressClicked);
}

// ---- how it looks

void CharacterInfoCard::UpdateUI() {
    CharacterInfoCardBase::UpdateUI();
    if (buyButton && !IsSelf()) marketplace::ShowPrice(buyButton, *CharacterInfoData);
    UpdateSelectedState();
}

// Outside the market the text is the same for each champ, since UpdateBanner hides the banner of
// one that isn't listed. On the market it depends on the owner, and "N/A" takes the place of the
// address when the listing has no seller record.
std::string CharacterInfoCard::BannerText() const {
    if (!marketPlaceCard) return "LISTED ON MARKETPLACE";
    if (IsSelf()) return "YOUR LISTING";
    return Fill("SELLER: <font=\"{0}\">{1}</font>", sellerNameFont,
                CharacterInfoData->SellerMarketplaceListingDto ? GetWalletAddress(true) : "N/A");
}

void CharacterInfoCard::UpdateBanner() {
    SetVisible(bannerSceneObject, CharacterInfoData->listed);
    SetText(bannerText, BannerText());
}

void CharacterInfoCard::UpdateSelectedState() { SetActiveButtonState(ItemFacts::IsSelected(CharacterInfoData)); }

void CharacterInfoCard::SetActiveButtonState(bool active) {
    // A listed champ shows neither tick nor button. One that isn't listed shows exactly one of
    // them: the tick if he is active, otherwise "Play".
    SetVisible(equippedParent, active && !CharacterInfoData->listed);
    SetVisible(equipButton, !active && !CharacterInfoData->listed);
}

void CharacterInfoCard::HandleCharacterDeListedOnMarketplace() {
    CharacterInfoCardBase::HandleCharacterDeListedOnMarketplace();
    // While the champ was listed both tick and button were hidden, so the right one has to be
    // brought back.
    if (!CharacterInfoData->listed) UpdateSelectedState();
}

// ---- taps

void CharacterInfoCard::HandleCardClicked() {
    (*CardButtonClicked)(CharacterInfoData->GetCharacterDisplayName(false).Str());
    // A tap on another player's champ asks to buy him. On the player's own market card the tap is
    // passed on to the end sale button, so both run the same handlers.
    if (!IsSelf() && bannerSceneObject) (*BuyButtonClicked)(CharacterInfoData);
    if (IsSelf() && marketPlaceCard && endSaleButton) endSaleButton->onClick();
}

void CharacterInfoCard::HandleEquipButtonClicked() {
    // The tick replaces the button at once, before the new selection is reported and the event
    // goes out.
    SetActiveButtonState(true);
    CharacterDataHandler::CharacterSelectionChanged(CharacterInfoData);
    (*EquipButtonClicked)(this);
}

void CharacterInfoCard::HandleEndSaleButtonClick() {
    // The first name tells from which of the two views the sale is being ended.
    ShowEndSellPopup(marketPlaceCard ? "marketplace_view" : "inventory_view", "inventory_nft_click");
}

void CharacterInfoCard::OnCopyAddressClicked() {
    Clipboard::SetText(GetWalletAddress(false));
    ShowToast(bannerSceneObject, "Copied to Clipboard");
}

}
