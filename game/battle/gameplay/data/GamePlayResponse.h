#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace battle {

ENUM(GPResponseCommandType, GAME_START, GAME_RESULT, GAME_RECONNECTION_TIMEOUT, OPPONENT_DC, WALLET_DEBIT_FAILED,
     SCORE_CHANGE, PLAYER_GAME_END, FIND_MATCH, GAME_EVENT, PING_UPDATE)
ENUM(UserState, PLAYING, ENDED, DISCONNECTED)

/// Any message of the server to a running match, as far as its command.
struct GamePlayResponseWrapper {
    GPResponseCommandType command = GPResponseCommandType::GAME_START;
};
RECORD(GamePlayResponseWrapper, (command, ByName))

/// The same with what it carries.
template <class T>
struct GamePlayResponse {
    GPResponseCommandType command = GPResponseCommandType::GAME_START;
    std::optional<T> data;
};

template <class T>
void ListFields(const RecordOf<GamePlayResponse<T>>*, RecordTable& table) {
    using Self = GamePlayResponse<T>;
    table.Add<Self>("command", &Self::command, {FieldOption::ByName});
    table.Add<Self>("data", &Self::data);
}

struct UserUpdate {
    Text userId;
    int32_t score = 0;
    UserState opponentState = UserState::PLAYING;
};
RECORD(UserUpdate, userId, score, opponentState)

/// With GAME_START.
struct SessionStartResponse {
    std::optional<std::vector<std::string>> playerIdsArray;
    std::vector<UserUpdate> userUpdates;
    Text gameSessionGroupId;
};
RECORD(SessionStartResponse, playerIdsArray, userUpdates, gameSessionGroupId)

/// With OPPONENT_DC, SCORE_CHANGE, PLAYER_GAME_END and GAME_EVENT.
struct UserUpdateResponse {
    Text userId;
    int32_t score = 0;
    UserState opponentState = UserState::PLAYING;
    /// The event of the other player's game.
    Text gamePlayData;
};
RECORD(UserUpdateResponse, userId, score, opponentState, gamePlayData)

}
