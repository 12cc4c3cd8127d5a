/*
 * Holds the settings of a frog that acts by itself once started, without calls from outside.
 */
#pragma once

#include <string>

#include "engine/animation/Animator.h"

namespace match {

/// The frog of a curse: it appears, hops towards its victim and vanishes.
class aiFrog : public engine::Component {
public:
    // Lower and upper bound of a random draw: the scale is drawn once, the delay and distance anew
    // for each jump.
    engine::Vec2 jumpDelayMinMax{1, 2}, spawnScaleMinMax{0.8f, 1.2f}, jumpDistanceMinMax{0.5f, 1};
    engine::Vec3 spawnRotationMin{0, -180, 0}, spawnRotationMax{0, 180, 0};
    int jumpCount = 1;
    float jumpDuration = 1, jumpPower = 2;
    std::string animSpawn = "anim_curseFrog_spawn", animJump = "anim_curseFrog_jump",
                animDeSpawn = "anim_curseFrog_despawn";

    void OnStart() override;

private:
    engine::Ref<engine::SceneObject> FindTarget() const;
    engine::Vec3 Jump(engine::Ref<engine::SceneObject> target);
    engine::Routine Live();
};

}
