#pragma once

#include <memory>

#include "engine/animation/AnimatorController.h"
#include "game/Namespaces.h"

namespace character {

/// How champs move on the screens, in a match and in portraits.
struct CharacterAnimationOptions {
    std::shared_ptr<const AnimatorController> menuAnimatorController, gameplayAnimatorController,
        posesAnimatorController;
    std::shared_ptr<const Avatar> menuAvatar, gameplayAvatar, posesAvatar;
};

}
