/*
 * Lets a racket swing and a ball fly off and return, from the poses that `Initialize` took.
 */
#pragma once

#include "game/tournament/icons/SelectModeIconAnimator.h"

namespace launchpad {

/// A racket that bounces a ball.
class SelectModePracticeAnimator : public SelectModeIconAnimator {
public:
    Ref<Image> racketIcon, ballIcon;

    // Both pictures must be set and in place, since the ball returns to the position read here.
    void Initialize() override {
        racketIcon_ = Pose::Of(racketIcon);
        ballIcon_ = Pose::Of(ballIcon);
    }
    void Animate() override { HitBall(racketIcon_, ballIcon_); }

private:
    Pose racketIcon_, ballIcon_;
};

}
