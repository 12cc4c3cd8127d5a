#pragma once

#include <memory>

#include "engine/animation/Animator.h"
#include "engine/content/ContentReference.h"
#include "game/Namespaces.h"

namespace match {

/// Loads the two who dance after a match of the old game.
class DanceSetup : public Component {
public:
    Ref<SceneObject> playerPosition, opponentPosition;
    std::shared_ptr<const AnimatorController> danceController;
    ContentReference<> playerTemplate, opponentTemplate;

    /// Ends when both are there.
    Routine Load();

private:
    /// Answers the animator of the dancer's champ; empty for one that can't be shown.
    Task<Ref<Animator>> Teach(Ref<SceneObject> dancer) const;
};

}
