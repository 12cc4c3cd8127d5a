#pragma once

#include "game/Game.h"

namespace battle {

/// Tells, as soon as the screen is free, why a match didn't come about.
void ShowBattleNotice(std::string title, std::string message, std::function<void()> onOkay = nullptr);
/// The server couldn't take the fee.
void ShowEntryFailed();

}
