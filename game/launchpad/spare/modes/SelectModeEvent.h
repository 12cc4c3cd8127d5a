#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/tween/TweenSequence.h"
#include "game/gameContent/events/EventState.h"
#include "game/launchpad/spare/modes/SelectModeData.h"
#include "game/launchpad/spare/modes/SelectModeEventView.h"
#include "game/ui/effects/ShineAnimator.h"

namespace engine {
class Canvas;
class TouchReceiver;
}

namespace launchpad {

/// One event on the card of its mode: open, locked or closed. It follows the event's status and entries by itself.
class SelectModeEvent : public Component {
public:
    using EventPtr = SelectModeEventView::EventPtr;
    using Chosen = const std::shared_ptr<launchpad::SelectModeData>&;
    using LockedCallback = std::function<void(Ref<SelectModeEvent>)>;

    /// Its button then takes no taps until it is given back.
    Event<Chosen> OnEventSelected;

    gameContent::EventTier Tier{};
    /// It moves into the view that shows.
    Ref<SceneObject> rewardContainer;
    Ref<Label> rewardAmount;
    Ref<SceneObject> noAttempLeftHolder, entryFeeContainer;
    /// The first is the one that the template shows.
    SelectModeEventOpenView openView;
    SelectModeEventLockedView lockedView;
    SelectModeEventClosedView closedView;
    std::vector<Ref<ShineAnimator>> shinesToBeginOnAnimationComplete;
    Ease easeType = Ease::OutBack;
    /// Say it before `Initialize`.
    bool HideTimerOnEvent = false;

    void Initialize(gameContent::SelectModeType modeType, std::shared_ptr<Sprite> modeIcon, EventPtr battleEvent,
                    LockedCallback lockedEventClickedCallback);
    Chosen SelectModeData() const { return selectModeData_; }
    const EventPtr& CurrentBattleEvent() const { return selectModeData_->CurrentBattleEvent; }
    EventState State() const { return eventState_; }

    /// Checks the event's locks.
    void DetermineEventState();
    void UpdateTimer();
    void SetPlayerReward();
    void SetEntryFee();
    void SetButtonInteraction(bool enable);
    void OnBattleRequirementFailed();

    void SwitchToOpenViewShowTimer() { SwitchToOpenView(true); }
    void SwitchToOpenViewHideTimer() { SwitchToOpenView(false); }
    void SwitchToLockedView() { UpdateEventView(EventState::Locked); }
    void SwitchToClosedView() { UpdateEventView(EventState::Closed); }

    TweenSequence GetAnimationSequence(float delay);
    void ActivateShineObjects();

    // For guided steps.

    /// The event hides its end until `ResetTimer`.
    void ForceTimerOff();
    void ResetTimer();
    void ResetEvent();
    /// Brings it above the step's shade, by the two components that it answers.
    std::pair<Ref<Canvas>, Ref<TouchReceiver>> SetupSortOrderForFue();

    void OnDisabled() override { OnBattleRequirementFailed(); }

private:
    SelectModeEventView& CurrentView();
    void OnStatusChanged(gameContent::EventDisplayStatus status);
    void SwitchToOpenView(bool showTimer);
    void UpdateEventView(EventState state);
    void MoveRewardBlock();
    void OnOpenClicked();

    std::shared_ptr<launchpad::SelectModeData> selectModeData_;
    EventState eventState_ = EventState::Open;
    /// The event's own `hideEndTime`.
    std::optional<bool> timerShowing_;
    LockedCallback lockedEventClickedCallback_;
    Subscription statusChanges_, entryChanges_, sales_, openTaps_, lockedTaps_;
};

}
