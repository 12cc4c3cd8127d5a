#pragma once

#include <functional>
#include <memory>

namespace gameContent {
struct BattleEvent;
}

namespace launchpad {

/// What the contest page needs of the panel that shows a tournament before it is entered.
class ITournamentLobby {
public:
    using OnStart = std::function<void(std::shared_ptr<gameContent::BattleEvent>)>;

    virtual ~ITournamentLobby() = default;

    virtual void Initialize(std::shared_ptr<gameContent::BattleEvent> event, OnStart onStart) = 0;
};

void ShowTournamentLobby(std::shared_ptr<gameContent::BattleEvent> event, bool hidePreviousPanel,
                         ITournamentLobby::OnStart onStart);
/// The same with the usual start.
void LaunchTournamentPanel(std::shared_ptr<gameContent::BattleEvent> event);

}
