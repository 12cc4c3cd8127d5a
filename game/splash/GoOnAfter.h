#pragma once

#include <functional>

#include "engine/app/App.h"
#include "engine/routine/Waits.h"
#include "game/ui/popup/PopUp.h"

namespace splash {

/// Waits for the end of a phase of the start-up. The next one never begins behind a popup, whose only button may be
/// "Exit".
inline auto GoOnAfter(std::function<bool()> isDone) {
    return Until([isDone] { return isDone() && !ui::PopUp::IsPopUpShowing() && !App::Current().Quitting(); });
}

}
