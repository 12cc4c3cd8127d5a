#pragma once

#include "game/battle/flow/GameResult.h"
#include "game/battle/gameplay/data/GameSessionPlayer.h"
#include "game/gameContent/data/EntryFee.h"
#include "game/gameContent/data/TournamentReward.h"

namespace tournament {

struct Gear {
    Text TemplateName;
    int32_t Grade = 0;
    Text SetId, GearSlot, Rarity;
};
RECORD(Gear, (TemplateName, "templateName"), (Grade, "grade"), (SetId, "setId"), (GearSlot, "gearSlot"),
       (Rarity, "rarity"))

/// The champ with which a player entered, and what it wore.
struct UserCharacter {
    Text CharacterId, CharacterType, PlayStyle;
    std::vector<Gear> Gears;
    int32_t Grade = 0;
    Text SetId, GearSlot, Rarity;
};
RECORD(UserCharacter, (CharacterId, "characterId"), (CharacterType, "characterType"), (PlayStyle, "playStyle"),
       (Gears, "gears"), (Grade, "grade"), (SetId, "setId"), (GearSlot, "gearSlot"), (Rarity, "rarity"))

/// One of a player's games.
struct UnderlyingGameStats {
    Text GameResultString;

    battle::GameResult GameResult() const {
        return ParseEnum<battle::GameResult>(GameResultString, {.numbers = true}).value_or(battle::GameResult::unknown);
    }
};
RECORD(UnderlyingGameStats, (GameResultString, "gameResult"))

/// One player's line in the standings.
struct AsyncTournamentResult {
    static constexpr int32_t NoRank = INT32_MAX;

    std::optional<authentication::LeanUser> UserModel;
    std::optional<tournament::UserCharacter> UserCharacter;
    std::optional<int32_t> Score;
    battle::PlayerState State{};
    battle::GameResult GameResult{};
    /// The step of the fee that was paid last.
    int32_t LatestEntryFeeIndex = 0;
    /// From 1.
    int32_t Rank = 0;
    std::optional<TournamentReward> RealReward;
    std::vector<gameContent::VirtualEntryFee> VirtualRewards;
    std::optional<int64_t> SubgroupEndTimeMs;
    /// One for each entry, in their order.
    std::vector<UnderlyingGameStats> UnderlyingGameStatsList;
};
RECORD(AsyncTournamentResult, (UserModel, "userModel"), (UserCharacter, "userCharacter"), (Score, "score"),
       (State, "state"), (GameResult, "gameResult"), (LatestEntryFeeIndex, "latestEntryFeeIndex"), (Rank, "rank"),
       (RealReward, "realReward"), (VirtualRewards, "virtualRewards"), (SubgroupEndTimeMs, "subgroupEndTimeMs"),
       (UnderlyingGameStatsList, "underlyingGameStatsList"))

/// What the result message of a tournament's match carries.
struct Tournament {
    std::vector<AsyncTournamentResult> AsyncPlayerResultDataList;
};
RECORD(Tournament, AsyncPlayerResultDataList)

}
