/*
 * Shows one piece of gear in full and leads on to upgrading, scrapping, minting and its abilities.
 * One popup is kept in `shared_` and used again: `Open` hands it a piece, `Show` adds the
 * listeners and fills it, and `OnHideCompleted` takes the listeners off and switches it off. The
 * piece in `gearInfoData_` is what the display, the fee, the reports and the popups opened from
 * here go by. A confirmed upgrade replaces it and fills the popup anew.
 */
#include "game/inventory/gear/popups/GearDetailsPopup.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharacterModelUtility.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/fue/FueManager.h"
#include "game/gear/ShownAbilities.h"
#include "game/inventory/bi/GearBi.h"
#include "game/inventory/champ/scrap/GearScrapPopup.h"
#include "game/inventory/gear/GearEvents.h"
#include "game/inventory/gear/popups/GearAbilitiesPopup.h"
#include "game/inventory/gear/popups/GearGradeInfo.h"
#include "game/inventory/gear/popups/GearPicture.h"
#include "game/inventory/gear/popups/GearUpgradePopup.h"
#include "game/inventory/gear/popups/GearWearer.h"
#include "game/rewards/popups/PopupChain.h"
#include "game/ui/OptionalParts.h"

namespace inventory {

using character::ItemFees;

namespace {

// How long the confetti object stays visible once its delay is over.
constexpr double ConfettiSeconds = 2.5;

}

void GearDetailsPopup::Open(const Item& gear, const Item& champ, const std::string& triggerSource) {
    if (!*shared_) shared_ = rewards::InstantiatePopup<GearDetailsPopup>(Template);
    // A popup that is still active is left alone, so a second call can't swap the piece under the
    // player's hands.
    if (*shared_ && !(*shared_)->Owner().ActiveSelf()) (*shared_)->Initialize(gear, champ, triggerSource);
}

void GearDetailsPopup::Initialize(const Item& gear, const Item& champ, const std::string& triggerSource) {
    triggerSource_ = triggerSource;
    eventName_ = EventNameOf(triggerSource);
    gearInfoData_ = gear;
    currentCharacterModelData_ = champ;
    // The fields above have to be set by now, since `Show` reads the piece to fill the popup and
    // reports with the event name and source.
    Show();
    GearBi(eventName_).SendManagePopupBi(triggerSource_, *gearInfoData_, "upgrade,scrap,mint");
}

void GearDetailsPopup::Show() {
    // Each listener added in this method has its `Remove` in `OnHideCompleted`. The popup lives on
    // between showings, so an addition without its counterpart would still be there at the next
    // one.
    GearEvents::OnGearUpgradeConfirm->Add(this, &GearDetailsPopup::OnGearUpgradeConfirm);
    GearEvents::OnGearScrapConfirm->Add(this, &GearDetailsPopup::ClosePopUp);
    GearUpgradePopup::HideDetailsPopup->Add(this, &GearDetailsPopup::ClosePopUp);
    // What a champ wears has to come off first.
    scrapButton->interactable =
        !gearInfoData_->gearParentId &&
        !fue::FueManager::Instance()->IsStillToCome(Constant::FUE_CHARACTER_PANEL_CLOSE_TAPPY_FINGER_STEP);
    scrapButtonText->SetAlpha(scrapButton->interactable ? 1 : 0.5f);
    PopulateUpgradeFeeList();
    PopulateData();
    Owner().SetActive(true);
    // This is the overload that takes a number, not a call of this method by itself.
    Show(0);
    HighlightHeader();
    upgradeButton->onClick.Add(this, &GearDetailsPopup::OnUpgradeButtonClick);
    scrapButton->onClick.Add(this, &GearDetailsPopup::OnScrapButtonClick);
    mintButton->onClick.Add(this, &GearDetailsPopup::OnMintButtonClick);
    abilitiesButton->onClick.Add(this, &GearDetailsPopup::ShowGearAbilitiesPopup);
}

void GearDetailsPopup::PopulateUpgradeFeeList() {
    // A piece at its highest grade has no next price, and the button that would show one is
    // hidden.
    if (gearInfoData_->IsGradeFullyMaxed()) return;
    upgradeFeeList_ = (*ItemFees::Current)->GetGearUpgradeFees(*gearInfoData_);
    CheckForSufficientFunds();
}

void GearDetailsPopup::CheckForSufficientFunds() {
    bool canPay = (*ItemFees::Current)->CanPay(upgradeFeeList_);
    bool leadsToShop = GameServices::RemoteConfig().GetBool(RemoteConfig::ENABLE_INSUFFICIENCY_FLOW);
    // The warning colour appears only if he can't pay and the shop flow is off. With the flow on,
    // the usual colour stays, as a tap can still lead somewhere.
    SetColor(upgradeButtonText, canPay || leadsToShop ? updateButtonTextDefaultColor : insufficientCurrencyTextColor);
    // Reported whatever the colour, at each showing and again after an upgrade, if the next grade
    // costs more than he has.
    if (!canPay)
        GearBi(eventName_).SendGearUpgradeBi("state_change", "insufficient_balance", triggerSource_, *gearInfoData_);
}

// ---- what it shows

void GearDetailsPopup::PopulateData() {
    const character::CharacterModelInfoData& gear = *gearInfoData_;
    GearWearer wearer = WearerOf(gearInfoData_, currentCharacterModelData_);
    SetVisible(equippedObject, wearer == GearWearer::ShownChamp);
    SetVisible(equippedByNonActiveObject, wearer == GearWearer::OtherChamp);
    // Filling the popup never starts the confetti, so a piece that was already at its highest
    // grade opens quietly.
    CheckAndUpdateGearUpgradeStatus(false);

    auto config = gear.CharacterConfig();
    gearNameText->text = gear.GetCharacterDisplayName(false).Str();
    collectionNameText->text = gear.nftSetId.Str();
    SetVisible(collectionNameText, !gear.nftSetId.IsEmpty());
    gearGradesInfo->Initialize(gearInfoData_, false);
    rarityText->text = character::CharacterModelUtility::GetRarityAsString(gear);
    SetVisible(seasonText, gear.seasonId != 0);
    seasonText->text = Fill("{0} {1}", "Season", gear.seasonId);
    playStyleView->SetAttributeData(gearInfoData_);
    SetVisible(playStyleView, !gear.GetNftPlayStyle().empty());
    ShowGearPicture(gearImage, gear);
    gearDescriptionText->text = config && config->display ? config->display->Description.Str() : "";
    // A description that merely repeats the name is hidden.
    SetVisible(gearDescriptionText, gearDescriptionText->text != gearNameText->text);
    SetGearAbilityStats();
}

void GearDetailsPopup::SetGearAbilityStats() {
    auto abilities = gear::ShownAbilities(*gearInfoData_);
    for (size_t i = 0; i < gearAbilityStats.size(); ++i) {
        const Ref<GearReward>& row = gearAbilityStats[i];
        // The rows are fixed in number. With four rows and two abilities the last two are hidden,
        // and with more abilities than rows the rest don't appear.
        SetVisible(row, i < abilities.size());
        if (i >= abilities.size()) continue;
        const std::string& id = abilities[i].id;
        row->ShowAbility(id);
        row->Initialize(GearReward::IconOf(id), gear::AbilityLevel(*gearInfoData_, id), 0, -1, 0, 0);
    }
}

void GearDetailsPopup::CheckAndUpdateGearUpgradeStatus(bool shouldPlayVFX) {
    bool isMaxed = gearInfoData_->IsGradeFullyMaxed();
    SetVisible(fullyUpgradedText, isMaxed);
    SetVisible(upgradeButton, !isMaxed);
    // The handle in `confetti_` lets the closing popup stop the routine halfway.
    if (isMaxed && shouldPlayVFX) StartRoutine(confetti_, PlayConfetti());
}

Routine GearDetailsPopup::PlayConfetti() {
    co_await Seconds(onFullyUpgradeConfettiFXDelay);
    SetVisible(confirmParticleEffect, true);
    co_await Seconds(ConfettiSeconds);
    // A routine stopped during the wait above never gets here, which is why `OnHideCompleted`
    // hides the effect as well.
    SetVisible(confirmParticleEffect, false);
}

// ---- buttons

void GearDetailsPopup::SendClick(const char* button) const {
    GearBi(eventName_).SendManagePopupCtaClickBi(triggerSource_, *gearInfoData_, button);
}

void GearDetailsPopup::OnUpgradeButtonClick() {
    if (IsCovered()) return;
    auto popup = rewards::InstantiatePopup<GearUpgradePopup>(GearUpgradePopup::Template);
    if (!popup) return;
    // Remembers which popup was opened from here last. The scrap and abilities buttons do the
    // same.
    opened_ = popup;
    // A fetch may have brought a higher grade, and with it another price.
    popup->Initialize(gearInfoData_, (*ItemFees::Current)->GetGearUpgradeFees(*gearInfoData_), triggerSource_);
    // Sent only once the popup exists, so a tap that opened nothing isn't counted.
    SendClick("upgrade");
}

void GearDetailsPopup::OnScrapButtonClick() {
    if (IsCovered()) return;
    auto popup = rewards::InstantiatePopup<character::GearScrapPopup>(character::GearScrapPopup::Template);
    if (!popup) return;
    opened_ = popup;
    popup->Show(gearInfoData_, triggerSource_);
    SendClick("scrap");
}

void GearDetailsPopup::OnMintButtonClick() {
    // Unlike the other buttons this one reports each tap, even when the notice is already up.
    SendClick("mint");
    // One notice at a time: while `toast_` is still set, further taps add no copy.
    if (toast_ || !toastTemplate) return;
    toast_ = Clone(toastTemplate, toastTemplate->Owner().Parent());
    toast_->Initialize("Coming Soon", toastDisplayDuration, nullptr);
    toast_->Owner().SetActive(true);
}

void GearDetailsPopup::ShowGearAbilitiesPopup() {
    if (IsCovered()) return;
    // Made directly and not through `GearAbilitiesPopup::Open`, so the popup that one keeps in
    // `open_` plays no part here.
    auto popup = rewards::InstantiatePopup<GearAbilitiesPopup>(GearAbilitiesPopup::Template);
    if (!popup) return;
    opened_ = popup;
    popup->Initialize(gearInfoData_, currentCharacterModelData_);
}

void GearDetailsPopup::OnGearUpgradeConfirm(const Item& updated) {
    // The answer may have come so late that he looks at another piece.
    if (updated->characterId != gearInfoData_->characterId) return;
    // Replaced before the calls below, as they take the fee, grade and texts from this field.
    gearInfoData_ = updated;
    PopulateUpgradeFeeList();
    PopulateData();
    GearBi(eventName_).SendGearUpgradeBi("state_change", "grade_updated", triggerSource_, *gearInfoData_);
    // `PopulateData` has already swapped the button for the text if this was the last grade. This
    // second call is there for the confetti, which it starts only in that case.
    CheckAndUpdateGearUpgradeStatus(true);
}

// ---- the end

bool GearDetailsPopup::OnDeviceBack() {
    ClosePopUp();
    return true;
}

void GearDetailsPopup::ClosePopUp() {
    // Closing can be asked for by the back button, a scrapped piece or the upgrade popup. Without
    // this check a second request during the hiding would run the callback and send the report
    // again.
    if (IsLeaving()) return;
    Hide(0);
    (*onCloseGearDetailsPopup)();
    UnHighlightHeader();
    SendClick("close");
}

// Runs when the hiding is over, not when it starts, so the listeners stay on until then.
void GearDetailsPopup::OnHideCompleted() {
    GearEvents::OnGearUpgradeConfirm->Remove(this, &GearDetailsPopup::OnGearUpgradeConfirm);
    GearEvents::OnGearScrapConfirm->Remove(this, &GearDetailsPopup::ClosePopUp);
    GearUpgradePopup::HideDetailsPopup->Remove(this, &GearDetailsPopup::ClosePopUp);
    upgradeButton->onClick.Remove(this, &GearDetailsPopup::OnUpgradeButtonClick);
    scrapButton->onClick.Remove(this, &GearDetailsPopup::OnScrapButtonClick);
    mintButton->onClick.Remove(this, &GearDetailsPopup::OnMintButtonClick);
    abilitiesButton->onClick.Remove(this, &GearDetailsPopup::ShowGearAbilitiesPopup);
    // The notice is a copy placed beside its template, made anew when needed, so it is deleted and
    // not kept for the next showing.
    if (toast_) toast_->Delete();
    // Stopped before the effect is hidden, or the routine could switch it on again afterwards.
    confetti_.Stop();
    SetVisible(confirmParticleEffect, false);
    // Only switched off, not destroyed: `Open` looks at this very state to see whether it may use
    // the popup again.
    Owner().SetActive(false);
}

}
