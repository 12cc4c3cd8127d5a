/*
 * Joins two shared movements in one icon: the target quivers while the two swords swing, all
 * starting from the poses that `Initialize` took.
 */
#pragma once

#include "game/tournament/icons/SelectModeIconAnimator.h"

namespace launchpad {

/// An arrow in its target, and two swords.
class SelectModeBullseye1V1IconAnimator : public SelectModeIconAnimator {
public:
    Ref<Image> targetArrow, swordIcon1, swordIcon2;

    void Initialize() override {
        targetArrow_ = Pose::Of(targetArrow);
        swordIcon1_ = Pose::Of(swordIcon1);
        swordIcon2_ = Pose::Of(swordIcon2);
    }
    // Neither call waits for the other, so both movements run together for half a second.
    void Animate() override {
        QuiverArrow(targetArrow_);
        CrossSwords(swordIcon1_, swordIcon2_);
    }

private:
    Pose targetArrow_, swordIcon1_, swordIcon2_;
};

}
