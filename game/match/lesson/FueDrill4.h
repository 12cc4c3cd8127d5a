#pragma once

#include "game/match/lesson/FueDrillCommon.h"
#include "game/match/lesson/PointingHand.h"

namespace fue {

/// The player runs to two marked places of the court, by tapping them.
class FueDrill4 : public FueDrillCommon {
public:
    Ref<PointingHand> handIcon;
    /// What marks a place; it is copied.
    Ref<SceneObject> tapFx;
    int32_t tapCount = 0;

    static constexpr Vec3 firstTapPos{-0.7f, 0, 6.5f}, secondTapPos{1.8f, 0, 3.5f};

    void Run() override;
    void End() override;
    void OnFrame() override;

private:
    /// Where he is to go now.
    Vec3 Spot() const { return tapCount == 0 ? firstTapPos : secondTapPos; }
    void ShowTap(bool show);
    Routine AskForTap(double delay);
    Routine WaitForPlayerToStop();

    Ref<SceneObject> tapFxCopy_;
    bool acceptTaps_ = false;
};

}
