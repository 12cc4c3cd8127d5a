#include "game/tournament/lobby/TournamentLobbyRequirementsInfo.h"

#include "game/gameContent/data/BattleEvent.h"

namespace tournament {

void TournamentLobbyRequirementsInfo::Initialize(const std::shared_ptr<launchpad::EventModeSelectData>& data) {
    battleEvent_ = data->CurrentBattleEvent;
    // A card checks the locks only of an event that runs.
    battleEvent_->InitLockCondition();
    battleEvent_->CheckIfEventIsUnlocked();
    eventRequirementsView->Initialize(*data);
    requirementsMet_ = eventRequirementsView->AllRequirementsMet(data);
    numOfPlayersTitleText->text = "# OF PLAYERS";
    ShowPlayerCount();
}

void TournamentLobbyRequirementsInfo::ShowPlayerCount() { playerCountText->text = PlayerCountText(*battleEvent_); }

std::string TournamentLobbyRequirementsInfo::PlayerCountText(const gameContent::BattleEvent& event) {
    // An event that names no number is a match of two.
    int places = event.forcedAsyncPlayerCount.value_or(2);
    return places < 3 ? ToText(places) : Fill("{0}/{1}", event.PlayerCount ? event.PlayerCount->Count : 0, places);
}

}
