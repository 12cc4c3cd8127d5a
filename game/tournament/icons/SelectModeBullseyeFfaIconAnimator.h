#pragma once

#include "game/tournament/icons/SelectModeIconAnimator.h"

namespace launchpad {

/// An arrow in its target, and a crowd of players.
class SelectModeBullseyeFfaIconAnimator : public SelectModeIconAnimator {
public:
    Ref<Image> targetArrow, players;

    void Initialize() override {
        targetArrow_ = Pose::Of(targetArrow);
        players_ = Pose::Of(players);
    }
    void Animate() override {
        QuiverArrow(targetArrow_);
        SwellPlayers(players_);
    }

private:
    Pose targetArrow_, players_;
};

}
