#pragma once

#include <functional>

namespace profile {

struct UserMatchHistoryResponse;

/// What a row's `OnPlayAgainClicked` leads to: the screen before its tournament, over the page of the list. `onBack`
/// runs when the player leaves that. Nothing opens when the event is gone.
void PlayTournamentAgain(const UserMatchHistoryResponse& entry, std::function<void()> onBack,
                         std::function<void()> onOpened = nullptr);

}
