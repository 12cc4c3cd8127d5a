#pragma once

#include "engine/animation/Animator.h"
#include "game/match/lesson/FueDrillCommon.h"

namespace fue {

/// A drill in which the player sends balls to the part of the far court that is lit.
class ShotDrill : public FueDrillCommon {
public:
    /// With a finger that swipes so many "Inches" on its "Show", downwards without its "Drag Forward".
    Ref<Animator> swipeAnimator;
    /// The player needs to see it.
    bool showHint = true;
    int32_t requiredBallReturns;
    std::string progressText = "Returned shots: <color=#4712e6>{0}/{1}</color>";

    /// Of the swipe that does it; below 0 it goes down.
    float SwipeInches() const { return task_.inches; }

    void Run() override;
    void End() override;
    void OnFrame() override;

protected:
    struct Task {
        float inches;
        /// What is lit.
        bool front, back;
        int32_t returns;
        /// What to say of a shot to another part of the court.
        const char* elsewhere = "";
        /// Before lobs and drop shots, which are swiped down, the opponent goes there.
        Vec3 opponentSpot{0};
        /// Beside the finger.
        const char* hint = nullptr;
    };
    explicit ShotDrill(const Task& task) : requiredBallReturns(task.returns), task_(task) {}

private:
    bool IsAnyReturnGood() const { return task_.front && task_.back; }
    bool IsLobbed() const { return task_.inches < 0; }
    bool IsGoalMet() const;
    void Light(bool on);
    Routine StartPractice();
    void OnBallLanded() override;
    void ShowProgress() override;
    void BotHitSent() override;

    const Task task_;
};

}
