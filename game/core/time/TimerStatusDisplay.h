#pragma once

#include <cstdint>
#include <string>

#include "engine/event/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/ui/widgets/InlineTextSpriteData.h"

namespace engine {
class Label;
}

namespace core {

/// Shows how long it is until an event or season begins or ends.
class TimerStatusDisplay : public Component {
public:
    Ref<Label> timerStatusText;
    /// Shown while the countdown runs.
    Ref<SceneObject> timerStatusParent;
    /// The clock that may stand before the text.
    ui::InlineTextSpriteData timerTextSpriteData{.spriteIndexOrName = "clock"};
    bool showWithTimerIcon = false;
    /// Once in a countdown.
    Event<> OnTimerEndingSoon;
    Event<> OnTimerEnded;

    /// What is above 0 counts first: the seconds until the event starts, its end by the server's clock, or the end of
    /// the time after a season. In the formats "{0}" stands for the time left.
    void UpdateTimerUI(int64_t endTime, int64_t preEventTime, int64_t bufferEndTime, std::string startsInFormat,
                       std::string endsInFormat, int endingSoonThresholdInMinutes);
    void UpdateTimerVisibility(bool show);
    void StopTimer() { displayTimerRoutine_.Stop(); }
    bool IsEndingSoon() const;

private:
    void StartCountdown(std::string format);
    Routine Countdown(std::string format, int step);
    void ShowRemainingTime(const std::string& format);
    void ShowText(const std::string& text);

    Running displayTimerRoutine_;
    int64_t remainingTime_ = 0;
    int endingSoonMinuteThreshold_ = 0;
};

}
