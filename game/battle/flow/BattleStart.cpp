// The ways by which the lobby opens a battle.

#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/battle/flow/StartLobbyBattle.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/GameData.h"
#include "game/messaging/LSMessageService.h"
#include "game/wallet_and_xp/fees/UserWalletService.h"

namespace battle {

using gameContent::GameData;
using gameContent::StaticDataUseCase;

namespace {

// The selection shares its object with the entry in the list, so a change through one shows in the
// other. A game without a battle mode ends up with a null selection.
void SelectBattleMode(GameData& game) {
    auto mode = std::ranges::find_if(game.gameModeDataList, [](const auto& listed) {
        return listed && listed->gameMode == gameContent::GameMode::BATTLE;
    });
    game.selectedGameModeData = mode == game.gameModeDataList.end() ? nullptr : *mode;
}

// BattleMode selects in the very record that StaticDataUseCase hands out, while EventOverride
// works on a copy and needs a non-null event, whose map it reads.
std::shared_ptr<GameData> GameFor(const gameContent::BattleEvent* event, GameChoice choice) {
    std::shared_ptr<GameData> game = StaticDataUseCase::Instance()->GameData();
    if (choice == GameChoice::BattleMode) SelectBattleMode(*game);
    if (choice != GameChoice::EventOverride) return game;

    // Copying GameData copies only the pointers to its modes, so each mode is copied as well.
    // Otherwise the event's settings would be written into the modes of the original record.
    game = std::make_shared<GameData>(*game);
    for (auto& mode : game->gameModeDataList)
        if (mode) mode = std::make_shared<gameContent::GameModeData>(*mode);
    // Has to follow the copying, because until then the copied selection still points to a mode of
    // the original record.
    SelectBattleMode(*game);
    const auto* eventOverride = event->gameIdToGameDataMap.Find(game->gameID);
    if (eventOverride && game->selectedGameModeData) game->selectedGameModeData->PopulateEventOverride(*eventOverride);
    return game;
}

ModuleArgs Opening(std::shared_ptr<gameContent::BattleEvent> event, std::string trigger, GameChoice choice) {
    // The game and the section are both taken from the event before it is moved into the
    // dependencies. Without an event or a placement the section stays empty.
    std::shared_ptr<GameData> game = GameFor(event.get(), choice);
    std::string section;
    if (event && !event->placementDataList.empty())
        section = EnumName(event->placementDataList.front().placementLocation);
    return {BattleDependencies{std::move(event), std::move(game), messaging::LSMessageService::Instance(),
                               std::make_shared<wallet_and_xp::UserWalletService>()},
            TriggerInfo{std::move(trigger), section, TimeUtility::GetServerTime()}};
}

}

void StartLobbyBattle(std::shared_ptr<gameContent::BattleEvent> event, std::string trigger, GameChoice choice) {
    BattleFlowCoordinator& coordinator = *BattleFlowCoordinator::Instance();
    // Opening runs only when the coordinator is free, so a refused start doesn't touch the
    // selected mode.
    if (!coordinator.IsUnderWay()) coordinator.ShowModule(Opening(std::move(event), std::move(trigger), choice));
}

std::string ContestTrigger(const gameContent::BattleEvent& event) { return event.isFue == true ? "fue" : "contest"; }

void BattleUtility::StartBattle(std::shared_ptr<BattleEvent> battleEvent, bool showCustomBalancePopup,
                                BalancePopup OnCustomBalancePopup) {
    // A null event passes, since a story stage has none, and GameChoice::BattleMode lets GameFor
    // do without it.
    if (battleEvent && battleEvent->IsEventLocked()) return;
    ModuleArgs args = Opening(std::move(battleEvent), "playground", GameChoice::BattleMode);
    args.emplace_back(showCustomBalancePopup);

    BattleFlowCoordinator& coordinator = *BattleFlowCoordinator::Instance();
    // Declared outside the condition so that the subscription object lives through ShowModule and
    // goes when the function returns.
    Subscription whileOpening;
    if (OnCustomBalancePopup) whileOpening = coordinator.OnCustomPopup.Add(OnCustomBalancePopup);
    coordinator.ShowModule(args);
}

void BattleUtility::StartTournament(std::shared_ptr<tournament::BattleSessionResult> battleSessionResult,
                                    std::shared_ptr<BattleEvent> tournamentEvent) {
    BattleFlowCoordinator& coordinator = *BattleFlowCoordinator::Instance();
    // StartLobbyBattle checks this too, but without the early return a refused start would still
    // reach the last line and put these standings into the session of the running battle.
    if (coordinator.IsUnderWay()) return;
    CustomLogger::Log("Starting tournament: " + tournamentEvent->displayName);
    StartLobbyBattle(tournamentEvent, ContestTrigger(*tournamentEvent), GameChoice::EventOverride);
    coordinator.battleSession->TournamentBiData.SessionResult = std::move(battleSessionResult);
}

}
