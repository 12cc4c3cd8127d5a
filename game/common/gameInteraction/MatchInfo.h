#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/data/Enum.h"
#include "game/common/gameInteraction/UserInfo.h"

namespace gameInteraction {

ENUM(GameplayMode, SyncMultiPlayer, AsyncMultiPlayer, SinglePlayer)

/// The match that a host hands to a game. As JSON it is also what a phone sends when it connects to the match server.
struct MatchInfo {
    std::optional<UserInfo> myInfo;
    /// The other players, bots included.
    std::optional<std::vector<UserInfo>> opponentArray;
    GameplayMode gameplayMode = GameplayMode::SyncMultiPlayer;
    engine::Text userCountryCode;
    engine::Text serverRegion;
    /// The server pairs the phones of one room.
    engine::Text roomName;
    int maxPlayer = 0;
    int roundCount = 1;
    int duration = 0;
    int difficultyLevel = 0;
    int rewardFlag = 0;
    int entryFlag = 0;
    bool isFue = false;
    engine::Text gameVariantId;
    bool isDebugMode = true;
    /// The game's own parameters, as JSON text.
    engine::Text gameSpecificConfigJson;
    engine::Text gameServerAddress;
    bool IsStoryMode = false;

    int TotalPlayersCount() const { return static_cast<int>(Opponents().size()) + 1; }
    bool IsSinglePlayerGame() const { return Opponents().empty(); }

    /// Empty when there are none.
    const std::vector<UserInfo>& Opponents() const;
    /// The first one; a player without an id when there is none.
    const UserInfo& FirstOpponent() const;
    const UserInfo* GetUserInfo(std::string_view userId) const;
    /// By seats, from the starting player on.
    std::vector<UserInfo> GetOrderedPlayers(const engine::Text& startingUserId) const;
    /// Drops the opponents who have left.
    void UpdateActiveOpponentPlayers(const std::vector<std::string>& activeUsers);

    static MatchInfo InitWithJson(std::string_view text);
};
RECORD(MatchInfo, myInfo, opponentArray, gameplayMode, userCountryCode, serverRegion, roomName, maxPlayer, roundCount,
       duration, difficultyLevel, rewardFlag, entryFlag, isFue, gameVariantId, isDebugMode, gameSpecificConfigJson,
       gameServerAddress, IsStoryMode, TotalPlayersCount, IsSinglePlayerGame)

}
