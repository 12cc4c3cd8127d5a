/*
 * Writes the wanted orientation straight to the current screen, which must exist by then; a reset
 * means portrait.
 */
#pragma once

#include "game/common/lifetime/Singleton.h"
#include "game/core/device/IAppOrientationUpdater.h"

namespace core {

class AppOrientationUpdater : public Singleton<AppOrientationUpdater>, public IAppOrientationUpdater {
public:
    void SetOrientation(Orientation orientation) override { Screen::Current->orientation = orientation; }
    void ResetAppOrientation() override { SetOrientation(Orientation::Portrait); }
};

}
