#pragma once

#include "engine/scene/Component.h"

namespace match {

class GameInstance;

/// Plays the local side for demonstrations and tests as a person does: it watches the court and moves a finger on the
/// screen, nothing else.
class AutoPlayer : public engine::Component {
public:
    /// How often it lets a ball pass.
    float chanceToMiss = 0.06f;
    /// How often it serves wide of the box.
    float chanceToFault = 0.15f;
    /// Of its gear, before a serve.
    float chanceToUseAbility = 0.4f;

    void OnFrame() override;

private:
    /// Null while there is nothing to do for a finger.
    engine::Ref<GameInstance> Match() const;
    engine::Routine Serve();
    engine::Routine Return();
    engine::Routine GoToMiddle();
    /// Sends the ball that way; the longer the swipe, the deeper it lands, and the faster, the harder.
    engine::Routine Swipe(engine::Vec3 direction, float inches, float seconds);
    engine::Routine UseAbility();

    engine::Running acting_;
    /// The ball was served or hit by the other side, and what to do about it has been decided.
    bool hasAnswered_ = false;
};

}
