/*
 * Sells the points that are missing up to the next milestone. Show(handler) takes price, season,
 * milestone number and wanted points from the handler and holds them, so the request is for what
 * the player was shown. step_ goes from Asking to Waiting to Closed and decides which taps and
 * hides still count. The server's answer goes to the handler, which updates the track, and then
 * closes the popup unless patience_ has run out before. OnHideCompleted gives back
 * BattlePassPanel::IsTransitionAllowed, which the handler took before it opened the popup.
 */
#include "game/battlepass/purchase/MilestonePurchasePopup.h"

#include "engine/routine/Calls.h"
#include "game/api/ConnectionManager.h"
#include "game/battlepass/BattlePassPanel.h"
#include "game/battlepass/track/MilestoneHandler.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/presentation/HourGlass.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/layout/RebuildAtEndOfFrame.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/widgets/Patience.h"
#include "game/ui/widgets/Turning.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/fees/InsufficiencyHelper.h"
#include "game/wallet_and_xp/fees/WalletBalanceVerification.h"

namespace battlepass {

using challenges::ChallengeFlowCoordinator;
using namespace wallet_and_xp;

namespace {

void FillPopup(MilestonePurchasePopup& popup, PopupCard& card) {
    card.root.SetActive(false);
    Icon(Centered(card.body), "trophy", 130);
    Write(card.body, "Buy the points that you lack, and reach the next milestone now.");
    SceneObject& price = Centered(card.body);
    popup.purchasePriceIcon = Icon(price, "", 64);
    popup.purchasePriceText = WriteLine(price, "", Title, Tone::Gold());
    popup.rectTransformToRebuild = {&price};
    popup.tooDearText = &Write(card.body, "You don't have enough for this.", Small + 2, Tone::Dim())->Owner();
    popup.confirmButton = Share(Tappable(card.buttons, "CONFIRM", Tone::Gold()));
    popup.confirmButton->onClick.Add(&popup, &MilestonePurchasePopup::OnConfirmClicked);

    popup.animationParent = &Cover(card.content, Tone::Shade, "Waiting")->Owner();
    SceneObject& glass = Pin(Icon(*popup.animationParent, "hourglass")->Owner(), Vec2(0.5f), Vec2(110));
    glass.Add<Turning>();
    popup.hourGlass = glass.Add<HourGlass>();
}

}

Ref<MilestonePurchasePopup> MilestonePurchasePopup::Make() {
    return MakeFeaturePopup<MilestonePurchasePopup>("SkipMilestone", {.title = "Skip Milestone", .close = true},
                                                    FillPopup);
}

// The handler must have an UnlockNextMilestone, which its OnMilestoneBuyClicked checks first. For
// a milestone at 500 points, a player with 380 lacks 120; at 0.5 a point the price is 60.
void MilestonePurchasePopup::Show(Ref<MilestoneHandler> handler) {
    milestoneHandler_ = handler;
    // When patience runs out, the popup closes with the hourglass still on, so the next showing
    // has to clear it.
    UpdateAnimation(false);
    nextMilestoneCost_ = static_cast<float>(handler->RequiredPointsToUnlockNextMilestone()) *
                         ChallengeFlowCoordinator::Instance()->GetChallengePointCost();
    costData_ = PointCostData();
    const auto& record = ChallengeFlowCoordinator::Instance()->currentUserChallengeData;
    season_ = record ? record->seasonChallengeName : Text(ChallengeFlowCoordinator::Instance()->GetSeasonTitle());
    nextMilestoneNum_ = handler->UnlockNextMilestone->MilestoneNum();
    wantedPoints_ = handler->UnlockNextMilestone->RequiredPointsToUnlock();
    Show(0.0f);
    InitializePopup();
}

void MilestonePurchasePopup::Show(float delay) {
    step_ = Step::Asking;
    Owner().SetActive(true);
    PopupBase::Show(delay);
}

void MilestonePurchasePopup::InitializePopup() {
    if (!purchasePriceText) return;
    purchasePriceText->text = ToText(nextMilestoneCost_);
    // Without cost data the balance counts as insufficient, yet the text that says so stays hidden
    // and the button is left as it was.
    hasSufficientBalance_ =
        costData_ && WalletBalanceVerification::HasSufficientBalance(&*costData_, nextMilestoneCost_);
    SetVisible(tooDearText, costData_ && !hasSufficientBalance_);
    if (!costData_) return;
    // Someone who can't pay may still confirm if the insufficiency flow is switched on: the tap
    // then starts that flow instead of a purchase.
    SetButtonInteractable(hasSufficientBalance_ ||
                          GameServices::RemoteConfig().GetBool(RemoteConfig::ENABLE_INSUFFICIENCY_FLOW));
    CurrencyIconConfig::Instance()->LoadCurrencyIcon(*costData_, purchasePriceIcon);
    RebuildLayouts();
}

void MilestonePurchasePopup::UpdateAnimation(bool isWaiting) {
    SetVisible(animationParent, isWaiting);
    if (hourGlass) hourGlass->Show(isWaiting);
}

void MilestonePurchasePopup::RebuildLayouts() { RebuildAtEndOfFrame(*this, rectTransformToRebuild); }

void MilestonePurchasePopup::OnConfirmClicked() {
    // A second tap, or one during the hide, finds another step and does nothing. The step changes
    // only after the checks below, so a missing connection leaves the popup open for another try.
    if (step_ != Step::Asking) return;
    if (!api::ConnectionManager::Instance()->IsInternetAvailable()) return CommonPopUps::ShowNoInternetPopup();
    if (!ChallengeFlowCoordinator::Instance()->GetCurrentActiveChallengeData()) return Hide();
    if (!hasSufficientBalance_) {
        Hide();
        InsufficiencyHelper::Instance()->CheckAndStartFlow(std::nullopt);
        return milestoneHandler_->InsufficientCurrencyPopupBI("insufficient_balance");
    }
    step_ = Step::Waiting;
    // Running out of patience closes the popup but doesn't cancel the request, so OnAnswer may
    // still come later.
    StartRoutine(patience_, CallAfter(Patience, [this] { Hide(); }));
    milestoneHandler_->SkipMilestoneActionBI("CONFIRM");
    UpdateAnimation(true);
    SetButtonInteractable(false);
    // The wanted points travel with the request by value, since a later Show may overwrite
    // wantedPoints_ before the answer arrives.
    challenges::UserChallengeUseCase::Instance()->SkipMilestone(
        {season_, nextMilestoneNum_, DeviceUtils::GetPlatformCode()},
        WhileAlive(this,
                   [this, points = wantedPoints_](const api::NetworkResponse& answer) { OnAnswer(answer, points); }));
}

/// When an answer is lost, the news of what was bought may have come long before.
void MilestonePurchasePopup::OnAnswer(const api::NetworkResponse& answer, int wantedPoints) {
    // With 500 points wanted and 500 already held, a failed answer is passed over: the handler
    // would only report an error for points that the player has.
    bool isKnown = !answer.isSuccess && ChallengeFlowCoordinator::Instance()->GetCurrentCpPoints() >= wantedPoints;
    // The handler hears of late answers too, as it is the one that writes the new points into the
    // season's data.
    if (milestoneHandler_ && !isKnown) milestoneHandler_->OnMilestonePurchaseResponseReceived(answer);
    if (!patience_) return; // the player has gone on, and may have opened it anew
    patience_.Stop();
    UpdateAnimation(false);
    SetButtonInteractable(true);
    Hide();
}

void MilestonePurchasePopup::Hide(float delay) {
    // Only the first call after a showing gets through, so a timeout and an answer can't both
    // start the hide.
    if (std::exchange(step_, Step::Closed) != Step::Closed) PopupBase::Hide(delay);
}

void MilestonePurchasePopup::Dismiss() {
    if (step_ == Step::Asking) Hide();
}

bool MilestonePurchasePopup::OnDeviceBack() {
    Dismiss();
    return true;
}

void MilestonePurchasePopup::OnHideCompleted() {
    // OnConfirmClicked switched the button off, and after a timeout nothing else would switch it
    // on again.
    SetButtonInteractable(true);
    PopupBase::OnHideCompleted();
    Owner().SetActive(false);
    BattlePassPanel::IsTransitionAllowed = true;
}

}
