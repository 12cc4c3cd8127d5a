/*
 * Keeps one widget in step with its event by showing one of three views: open, locked or closed.
 * DetermineEventState works out the state from the event, and UpdateEventView carries out the
 * change, moving the reward block along with it. Initialize must run before the rest, since nearly
 * everything reads the event through selectModeData_. After that, changes of status, changes of
 * the entry index and marketplace sales drive the updates. Guided steps may force a view or hide
 * the timer, and ResetEvent returns the widget to what the event says.
 */
#include "game/launchpad/spare/modes/SelectModeEvent.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/TouchReceiver.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/EnumExtensions.h"
#include "game/fue/FueHandler.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/widgets/Lift.h"

namespace launchpad {

using gameContent::EventDisplayStatus;

namespace {

bool IsOver(EventDisplayStatus status) {
    using enum EventDisplayStatus;
    return status == notToDisplay || status == result || status == concluded;
}

}

void SelectModeEvent::Initialize(gameContent::SelectModeType modeType, std::shared_ptr<Sprite> modeIcon,
                                 EventPtr battleEvent, LockedCallback lockedEventClickedCallback) {
    selectModeData_ =
        std::make_shared<launchpad::SelectModeData>(modeType, std::move(modeIcon), battleEvent, Ref(this));
    // Kept so that ResetTimer can put back the event's own setting after ForceTimerOff has
    // overwritten it.
    timerShowing_ = battleEvent->hideEndTime;
    statusChanges_ = battleEvent->OnEventStatusChanged.Add(
        WhileAlive(this, [this](EventDisplayStatus status, bool) { OnStatusChanged(status); }));
    entryChanges_ = battleEvent->OnEntryFeeIndexChanged.Add(WhileAlive(this, &SelectModeEvent::SetEntryFee));
    // Some locks ask for an NFT, so a sale can change whether the event is unlocked.
    sales_ = character::CharactersModelInfoUseCase::NftSoldMsgEvent->Add(
        WhileAlive(this, [this](const character::NftMarketplaceListingDto&) { DetermineEventState(); }));

    Owner().name = EnumExtensions::GetDisplayName(Tier);
    Place().SetLocalScale(1);
    // An empty callback leaves an earlier one in place.
    if (lockedEventClickedCallback) lockedEventClickedCallback_ = std::move(lockedEventClickedCallback);
    openView.HideTimerOnEvent = lockedView.HideTimerOnEvent = closedView.HideTimerOnEvent = HideTimerOnEvent;
    openTaps_ = openView.button->onClick.Add([this] { OnOpenClicked(); });
    lockedTaps_ = lockedView.button->onClick.Add([this] {
        if (lockedEventClickedCallback_) lockedEventClickedCallback_(this);
    });

    // The state starts as Open, so for an open event this changes nothing and doesn't call Show;
    // its timer starts with the first UpdateTimer, which the card calls once its widgets are made.
    DetermineEventState();
    SetPlayerReward();
    SetEntryFee();
    // The subscription reports changes from now on. This call covers an event that is over
    // already, and hides it if it comes at intervals.
    OnStatusChanged(battleEvent->GetEventStatus());
}

// ---- the state

void SelectModeEvent::DetermineEventState() {
    gameContent::BattleEvent& event = *CurrentBattleEvent();
    // Checked before the locks: an event that is locked and also out of attempts shows as closed.
    if (IsOver(event.GetEventStatus()) || event.MaxAttemptExpired()) return SwitchToClosedView();
    UpdateEventView(event.CheckIfEventIsUnlocked() ? EventState::Open : EventState::Locked);
}

void SelectModeEvent::OnStatusChanged(EventDisplayStatus status) {
    // Reacts to endings alone. Coming back from the closed view is left to DetermineEventState.
    if (!IsOver(status)) return;
    SwitchToClosedView();
    if (CurrentBattleEvent()->IsIntervalBasedEvent()) Owner().SetActive(false);
}

SelectModeEventView& SelectModeEvent::CurrentView() {
    if (eventState_ == EventState::Closed) return closedView;
    if (eventState_ == EventState::Locked) return lockedView;
    return openView;
}

void SelectModeEvent::UpdateEventView(EventState state) {
    // A repeated state does nothing, so the view isn't shown again and its countdown isn't
    // restarted.
    if (state == eventState_) return;
    // Must come before the assignment, since CurrentView goes by eventState_: here it gives the
    // old view, and below the new one.
    CurrentView().Hide();
    eventState_ = state;
    if (state == EventState::Locked) SetInteractable(lockedView.button, true);
    if (state == EventState::Open) SetInteractable(openView.button, true);
    MoveRewardBlock();
    CurrentView().Show(CurrentBattleEvent());
}

// First returns the block to the widget's root, where it stays on top for the open view. For the
// other two it then takes the place of the view's tint among its siblings and pushes the tint one
// further, say from 2 to 3, so that the tint is drawn over the reward.
void SelectModeEvent::MoveRewardBlock() {
    rewardContainer->SetParent(&Owner());
    rewardContainer->SetAsLastSibling();
    if (eventState_ == EventState::Open) return;
    SceneObject& tint = (eventState_ == EventState::Locked ? lockedView.tintBG : closedView.tintBG)->Owner();
    rewardContainer->SetParent(tint.Parent());
    rewardContainer->SetSiblingIndex(tint.SiblingIndex());
}

void SelectModeEvent::SwitchToOpenView(bool showTimer) {
    UpdateEventView(EventState::Open);
    // Comes last because showing the view sets the timer's visibility by HideTimerOnEvent. If the
    // view is open already, this line is all that takes effect.
    openView.DisplayTimer(showTimer);
}

// ---- the texts

void SelectModeEvent::UpdateTimer() {
    if (eventState_ == EventState::Open) openView.UpdateTimer(CurrentBattleEvent());
}

void SelectModeEvent::SetPlayerReward() {
    std::string reward =
        battle::BattleUtility::GetRewardText(*CurrentBattleEvent(), " + ", &openView.currencySpriteData);
    // Both an empty text and a lone dash stand for an event without a reward.
    rewardAmount->text = reward.empty() || reward == "-" ? "No Rewards" : reward;
}

void SelectModeEvent::SetEntryFee() {
    bool usedUp = CurrentBattleEvent()->MaxAttemptExpired();
    noAttempLeftHolder->SetActive(usedUp);
    entryFeeContainer->SetActive(!usedUp);
    if (!usedUp) openView.SetEntryFeeAmount(CurrentBattleEvent());
    closedView.SetEntryFeeAmount(CurrentBattleEvent());
}

// ---- taps

void SelectModeEvent::OnOpenClicked() {
    // Switched off before the listeners run, so a second tap can't choose the event twice, and a
    // listener that turns the choice down can switch it back on within the same call.
    SetInteractable(openView.button, false);
    OnEventSelected(selectModeData_);
}

void SelectModeEvent::OnBattleRequirementFailed() { SetInteractable(openView.button, true); }

void SelectModeEvent::SetButtonInteraction(bool enable) {
    SetInteractable(openView.button, enable);
    SetInteractable(lockedView.button, enable);
}

// ---- motion

TweenSequence SelectModeEvent::GetAnimationSequence(float delay) {
    constexpr float PeakScale = 1.04f, Duration = 0.1f;
    // Grows to 1.04 and settles back to 1, each in 0.1 seconds. With a delay of 0.05 it is done at
    // 0.25.
    return TweenSequence()
        .Insert(delay, Tween::Scale(this, {PeakScale, PeakScale, 1}, Duration).Ease(easeType))
        .Append(Tween::Scale(this, 1, Duration));
}

void SelectModeEvent::ActivateShineObjects() {
    // Shines in a view that is hidden at this moment are passed over.
    for (const auto& shine : shinesToBeginOnAnimationComplete)
        if (shine->Owner().ActiveInHierarchy()) shine->SetCanAnimate(true);
}

// ---- guided steps

void SelectModeEvent::ForceTimerOff() {
    // This writes to the event itself, so whoever else holds the same event sees its end hidden
    // too.
    CurrentBattleEvent()->hideEndTime = true;
    UpdateTimer();
}

void SelectModeEvent::ResetTimer() {
    CurrentBattleEvent()->hideEndTime = timerShowing_;
    UpdateTimer();
}

void SelectModeEvent::ResetEvent() {
    ResetTimer();
    DetermineEventState();
    SetPlayerReward();
    SetEntryFee();
}

std::pair<Ref<Canvas>, Ref<TouchReceiver>> SelectModeEvent::SetupSortOrderForFue() {
    Lift().Raise(&Owner(), fue::FUE_SORT_ORDER);
    return {Get<Canvas>(), Get<TouchReceiver>()};
}

}
