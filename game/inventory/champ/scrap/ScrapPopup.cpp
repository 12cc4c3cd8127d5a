/*
 * Runs a scrap from the promise to the collected rewards, for champs and gear alike. A subclass
 * calls Prepare and InitializeRewards; a confirmation sends the request and holds the popup. A
 * good answer goes first to the subclass's Keep function and then to the animation, and
 * OnRewardsCollected closes the popup at the end. A null answer gives the popup back to the
 * player.
 */
#include "game/inventory/champ/scrap/ScrapPopup.h"

#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/ScrapResponseModel.h"
#include "game/inventory/champ/scrap/GearScrapRewardPopup.h"
#include "game/inventory/champ/scrap/ScrapAnimationHandler.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/popup/PopUp.h"

namespace character {

void ScrapPopup::Prepare(const Item& item, const std::string& triggerSource) {
    infoData_ = item;
    triggerSource_ = triggerSource;
    confirmButton->onClick.Add(this, &ScrapPopup::OnConfirmButtonClick);
}

// Null and an empty list are treated alike. The rows are sized by the promised rewards, whose
// number can differ from that of the given ones.
void ScrapPopup::InitializeRewards(const gameContent::Costs* rewards) {
    bool isAny = rewards && !rewards->empty();
    SetVisible(noRewardsText, !isAny);
    SetVisible(rewardsContainer, isAny);
    if (!isAny) return;
    auto promised = PromisedRewards(*rewards, ScrapRange::FromSettings());
    rows.Begin(promised.size());
    for (size_t i = 0; i < promised.size(); ++i) AddReward(promised[i], rows.RowOf(i));
}

void ScrapPopup::SetInputs(bool interactable) {
    SetInteractable(confirmButton, interactable);
    SetInteractable(closeButton, interactable);
}

void ScrapPopup::OnConfirmButtonClick() {
    // Keeps a second tap from sending another request for the same item.
    if (IsHeld() || IsLeaving()) return;
    SetInputs(false);
    HoldUntilAnswer(closeButton);
    // Item, trigger and Keep function are copied into the callback, so the collection is updated
    // even if the popup has gone; only the display needs the popup.
    auto onAnswer = [popup = Ref(this), keep = Keeper(), item = infoData_,
                     trigger = triggerSource_](const Answer& answer) {
        if (answer) keep(item, trigger, *answer);
        if (popup && !popup->IsLeaving()) popup->HandleScrapResponse(answer);
    };
    CharactersModelInfoUseCase::Instance()->ScrapNFT(infoData_->characterId, infoData_->characterType, onAnswer);
    SendConfirmBi();
}

void ScrapPopup::HandleScrapResponse(const Answer& answer) {
    if (!answer) {
        ShowScrapFailed();
        CustomLogger::LogError(Fill("{0} Scrap Failed, {1} scrap response is null",
                                    infoData_->IsGear() ? "Gear" : "Champ", infoData_->IsGear() ? "gear" : "champ"));
        SetInputs(true);
        return LetGo();
    }
    isScrapped_ = true;
    SetInputs(false);
    Hold();
    // The cards have to exist before the animation copies their icons. With no rewards this is
    // skipped, and the animation ends in OnNothingToCollect instead.
    if (!answer->rewards.empty())
        scrapRewardCollectionPopup->Show(infoData_, answer->rewards, triggerSource_,
                                         WhileAlive(this, &ScrapPopup::OnRewardsCollected));
    scrapAnimationHandler->Initialize();
}

void ScrapPopup::OnRewardsCollected() {
    Hide(0);
    UnHighlightHeader();
    LetGo();
}

// Returns true also while the popup is held and stays open.
bool ScrapPopup::OnDeviceBack() {
    if (!IsHeld()) ClosePopUp();
    return true;
}

void ScrapPopup::OnHideCompleted() { Destroy(&Owner()); }

void ScrapPopup::ShowScrapFailed() {
    PopUp::Show({.type = PopUpTypes::YES,
                 .heading = "Oops...",
                 .message = "We got our wires mixed up. We are working on it, please check back later.",
                 .yesString = "OKAY"});
}

}
