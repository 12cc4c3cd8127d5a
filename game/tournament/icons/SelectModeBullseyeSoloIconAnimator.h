/*
 * Quivers a single picture around the pose that `Initialize` took from it.
 */
#pragma once

#include "game/tournament/icons/SelectModeIconAnimator.h"

namespace launchpad {

/// An arrow in its target.
class SelectModeBullseyeSoloIconAnimator : public SelectModeIconAnimator {
public:
    Ref<Image> targetArrow;

    // `targetArrow` must be set by now, as its place is read here.
    void Initialize() override { targetArrow_ = Pose::Of(targetArrow); }
    void Animate() override { QuiverArrow(targetArrow_); }

private:
    Pose targetArrow_;
};

}
