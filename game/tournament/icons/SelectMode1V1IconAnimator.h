/*
 * Remembers how its two pictures stand at rest and lets the shared sword movement swing both from
 * there.
 */
#pragma once

#include "game/tournament/icons/SelectModeIconAnimator.h"

namespace launchpad {

/// Two swords that clash.
class SelectMode1V1IconAnimator : public SelectModeIconAnimator {
public:
    Ref<Image> swordIcon1, swordIcon2;

    // Call it after both pictures are set and while they are at rest.
    void Initialize() override {
        swordIcon1_ = Pose::Of(swordIcon1);
        swordIcon2_ = Pose::Of(swordIcon2);
    }
    void Animate() override { CrossSwords(swordIcon1_, swordIcon2_); }

private:
    Pose swordIcon1_, swordIcon2_;
};

}
