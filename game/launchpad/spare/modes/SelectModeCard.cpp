/*
 * Builds the card of one mode, with a cloned widget for each event that it has room for.
 * Initialize depends on its order: creating the widgets also decides whether they share one timer,
 * the status text then acts on that decision, and the interval check walks the finished widgets. A
 * tap travels from the widget through OnEventSelected to the card's own listeners, unless the
 * event has no attempts left. Events between two occurrences get a timed wait, which brings their
 * widget back.
 */
#include "game/launchpad/spare/modes/SelectModeCard.h"

#include "engine/routine/Calls.h"
#include "engine/scene/Clone.h"
#include "engine/ui/Layout.h"
#include "game/character/EnumExtensions.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/tournament/requirements/EventLockedView.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/popup/CommonPopUps.h"

namespace launchpad {

using gameContent::EventDisplayStatus;
using gameContent::EventList;
using gameContent::StaticDataUseCase;

namespace {

constexpr float ANIMATION_INITIAL_SCALE = 0.8f;
constexpr double DURATION_BETWEEN_ANIMATIONS = 2.5;

// Compares the remaining times as texts, not as moments, so events count as ending together while
// their texts agree. An empty list or an empty first text gives false. hideEndTime is optional,
// and an event that leaves it unset fails the test just like one that sets it to true.
bool EndTogether(const EventList& events) {
    std::string remaining = events.empty() ? "" : events.front()->GetRemainingTime();
    return !remaining.empty() && std::ranges::all_of(events, [&](const auto& event) {
        return event->hideEndTime == false && event->GetRemainingTime() == remaining;
    });
}

// The result status isn't counted here, although the widget itself treats it as over.
bool IsBetweenOccurrences(gameContent::BattleEvent& event) {
    EventDisplayStatus status = event.GetEventStatus();
    return event.IsIntervalBasedEvent() &&
           (status == EventDisplayStatus::notToDisplay || status == EventDisplayStatus::concluded);
}

void LogInterval(const std::string& message) { CustomLogger::Log("[IntervalBasedEvent] : " + message); }

}

void SelectModeCard::Initialize(int index, const SelectModeEvent::LockedCallback& lockedEventClickedCallback) {
    Owner().name = EnumExtensions::GetDisplayName(Mode);
    Place().SetLocalScale({ANIMATION_INITIAL_SCALE, ANIMATION_INITIAL_SCALE, 1});
    iconAnimator_ = iconParent->GetInChildren<ISelectModeIconAnimator>(true);
    if (iconAnimator_) iconAnimator_->Initialize();
    // With fewer than two options the card keeps the look it came with. Otherwise they repeat down
    // the list: of three options, index 4 takes the one at 1.
    if (modeBgs.size() >= 2) {
        const SelectModeBgOption& option = modeBgs[index % modeBgs.size()];
        modeBg->sprite = option.BgSprite;
        modeHeaderLine->color = option.HeaderColor;
    }
    GenerateEvents(lockedEventClickedCallback);
    SetStatus();
    CheckForIntervalBasedEvents();
}

void SelectModeCard::GenerateEvents(const SelectModeEvent::LockedCallback& lockedEventClickedCallback) {
    EventList events = StaticDataUseCase::FilterEventBasedOnABTest(
        StaticDataUseCase::Instance()->GetGameEventsFor(EnumExtensions::GetPlacementLocation(Mode)));
    // Events beyond the number of templates are dropped: five events and three templates leave the
    // first three. This comes before EndTogether so that an event that isn't shown can't affect
    // the shared timer.
    events.resize(std::min(events.size(), eventTemplates.size()));
    showTimerStatus_ = EndTogether(events);
    for (size_t i = 0; i < events.size(); ++i) {
        auto widget = Clone(eventTemplates[i], scrollContent);
        // The lock condition and the timer flag must both be set before the widget's Initialize,
        // which picks its state from the locks and copies the flag into its views.
        events[i]->InitLockCondition();
        widget->HideTimerOnEvent = showTimerStatus_;
        widget->Initialize(Mode, modeIcon, events[i], lockedEventClickedCallback);
        widget->OnEventSelected.Add(this, &SelectModeCard::OnEventSelected);
        if (events[i]->IsIntervalBasedEvent()) LogInterval("Interval based event added : " + events[i]->displayName);
        modeEvents_.push_back(widget);
    }
}

void SelectModeCard::SetStatus() {
    SetVisible(statusText, showTimerStatus_);
    countdown_.Stop();
    // The flag is set only when there was a first event with a remaining time, so front() has a
    // widget to give. Its event can speak for the others because their texts were equal.
    if (showTimerStatus_)
        countdown_.Start(*this, modeEvents_.front()->CurrentBattleEvent(), [this](const EventCountdown::Tick& tick) {
            statusText->text = tick.text.empty() ? "" : timerTextSpriteData.GetFormat() + " " + tick.text;
        });
    for (const auto& widget : modeEvents_) widget->UpdateTimer();
}

Ref<SelectModeEvent> SelectModeCard::WidgetOf(const gameContent::BattleEvent& battleEvent) const {
    // Matches by id, so another object that describes the same event finds its widget too.
    for (const auto& widget : modeEvents_)
        if (widget->CurrentBattleEvent()->id == battleEvent.id) return widget;
    return {};
}

void SelectModeCard::ClearEvents() {
    for (; !modeEvents_.empty(); modeEvents_.pop_back()) Destroy(&modeEvents_.back()->Owner());
    // Each wait holds one of the widgets just destroyed and would touch it on waking.
    for (auto& [id, timer] : intervalTimers_) timer.Stop();
}

void SelectModeCard::SetLayoutGroupEnabled(bool enabled) {
    SetPartEnabled(scrollContent->Get<HorizontalLayout>(), enabled);
    SetPartEnabled(scrollContent->Get<ContentSizeFitter>(), enabled);
    if (enabled) ForceRebuild(scrollContent);
}

// An event without attempts ends in the popup, and OnModeSelected isn't raised.
void SelectModeCard::OnEventSelected(SelectModeEvent::Chosen data) {
    if (data->CurrentBattleEvent->MaxAttemptExpired()) return CommonPopUps::ShowNoAttemptLeftPopup();
    OnModeSelected(data);
}

// ---- motion

TweenSequence SelectModeCard::GetAnimationSequence(float delay) {
    TweenSequence widgets;
    // All are inserted at 0 and bring their own delay, so they overlap: at 0.05 per step the third
    // starts at 0.1. The whole group begins after the card's own PopIn.
    for (size_t i = 0; i < modeEvents_.size(); ++i)
        widgets.Insert(0, modeEvents_[i]->GetAnimationSequence(static_cast<float>(i) * delayBetweenEventsAnimating));
    return PopIn(&Owner(), easeType, delay).Append(widgets);
}

void SelectModeCard::PlayFinalAnimations() {
    if (iconAnimator_ && Owner().ActiveInHierarchy())
        StartRoutine(iconAnimRoutine_, CallEvery(DURATION_BETWEEN_ANIMATIONS, [this] { iconAnimator_->Animate(); }, 0));
    for (const auto& widget : modeEvents_) widget->ActivateShineObjects();
}

// ---- events that come at intervals

void SelectModeCard::OnAppPaused(bool paused) {
    // An occurrence may have ended while the app was paused, so the waits are worked out afresh on
    // return.
    if (!paused) CheckForIntervalBasedEvents();
}

void SelectModeCard::CheckForIntervalBasedEvents() {
    if (!Owner().ActiveInHierarchy()) return;
    for (const auto& widget : modeEvents_) {
        gameContent::BattleEvent& event = *widget->CurrentBattleEvent();
        if (!IsBetweenOccurrences(event)) continue;
        // The wait is measured against server time: a next start of 1000 at server time 940 gives
        // 60 seconds.
        int64_t delay = event.GetNextStartTime() - TimeUtility::GetServerTime();
        LogInterval(Fill("Found expired Interval based event with remaining time to activate : {0}", delay));
        // The entry under the event's id is created on first use and used again by later checks,
        // so an event has one handle at most.
        StartRoutine(intervalTimers_[event.id], ActivateAfter(delay, widget));
    }
}

// Both parameters are taken by value because the routine outlives the call that starts it.
Routine SelectModeCard::ActivateAfter(int64_t seconds, Ref<SelectModeEvent> widget) {
    co_await RealSeconds(static_cast<double>(seconds));
    StaticDataUseCase::Instance()->FetchEntryFeeData();
    // The status is read again after the wait, so the widget shows only if the event really has
    // left its pause. DetermineEventState then takes it out of the closed view that the end of the
    // last occurrence left it in.
    widget->Owner().SetActive(!IsBetweenOccurrences(*widget->CurrentBattleEvent()));
    widget->DetermineEventState();
    LogInterval("Interval based event activated");
}

}
