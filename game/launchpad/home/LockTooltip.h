#pragma once

#include <string>

#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace launchpad {

/// The bubble that tells why a button at the bottom of the home page is locked.
struct LockTooltip {
    /// It fills the screen, and goes with the next tap.
    Ref<SceneObject> toolTip;
    Ref<Label> toolTipText;
    Ref<Rect> toolTipHolder;

    static LockTooltip Make(SceneObject& screen);
    /// The remote sentence about the level that is needed.
    static std::string LevelText(int level);

    /// Between two fractions of the screen's width.
    void ShowBetween(float left, float right) const;
};

}
