#pragma once

#include "engine/ui/Fraction.h"
#include "engine/ui/Widget.h"

namespace engine {

/// Fades a part of the screen and shuts it off, with all that lies below.
class CanvasGroup : public Widget {
public:
    Fraction alpha = 1;
    /// Off: buttons and other controls below don't respond, though they still catch touches.
    bool interactable = true;
    /// Off: touches fall through to what lies behind.
    bool blocksTouches = true;
    /// What groups further up say doesn't count here.
    bool ignoreParentGroups = false;
};

/// What the groups of this object and above say together.
struct GroupState {
    float alpha = 1;
    bool interactable = true;
    bool blocksTouches = true;

    static GroupState Of(const SceneObject& object);
};

}
