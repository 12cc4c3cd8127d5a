#pragma once

#include "game/tournament/lobby/TournamentLobbyUIHandler.h"
#include "game/ui/panel/Panel.h"

namespace tournament {

/// The page between the contests and a tournament's match, or a run for one.
class TournamentLobbyPanel : public Panel, public launchpad::ITournamentLobby {
public:
    Ref<TournamentLobbyUIHandler> tournamentLobbyUiHandler;

    static void Register();

    void Initialize(std::shared_ptr<gameContent::BattleEvent> event, ITournamentLobby::OnStart onStart) override;
    void Show() override;
    void Hide() override;
    bool OnDeviceBack() override;

private:
    /// A match hides it a second time while it slides out.
    bool isUp_ = false;
    // The handler forgets them when it hides, but the player may come back to it.
    std::shared_ptr<gameContent::BattleEvent> event_;
    ITournamentLobby::OnStart onStart_;
};

}
