/*
 * Fills and resets the record that analytics keeps of one match. The constructor stamps the
 * request time and derives the test flag and the event type from the game and the event.
 * ResetOnNewGame clears the times and the async mode but keeps the game and the event.
 */
#include "game/battle/bi/BattleBiData.h"

#include "game/core/time/TimeUtility.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/GameData.h"

namespace battle {

namespace {

bool IsAsync(const gameContent::BattleEvent* event) { return event && event->isAsyncEnabled == true; }

}

// IsTestMatch and EventType read the members GameData and Battle, as the parameters have been
// moved from by then. This relies on both being declared before them in the struct.
BattleBiData::BattleBiData(std::shared_ptr<gameContent::GameData> gameData,
                           std::shared_ptr<gameContent::BattleEvent> battle, MatchType matchType)
    : GameData(std::move(gameData)),
      Battle(std::move(battle)),
      matchType(matchType),
      RequestTime(static_cast<int32_t>(TimeUtility::GetServerTime())),
      IsTestMatch(IsTestGame(GameData.get())),
      EventType(IsAsync(Battle.get()) ? "async" : "battle") {}

bool BattleBiData::IsTestGame(const gameContent::GameData* game) {
    return game && game->selectedGameModeData &&
           game->selectedGameModeData->releaseState == gameContent::ReleaseState::ADMIN;
}

// Without a selected mode the name part is empty, which leaves for example "_single_player".
std::string BattleBiData::GetBattleGameType() const {
    const auto& mode = GameData->selectedGameModeData;
    std::string name = mode ? EnumName(mode->gameMode) : "";
    return name + (GameData->gameControlParams.isMultiPlayerGame ? "_multi_player" : "_single_player");
}

void BattleBiData::SetAsyncMatchType(std::string type) {
    if (IsAsync(Battle.get())) AsyncMode = std::move(type);
}

// RequestTime also drops to -1, not to the current time as in the constructor. MatchRequestId,
// matchType and EventType keep their values.
void BattleBiData::ResetOnNewGame() {
    AsyncMode = Text::None();
    RequestTime = MatchedTime = GameStartTime = -1;
}

}
