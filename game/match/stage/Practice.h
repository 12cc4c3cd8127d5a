#pragma once

#include "game/match/scene/SceneParts.h"

namespace match {

/// Free hitting: the bot stands still and feeds balls until the player leaves.
class Practice : public engine::Component, public IPractice {
public:
    /// Shown while practice runs.
    engine::Ref<engine::SceneObject> exitButton;
    /// The bot may feed.
    bool botHit = false;

    void Initialize(const Done& onComplete) override;
    /// For the exit control.
    void Exit();

private:
    engine::Routine Feed();
    void Hide();

    Done onComplete_;
};

}
