#pragma once

#include "engine/input/Screen.h"
#include "game/Namespaces.h"

namespace core {

/// Turns the screen for games that are played sideways.
class IAppOrientationUpdater {
public:
    virtual ~IAppOrientationUpdater() = default;
    virtual void SetOrientation(Orientation orientation) = 0;
    virtual void ResetAppOrientation() = 0;
};

}
