#pragma once

#include <functional>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/challenges/QuestTabs.h"
#include "game/challenges/screens/cards/Quest.h"

namespace common {
class Timer;
}

namespace challenges {

/// Counts down to a quest's start, then to its end, and tells when its card is to change.
class QuestTimer : public Component {
public:
    using OnState = std::function<void(QuestCardState)>;

    Ref<Image> clockImage;
    Ref<Label> timerText;
    Color normalColor, completeColor;

    /// It shows nothing before it counts.
    static Ref<QuestTimer> Make(SceneObject& parent);
    /// "3d", "05h 07m" or "01m 30s".
    static std::string TimeText(int seconds);

    void Initialize(const Quest& quest, QuestTab questTab, OnState onAction);
    void UpdateColor(bool isClaimable, bool isCompleted);
    void UpdateColor(Color color);
    void Reset();
    void StartTimer();
    void RunTimer();

    void OnDisabled() override { Reset(); }
    void OnAppFocused(bool focused) override;

private:
    Routine RunQuestEndTimer(int remainingTime, std::string format, std::function<void()> onCompleted);
    void CountDown(int64_t seconds, std::string format, std::function<void()> onCompleted);
    void Report(QuestCardState state);

    std::optional<Quest> quest_;
    QuestTab questTab_{};
    OnState onTimerStateChange_;
    /// The card was last told that the quest hasn't begun.
    bool isWaiting_ = false;
    Running timerRoutine_;
    std::shared_ptr<Timer> questStartTimer_;
};

}
