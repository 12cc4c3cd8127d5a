/*
 * Takes a quest through its phases by the server's clock: hidden, visible but locked, running,
 * over. RunTimer finds the phase, reports it where the card has to change, and starts a wait that
 * leads back to RunTimer or to the final report. At most one wait should be pending, so StartTimer
 * stops the old ones first. Daily quests skip the phases and only count down.
 */
#include "game/challenges/screens/cards/QuestTimer.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/common/threading/Timer.h"
#include "game/core/time/ServerCountdown.h"
#include "game/core/time/TimeUtility.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace challenges {

using enum QuestCardState;

namespace {

constexpr const char* EndsIn = "Ends in {0}";

}

Ref<QuestTimer> QuestTimer::Make(SceneObject& parent) {
    SceneObject& row = Row(parent, {.gap = 6});
    row.name = "Timer";
    return row.Add<QuestTimer>([&](QuestTimer& timer) {
        timer.clockImage = Icon(row, "clock", 28);
        timer.timerText = Write(row, "", Small);
        timer.timerText->wrapping = false;
        timer.normalColor = Tone::Dim();
        timer.completeColor = Tone::Gold();
        SetVisible(timer.clockImage, false);
        SetVisible(timer.timerText, false);
    });
}

std::string QuestTimer::TimeText(int seconds) {
    return TimeUtility::ConvertSecondsToConditionalDayHrMinFormat(seconds, seconds < TimeUtility::DayInSeconds, true,
                                                                  false);
}

void QuestTimer::Initialize(const Quest& quest, QuestTab questTab, OnState onAction) {
    quest_ = quest;
    questTab_ = questTab;
    onTimerStateChange_ = std::move(onAction);
    // The colors come from the quest as it is passed in. A caller that wants another color sets it
    // after Initialize.
    UpdateColor(quest.IsClaimable(), quest.IsAllClaimed());
    StartTimer();
}

void QuestTimer::UpdateColor(bool isClaimable, bool isCompleted) {
    UpdateColor(isClaimable || isCompleted ? completeColor : normalColor);
}

void QuestTimer::UpdateColor(Color color) { clockImage->color = timerText->color = color; }

void QuestTimer::Reset() {
    timerRoutine_.Stop();
    // The member is emptied before the pending timer is ended, so a second Reset finds nothing to
    // end.
    if (auto pending = std::exchange(questStartTimer_, nullptr)) pending->EndDelayedExecuteTimer();
}

void QuestTimer::StartTimer() {
    Reset();
    RunTimer();
}

void QuestTimer::OnAppFocused(bool focused) {
    // A restart measures the time left against the server's clock again. Before Initialize there
    // is no quest and nothing to restart.
    if (focused && quest_) StartTimer();
}

// With a start at 160, 60 seconds of extra time before it and the clock at 70, the quest is
// visible at 100. So it waits 30 seconds unseen, then shows "Unlocks in" for 60, then counts to
// the end.
void QuestTimer::RunTimer() {
    if (!quest_) return;
    if (questTab_ == QuestTab::DailyQuest) {
        auto seasons = ChallengeFlowCoordinator::Instance();
        // Whichever ends first: with 7200 seconds left of the day and 3600 of the season, it
        // counts from 3600. Nothing is reported at the end.
        return CountDown(std::min(seasons->GetDailyChallengeRemainingTime(), seasons->GetSeasonRemainingTime()), EndsIn,
                         nullptr);
    }
    int64_t now = TimeUtility::GetServerTime();
    if (quest_->VisibleTime() > now) {
        // First, since a card that hides resets its timer.
        Report(YetToDisplay);
        questStartTimer_ = Timer::Get()->DelayedExecuteWithRef(static_cast<float>(quest_->VisibleTime() - now),
                                                               WhileAlive(this, &QuestTimer::RunTimer));
    } else if (quest_->StartTime() > now) {
        Report(DisabledState);
        CountDown(quest_->StartTime() - now, "Unlocks in {0}", [this] { RunTimer(); });
    } else {
        // Only a card that was told to wait needs this. A quest that is already running when the
        // timer first starts causes no report.
        if (isWaiting_) Report(EnabledState);
        // The extra time after the end counts too: an end at 500 with 20 seconds extra leaves 60
        // at 460. If that has passed as well, ExpiredState follows without a countdown.
        CountDown(quest_->EndTime() + quest_->data.extraTimeAfterEnd.value_or(0) - now, EndsIn,
                  [this] { Report(ExpiredState); });
    }
}

void QuestTimer::Report(QuestCardState state) {
    isWaiting_ = state == YetToDisplay || state == DisabledState;
    if (onTimerStateChange_) onTimerStateChange_(state);
}

void QuestTimer::CountDown(int64_t seconds, std::string format, std::function<void()> onCompleted) {
    // A negative rest becomes 0, which makes the routine go straight to onCompleted. The upper
    // bound keeps the cast from overflowing.
    int remaining = static_cast<int>(std::clamp<int64_t>(seconds, 0, INT32_MAX));
    StartPersistent(timerRoutine_, RunQuestEndTimer(remaining, std::move(format), std::move(onCompleted)));
}

Routine QuestTimer::RunQuestEndTimer(int remainingTime, std::string format, std::function<void()> onCompleted) {
    if (remainingTime > 0) {
        auto show = [this, format](int left) {
            SetVisible(clockImage, left > 0);
            SetVisible(timerText, left > 0);
            timerText->text = Fill(format, TimeText(left));
        };
        co_await CountDownTo(TimeUtility::GetServerTime() + remainingTime, show);
    }
    // This has to stay the last step, since it may call RunTimer, which starts the next countdown
    // in the same timerRoutine_.
    if (onCompleted) onCompleted();
}

}
