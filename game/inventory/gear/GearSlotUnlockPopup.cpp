/*
 * Sells the player a gear slot and reports the result. `Initialize` keeps the champ and the slot's
 * data, shows the popup and fills in icon and price. A tap on the unlock button sends a single
 * request, whose answer updates the stored champ and raises `OnGearSlotUnlocked`, or shows a
 * failure. Closing, by whichever way, ends in `OnHideCompleted`, which tells the listeners and
 * destroys the object.
 */
#include "game/inventory/gear/GearSlotUnlockPopup.h"

#include "engine/routine/Calls.h"
#include "game/api/GenericErrorParam.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/fue/FueManager.h"
#include "game/gear/GearSlotsIconConfig.h"
#include "game/gear/GearUtility.h"
#include "game/inventory/bi/GearBi.h"
#include "game/rewards/Glitter.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/theme/CollectionHue.h"
#include "game/ui/widgets/Patience.h"

namespace inventory {

namespace {

constexpr const char* UNLOCK_BUTTON_TEXT_FORMAT = "UNLOCK FOR {0}";

void ShowFailure(const api::NetworkResponse& answer) {
    // A response code of 0 means that no answer arrived, so it is told as a lost connection.
    if (answer.responseCode == 0) return CommonPopUps::ShowNoInternetPopup();
    api::GenericErrorParam error;
    // The server's own wording is shown only if the answer can be read and has a detail; anything
    // else gets the general message.
    if (!TryReadJson(answer.data, error) || error.detail.empty()) return CommonPopUps::ShowSomethingWentWrong();
    PopUp::Show({.type = PopUpTypes::YES, .heading = "Slot Still Locked", .message = error.detail, .yesString = "OK"});
}

void FillPopup(GearSlotUnlockPopup& popup, PopupCard& card) {
    // Stays off while it has no data; `Show` switches it on.
    card.root.SetActive(false);
    popup.closeButton = card.close;
    popup.gearDefaultIconImage = rewards::ShiningIcon(card.body, "", 200, Tone::Accent());
    Write(card.body, "Your champ can wear more");
    popup.playStyleAttributeView =
        character::MakeAttributeRow<character::CharacterInfoPlayStyleAttributeView>(Centered(card.body));
    popup.unlockButton = Share(Tappable(card.buttons, "UNLOCK", Tone::Gold()));
    popup.unlockButtonText = LabelOf(popup.unlockButton);
}

}

void GearSlotUnlockPopup::Register() {
    Templates::Register(Template, [] {
        AreaHue hue(CollectionHue::Champs);
        const CardStyle style{.title = "UNLOCK GEAR SLOT", .close = true};
        return Ref<SceneObject>(&MakeFeaturePopup<GearSlotUnlockPopup>("UnlockGearSlot", style, FillPopup)->Owner());
    });
}

void GearSlotUnlockPopup::Initialize(const character::Item& champ,
                                     std::shared_ptr<const gear::LockedGearSlotData> lockedGearSlotData) {
    // Both are stored before `Show`, which reads `InsufficientFunds` to decide about the close
    // button.
    characterData_ = champ;
    lockedGearSlotData_ = std::move(lockedGearSlotData);
    playStyleAttributeView->SetAttributeData(champ);
    Show(0);
    SetSprite(gearDefaultIconImage,
              GearSlotsIconConfig::SharedIcon(gear::GearUtility::ConvertToGearCategory(lockedGearSlotData_->SubType)));
    unlockButtonText->text = Fill(UNLOCK_BUTTON_TEXT_FORMAT, lockedGearSlotData_->UnlockAmount);
    unlockButton->onClick.Add(this, &GearSlotUnlockPopup::OnUnlockButtonClicked);
    // Without enough funds the price can still be read, but the button can't be tapped.
    unlockButton->interactable = !lockedGearSlotData_->InsufficientFunds;
}

/// A new player can't leave without his first slot, if the guide has just pointed at it.
void GearSlotUnlockPopup::Show(float delay) {
    const fue::FueManager& steps = *fue::FueManager::Instance();
    // Has to be read before the event below is raised, or the step would no longer be running and
    // the player would never count as led.
    const bool isLed = steps.IsStepRunning(Constant::FUE_GEAR_SLOT_UNLOCK) &&
                       steps.IsStillToCome(Constant::FUE_GEAR_EQUIP_POST_SLOT_UNLOCK);
    (*OnPopupOpened)(); // which ends that step
    Owner().SetActive(true);
    PopupBase::Show(delay);
    // A led player gets no close button, except when he can't pay: the unlock button is disabled
    // then, and he would have no way out.
    SetVisible(closeButton, !isLed || lockedGearSlotData_->InsufficientFunds);
}

void GearSlotUnlockPopup::OnUnlockButtonClicked() {
    // Only the first tap passes. The flag isn't reset, because each answer, good or bad, closes
    // the popup.
    if (std::exchange(isWaiting_, true)) return;
    GearSubType slot = lockedGearSlotData_->SubType;
    GearBi().SendGearSlotUnlockBi("confirm", slot, *characterData_);
    SetInteractable(unlockButton, false);
    // If the answer is slow, the close button appears even for a led player, so he isn't held by a
    // request that hangs.
    StartRoutine(CallAfter(Patience, [this] { SetVisible(closeButton, true); }));
    // What was paid for counts, also when the popup is gone by then.
    auto onAnswer = [champ = characterData_, slot, popup = Ref(this)](const api::NetworkResponse& answer) {
        // Works from the captured champ and slot and doesn't touch the popup, which may be
        // destroyed by now; only hiding needs it, hence the check.
        OnAnswer(champ, slot, answer);
        if (popup) popup->Hide(0);
    };
    character::CharactersModelInfoUseCase::Instance()->UnlockGearSlot(
        characterData_->characterId, characterData_->characterType, EnumName(slot), onAnswer);
}

void GearSlotUnlockPopup::OnAnswer(const character::Item& champ, GearSubType slot, const api::NetworkResponse& answer) {
    if (!answer.isSuccess) {
        CustomLogger::LogError("Failed to unlock gear slot");
        return ShowFailure(answer);
    }
    GearBi().SendGearSlotUnlockBi("success", slot, *champ);
    // The store is updated before the event, so listeners that look the champ up find the slot
    // open.
    character::CharacterModelInfo::Instance()->UpdateCharacterDataPostGearSlotUnlock(answer);
    (*OnGearSlotUnlocked)();
}

void GearSlotUnlockPopup::Hide(float delay) {
    // The close button and a late answer may both ask for this; only the first request starts the
    // hiding.
    if (!std::exchange(isHiding_, true)) PopupBase::Hide(delay);
}

void GearSlotUnlockPopup::OnHideCompleted() {
    // Listeners are told while the object still exists; destroying it is the last step.
    OnPopupClosed();
    Destroy(&Owner());
}

}
