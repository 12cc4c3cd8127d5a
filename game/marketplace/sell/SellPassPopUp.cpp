/*
 * Shows one pass of the player in a popup and lets him sell it there. Open makes the popup from
 * the registered template, stores the pass and its earlier listing, and then fills the texts and
 * hands the pass to PassesSellInfo, which runs the sale itself. The sale panel is hidden behind a
 * CanvasGroup until SELL is pressed, or fades in by itself when the pass is already listed. Events
 * about delisted and sold items close the popup, and OnPopupHideComplete tells the rest of the
 * game once it is gone.
 */
#include "game/marketplace/sell/SellPassPopUp.h"

#include "engine/routine/Calls.h"
#include "engine/tween/Tween.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/attributes/CharacterInfoPassIdAttributeView.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/marketplace/ItemPicture.h"
#include "game/marketplace/sell/ListedInfo.h"
#include "game/marketplace/sell/ListingButtonInfo.h"
#include "game/marketplace/sell/PassesSellInfo.h"
#include "game/marketplace/sell/PreSaleInfo.h"
#include "game/rewards/popups/PopupChain.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/layout/AboveKeyboard.h"
#include "game/ui/theme/CollectionHue.h"

namespace marketplace {

using character::CharacterModelInfo;
using character::CharactersModelInfoUseCase;

namespace {

constexpr const char* Template = "popups/sell_pass";

void Fill(SellPassPopUp& popup, PopupCard& card) {
    popup.title = card.title;
    popup.cardImage = Icon(Centered(card.body), "", 180);
    popup.characterAttributeViews = {
        character::MakeAttributeRow<character::CharacterInfoPassIdAttributeView>(Centered(card.body))};
    popup.descriptionText = Write(card.body, "", Normal, Tone::Dim());
    SceneObject& overlay = Column(card.body, {.gap = 16});
    popup.sellOverlayGroup = overlay.Add<CanvasGroup>();
    // All three parts are built straight into the overlay, so the one CanvasGroup fades and blocks
    // them together.
    popup.sellInfo = overlay.Add<PassesSellInfo>([&](PassesSellInfo& info) {
        info.preSaleInfo = PreSaleInfo::Make(overlay);
        info.listedInfo = ListedInfo::Make(overlay);
        info.listingButtonInfo = ListingButtonInfo::Make(overlay, "");
    });
    popup.cancelButton = Share(Tappable(card.buttons, "Cancel", Tone::Quiet()));
    popup.sellButton = Share(Tappable(card.buttons, "SELL", Tone::Gold()));
    card.card.Add<AboveKeyboard>();
}

}

void SellPassPopUp::Register() {
    Templates::Register(Template, [] {
        return Ref<SceneObject>(&MakeFeaturePopup<SellPassPopUp>("SellPassPopUp", {.title = "PASS"}, &Fill)->Owner());
    });
}

Ref<SellPassPopUp> SellPassPopUp::Open(const character::Item& pass) {
    AreaHue hue(inventory::CollectionHue::Champs);
    auto popup = rewards::InstantiatePopup<SellPassPopUp>(Template);
    if (!popup) return nullptr;
    // Has to be set before InitializePopup, which dereferences it without a check.
    popup->currentInfoData_ = pass;
    // An unlisted pass may still carry the listing of an earlier sale, and OnDelisted must not
    // take that one for a sale that ended just now. For a pass on sale null is kept, so the
    // listing it has when the sale ends differs from it.
    popup->firstListing_ = pass->listed ? nullptr : pass->SellerMarketplaceListingDto;
    popup->Show(0);
    popup->InitializePopup();
    return popup;
}

void SellPassPopUp::OnCreated() {
    sellButton->onClick.Add(this, &SellPassPopUp::OnSellClicked);
    cancelButton->onClick.Add(this, &SellPassPopUp::OnCancel);
    CharactersModelInfoUseCase::NftDeListedOnMarketplaceEvent->Add(this, &SellPassPopUp::OnDelisted);
    CharactersModelInfoUseCase::NftSoldMsgEvent->Add(this, &SellPassPopUp::OnSold);
}

void SellPassPopUp::InitializePopup() {
    std::string type = currentInfoData_->characterType.Str();
    bool isListed = currentInfoData_->listed;
    title->text = TitleOf(type);
    descriptionText->text = DescriptionOf(type);
    ShowItemPicture(cardImage, *currentInfoData_);
    for (const auto& view : characterAttributeViews) view->SetAttributeData(currentInfoData_);
    sellButton->interactable = !isListed;
    // A duration of 0 switches the panel off at once. For a listed pass it then fades in after
    // half of the popup's own show tween.
    DisplaySellOverlay(false, 0);
    if (isListed) StartRoutine(CallAfter(showTweenDuration / 2, [this] { DisplaySellOverlay(true, 0.1); }));
    sellInfo->Initialize(currentInfoData_, "inventory_view");
}

std::string SellPassPopUp::TitleOf(const std::string& characterType) {
    if (!CharacterModelInfo::IsPassType(characterType)) return "Unknown Pass";
    // Any pass type other than MINT_PASS gets the gear title, so a new type would need its own
    // case here and in DescriptionOf.
    return characterType == "MINT_PASS" ? "CHAMP\nRECRUIT PASS" : "GEAR\nRECRUIT PASS";
}

std::string SellPassPopUp::DescriptionOf(const std::string& characterType) {
    if (!CharacterModelInfo::IsPassType(characterType)) return "N/A";
    bool isForChamps = characterType == "MINT_PASS";
    std::string text =
        GameServices::RemoteConfig().GetString(isForChamps ? RemoteConfig::CHAMP_RECRUIT_PASS_SELL_DESCRIPTION
                                                           : RemoteConfig::GEAR_MINT_PASS_SELL_DESCRIPTION);
    // An empty remote text means that the built-in one below is used.
    if (!text.empty()) return text;
    return isForChamps
               ? "A Champ Recruit Pass is required to recruit (mint) a new Champ when all other conditions are met."
               : "A Gear Mint Pass is required to mint a piece of gear when all other conditions are met.";
}

void SellPassPopUp::OnSellClicked() {
    sellButton->interactable = false;
    DisplaySellOverlay(true, 0.1);
}

void SellPassPopUp::DisplaySellOverlay(bool show, double duration) {
    SceneObject& overlay = sellOverlayGroup->Owner();
    // Hiding the panel later doesn't bring these two back: within one popup the step from
    // description to sale goes one way.
    if (show) {
        SetVisible(sellButton, false);
        SetVisible(descriptionText, false);
    }
    // Set at once and not after the fade, so a panel that is fading out takes no more presses.
    sellOverlayGroup->interactable = sellOverlayGroup->blocksTouches = show;
    if (duration <= 0) {
        sellOverlayGroup->alpha = show ? 1 : 0;
        return overlay.SetActive(show);
    }
    // An inactive object would show nothing of the fade. After a fade to 0 the panel stays active,
    // but unseen and without touches.
    overlay.SetActive(true);
    Tween::Fade(sellOverlayGroup, show ? 1 : 0, duration);
}

/// The event is about any item.
void SellPassPopUp::OnDelisted() {
    // When another item's sale ends, an unlisted pass still has firstListing_ and a listed one
    // still counts as listed, so the popup stays open in both cases.
    if (!currentInfoData_->listed && currentInfoData_->SellerMarketplaceListingDto != firstListing_) Hide(0);
}

void SellPassPopUp::OnSold(const character::NftMarketplaceListingDto& listing) {
    if (listing.CharacterId == currentInfoData_->characterId) Hide(0);
}

void SellPassPopUp::Hide(float delay) {
    // The check matters because a fade with a duration above 0 activates the panel, even one that
    // was never shown. Half the time lets it vanish before the popup does.
    if (sellOverlayGroup->alpha > 0) DisplaySellOverlay(false, hideTweenDuration / 2);
    PopupBase::Hide(delay);
}

// Listeners are called before Close, while the popup still holds the pass.
void SellPassPopUp::OnHideCompleted() {
    (*OnPopupHideComplete)(currentInfoData_);
    Close();
}

}
