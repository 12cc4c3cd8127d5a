#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/math/Color.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"
#include "game/gameContent/data/GameModes.h"

namespace launchpad {

/// How the cards of one mode look.
struct EventIcon {
    gameContent::EventSelectModeType ModeType{};
    std::shared_ptr<Sprite> IconSprite;
    /// For events without a picture of their own.
    std::shared_ptr<Sprite> BackgroundSprite;
    /// A backslash and an "n" stand for a line break.
    std::string IconName;
    /// Of the name and the dividers.
    Color BackgroundColor;

    static std::vector<EventIcon> OfAllModes();
};

/// A ground that goes from one colour to another.
std::shared_ptr<Sprite> Wash(Color left, Color right);

/// The template of a mode's moving icon, which has an `ISelectModeIconAnimator`.
struct EventIconAnimator {
    gameContent::EventSelectModeType ModeType{};
    Ref<SceneObject> Animator;
};

}
