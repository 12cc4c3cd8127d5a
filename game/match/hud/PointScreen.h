/*
 * Declares the screen that shows a point being added, with its labels, pictures and animators
 * supplied by the scene.
 */
#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/match/scene/SceneParts.h"

namespace match {

/// Counts the score on, between two serves.
class PointScreen : public engine::Component, public IPointScreen {
public:
    // Set by the scene.

    engine::Ref<engine::Label> playerName, opponentName;
    engine::Ref<engine::Image> playerProfile, opponentProfile;
    // Show fills both pairs outside battles; old and new differ by one for the winner of the point
    // only.
    engine::Ref<engine::Label> playerPointsOld, playerPointsNew, opponentPointsOld, opponentPointsNew;
    engine::Ref<engine::Animator> anim, playerScoreAnim, opponentScoreAnim;

    void Initialize(const std::string& playerProfileUrl, const std::string& opponentProfileUrl) override;
    void Show(bool wonPoint) override;
    /// Called by the animation.
    void IncreaseScore();

protected:
    void ShowNames();

private:
    // Carries the winner from Show to IncreaseScore, which gets no argument.
    bool playerWonPoint_ = false;
};

}
