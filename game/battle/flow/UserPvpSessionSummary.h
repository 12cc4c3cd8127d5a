/*
 * Holds one player's outcome in a form that is both read from the server and filled in by the
 * device. Most values are optional, so that what was not sent can be told from a real zero or
 * false. The reward checks build on the lists and amounts stored here.
 */
#pragma once

#include "game/authentication/LeanUser.h"
#include "game/battle/flow/GameResult.h"
#include "game/core/data/RewardsList.h"
#include "game/gameContent/data/EntryFee.h"

namespace battle {

// `SinglePlayerMatchEndRequest` also uses this type and sends SINGLE_PLAY.
ENUM(PvPSessionType, SYNC, PRIVATE, ASYNC_RECORD, ASYNC_PLAY, SINGLE_PLAY)

/// One player's line in the result of a match.
struct UserPvpSessionSummary {
    Text UserId;
    std::optional<authentication::LeanUser> UserModel;
    // A `FinalScore` of 0 is a score, while an empty one means that none is known.
    std::optional<int32_t> Level, Rank, FinalScore;
    std::optional<bool> GameAbandoned, NotPlayed;
    std::optional<gameContent::EntryFee> RealReward, BonusReward;
    std::vector<gameContent::VirtualEntryFee> VirtualRewards;
    std::vector<gameContent::Reward> OtherRewards;
    std::optional<GameResult> Result;
    std::optional<int32_t> EntryFeeIndex;
    PvPSessionType PvpSessionType = PvPSessionType::SYNC;
    Text WinScoreLogic, ResultCardTitle, ResultCardSubtitle;

    // Must be spelled out, since the constructor below would otherwise suppress it, and records
    // are made empty before they are filled.
    UserPvpSessionSummary() = default;
    /// For a result that the device works out itself.
    UserPvpSessionSummary(Text userId, std::optional<int32_t> rank, std::optional<int32_t> finalScore,
                          std::optional<bool> gameAbandoned, std::optional<GameResult> result,
                          std::optional<authentication::LeanUser> userModel);

    void SetUserModel(std::optional<authentication::LeanUser> userModel) { UserModel = std::move(userModel); }
    bool IsSelf() const;
    bool IsRealCurrencyReward() const;
    bool IsVirtualCurrencyReward() const;
    bool IsTicketCurrencyReward() const;
    bool IsSeasonalCurrencyReward() const;

private:
    // Shared by the three checks for virtual, ticket and seasonal currency, which differ only in
    // the name they pass.
    bool HasVirtualReward(const std::string& currency) const;
};
// The JSON keys are given one by one because they differ from the members, not always just in
// case: `RealReward` travels as "reward".
RECORD(UserPvpSessionSummary, (UserId, "userId"), (UserModel, "userModel"), (Level, "level"), (Rank, "rank"),
       (FinalScore, "finalScore"), (GameAbandoned, "gameAbandoned"), (NotPlayed, "notPlayed"), (RealReward, "reward"),
       (BonusReward, "bonusReward"), (VirtualRewards, "virtualRewards"), (OtherRewards, "otherRewards"),
       (Result, "result"), (EntryFeeIndex, "entryFeeIndex"), (PvpSessionType, "pvpSessionType"),
       (WinScoreLogic, "winScoreLogic"), (ResultCardTitle, "resultCardTitle"),
       (ResultCardSubtitle, "resultCardSubtitle"))

}
