/*
 * Asks whether a sale shall end and carries that out. Register stores one template for champs and
 * one for passes; Open picks between them, hands over the record and the analytics names, and
 * fills the popup. Confirming sends the request. Success arrives as the delisting event, which
 * hides the popup, while a failure comes back through OnDelistFailed and either allows another try
 * or leaves a message with a single button.
 */
#include "game/marketplace/sell/ConfirmEndSellPopUp.h"

#include "game/character/CharacterModelInfo.h"
#include "game/character/CharacterModelUtility.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/attributes/CharacterInfoNameAttributeView.h"
#include "game/character/attributes/CharacterInfoPassIdAttributeView.h"
#include "game/character/attributes/CharacterInfoPassNameAttributeView.h"
#include "game/character/attributes/CharacterInfoRarityAttributeView.h"
#include "game/character/grades/CharacterGradesInfo.h"
#include "game/marketplace/ItemPicture.h"
#include "game/marketplace/bi/MarketplaceDeListingBi.h"
#include "game/rewards/popups/PopupChain.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/theme/CollectionHue.h"

namespace marketplace {

using character::CharactersModelInfoUseCase;

namespace {

constexpr const char *ChampTemplate = "popups/end_sale_champ", *PassTemplate = "popups/end_sale_pass";
// The analytics context for passes, where champs mostly give the current trigger source.
constexpr const char* PassTrigger = "bottom_menu";
constexpr const char* Failure = "The NFT was bought moments ago. Please check back in some time.";

bool IsPass(const character::Item& record) { return character::CharacterModelInfo::IsPassType(record->characterType); }

// Both templates call this last, so that the description stands below the picture and the
// attributes.
void FillTexts(ConfirmEndSellPopUp& popup, PopupCard& card) {
    popup.title = card.title;
    popup.descriptionText = Write(card.body, "It goes back to your inventory.", Normal, Tone::Dim());
    popup.cancelButton = Share(Tappable(card.buttons, "Cancel", Tone::Quiet()));
    popup.confirmButton = Share(Tappable(card.buttons, "End Sale", Tone::Bad()));
}

void FillChamp(ConfirmEndSellPopUp& popup, PopupCard& card) {
    popup.cardBackground = Icon(Centered(card.body), "", 300);
    popup.gradesInfo = character::CharacterGradesInfo::Make(card.body, 36);
    popup.attributeViews = {
        character::MakeAttributeRow<character::CharacterInfoNameAttributeView>(Centered(card.body), Large),
        character::MakeAttributeRow<character::CharacterInfoRarityAttributeView>(Centered(card.body))};
    FillTexts(popup, card);
}

// Leaves gradesInfo null, as a pass has no grades; InitializePopup checks for that.
void FillPass(ConfirmEndSellPopUp& popup, PopupCard& card) {
    popup.cardBackground = Icon(Centered(card.body), "", 200);
    popup.attributeViews = {
        character::MakeAttributeRow<character::CharacterInfoPassNameAttributeView>(Centered(card.body), Normal),
        character::MakeAttributeRow<character::CharacterInfoPassIdAttributeView>(Centered(card.body))};
    FillTexts(popup, card);
}

void RegisterAs(const char* address, void (*fill)(ConfirmEndSellPopUp&, PopupCard&)) {
    Templates::Register(address, [fill] {
        // One above the other feature popups, so that it can lie over one of them.
        const CardStyle style{.title = "END THIS SALE?", .order = SortingOrder::FeaturePopup + 1};
        return Ref<SceneObject>(&MakeFeaturePopup<ConfirmEndSellPopUp>("ConfirmEndSellPopUp", style, fill)->Owner());
    });
}

}

void ConfirmEndSellPopUp::Register() {
    RegisterAs(ChampTemplate, FillChamp);
    RegisterAs(PassTemplate, FillPass);
}

void ConfirmEndSellPopUp::Open(const character::Item& record, const std::string& eventName,
                               const std::string& sectionName) {
    const bool isOnMarket = *UiManager::CurrentUiPage == UiPage::Marketplace;
    // This local lives until Open returns, so the area's hue covers both the making and the
    // filling of the popup.
    AreaHue hue(isOnMarket ? inventory::CollectionHue::Market : inventory::CollectionHue::Champs);
    auto popup = rewards::InstantiatePopup<ConfirmEndSellPopUp>(IsPass(record) ? PassTemplate : ChampTemplate);
    // When no popup could be made, nothing is shown or reported.
    if (!popup) return;
    // The market has a copy of the champ, which never hears that its sale has ended.
    character::Item own = character::CharacterModelInfo::Instance()->FindRevealed(record->characterId);
    // If the item isn't found among the player's revealed ones, the given record has to do.
    popup->record_ = own ? own : record;
    popup->biEventName_ = eventName;
    popup->sectionName_ = sectionName;
    popup->Show(0);
    const Text context = IsPass(record) ? PassTrigger : "";
    if (IsPass(record)) popup->SendBi("click", "end_sale", context);
    popup->SendBi("popup", "end_sale", context);
    // The reports above still carry the caller's section. From here on, those of a champ name the
    // place it was opened from, so this can't move up.
    if (!IsPass(record)) popup->sectionName_ = isOnMarket ? "champs" : "sell";
    popup->InitializePopup();
}

void ConfirmEndSellPopUp::OnCreated() {
    confirmButton->onClick.Add(this, &ConfirmEndSellPopUp::OnConfirm);
    cancelButton->onClick.Add(this, &ConfirmEndSellPopUp::OnCancel);
    CharactersModelInfoUseCase::NftDeListedOnMarketplaceEvent->Add(this, &ConfirmEndSellPopUp::OnDelisted);
}

void ConfirmEndSellPopUp::InitializePopup() {
    ShowItemPicture(cardBackground, *record_);
    for (const auto& view : attributeViews) view->SetAttributeData(record_);
    if (gradesInfo) gradesInfo->Initialize(record_, false, 0);
}

void ConfirmEndSellPopUp::OnConfirm() {
    // After a final failure this button reads "OKAY" and only closes the popup.
    if (hasFailed_) return OnCancel();
    const auto& listing = record_->SellerMarketplaceListingDto;
    // A pass without a listing is treated as refused. The code is -1 because 0 would be taken for
    // a lost connection.
    if (!listing && IsPass(record_)) return OnDelistFailed(-1);
    // Keeps a second press from sending the request twice; OnDelistFailed frees the button again.
    confirmButton->interactable = false;
    if (!listing) return;
    // The callback is for failures only. It is bound to the popup's life, since the player can
    // cancel before the answer comes.
    CharactersModelInfoUseCase::Instance()->DeListNFTOnMarketplace(
        std::to_string(listing->UserMarketplaceListingId), WhileAlive(this, &ConfirmEndSellPopUp::OnDelistFailed));
    SendBi("click", "confirm", IsPass(record_) ? Text(PassTrigger) : *UiManager::TriggerSource, "end_sale_pop_up");
}

void ConfirmEndSellPopUp::OnDelistFailed(int64_t code) {
    confirmButton->interactable = true;
    // Code 0 means no connection. The question stays as it was, and the player can confirm again.
    if (code == 0) return CommonPopUps::ShowNoInternetPopup();
    // Any other code is final: the popup turns into a message, and confirmButton becomes its only
    // button.
    hasFailed_ = true;
    title->text = "CAN'T END SALE";
    descriptionText->text = Failure;
    LabelOf(confirmButton)->text = "OKAY";
    SetVisible(cancelButton, false);
    if (IsPass(record_))
        SendBi("popup", "error_message", "end_sale_pop_up", Failure, "OKAY");
    else
        SendBi("popup", "error_message", *UiManager::TriggerSource, "end_sale_pop_up", Failure);
}

/// The event is about any item.
void ConfirmEndSellPopUp::OnDelisted() {
    // When another item's sale ends, this record is still listed and the popup stays open.
    if (!record_->listed) Hide(0);
}

void ConfirmEndSellPopUp::SendBi(const char* eventType, const char* eventValue, const Text& context,
                                 const Text& popupError, const Text& ctaList) const {
    MarketplaceDeListingBi().EndSaleBi(biEventName_, eventType, eventValue, *record_, sectionName_, context, popupError,
                                       ctaList);
}

}
