#pragma once

#include "engine/math/Math.h"
#include "game/Namespaces.h"

namespace profile {

/// A screen with an XP bar, to which the level-up popup hands its own back.
class ILevelUpInteractor {
public:
    virtual ~ILevelUpInteractor() = default;

    virtual Vec3 GetXPOriginalPosition() = 0;
    /// From where the popup's level badge is, in the world.
    virtual void StartXPToOriginal(Vec3 position) = 0;
};

}
