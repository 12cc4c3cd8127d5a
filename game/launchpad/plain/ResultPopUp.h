#pragma once

namespace battle {
struct BattleResult;
}

namespace launchpad {

/// Tells in one popup how a match has ended and what it has brought. Its button leads back to the lobby.
void ShowResultPopUp(const battle::BattleResult& result);

}
