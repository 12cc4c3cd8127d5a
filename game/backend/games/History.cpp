#include "game/backend/games/History.h"

#include "engine/text/Parse.h"
#include "game/backend/Router.h"
#include "game/backend/games/Players.h"

namespace backend {

using battle::UserPvpSessionSummary;
using profile::UserMatchHistoryResponse;

namespace {

UserMatchHistoryResponse EntryOf(const Match& match, const Seat& person, std::vector<UserPvpSessionSummary> lines) {
    const BattleEvent& event = *match.event;
    UserMatchHistoryResponse entry{.GameSessionId = match.id,
                                   .Timestamp = NowInMilliseconds(),
                                   .WinScoreLogic = event.winScoreLogic,
                                   .UserSummaries = std::move(lines),
                                   .Completed = !event.isAsyncTournament(),
                                   .EventId = event.id};
    if (!event.entryFeeList.empty()) {
        const auto& fee =
            event.entryFeeList[person.entryFeeIndex < std::ssize(event.entryFeeList) ? person.entryFeeIndex : 0];
        entry.EntryFee = fee.realAmount;
        entry.VirtualEntryFees = fee.virtualAmountList;
    }
    if (event.isAsyncTournament()) {
        entry.BattleSessionGroupId = match.groupId;
        entry.UserSummaries.front().Result = GameResult::ASYNC_AWAITING;
    }
    return entry;
}

}

History::History(Backend& backend) : players_(backend.Get<Players>()) {
    backend.Routes().Add("GET", "games/apps/{app}/user/{user}/matchHistoryWithUserData",
                         std::bind_front(&History::TellPage, this));
}

void History::Note(const Match& match, const std::vector<UserPvpSessionSummary>& lines) {
    for (const Seat& seat : match.seats) {
        if (seat.IsBot()) continue;
        profile::MatchHistory& own = (*matches_)[seat.userId];
        own.insert(own.begin(), EntryOf(match, seat, lines));
        if (own.size() > MatchesKept) own.pop_back();
    }
    matches_.Save();
}

void History::Settle(const std::string& userId, const std::string& groupId, int32_t rank,
                     const gameContent::RangedReward* prize) {
    GameResult result = prize ? GameResult::WIN : GameResult::LOSE;
    for (UserMatchHistoryResponse& entry : (*matches_)[userId]) {
        if (entry.BattleSessionGroupId.Str() != groupId) continue;
        UserPvpSessionSummary& line = entry.UserSummaries.front();
        entry.Completed = true;
        line.Result = result;
        line.Rank = rank;
        if (!prize) continue;
        line.VirtualRewards = prize->virtualRewards;
        if (const auto& real = prize->realReward; real && real->winningAmount)
            line.RealReward = {.Amount = real->winningAmount->Amount(), .Currency = real->winningAmount->currency};
        prize = nullptr;
    }
    matches_.Save();
}

WebResponse History::TellPage(const Call& call) {
    int64_t page = Parse<int32_t>(call.Query("pn")).value_or(-1), size = Parse<int32_t>(call.Query("ps")).value_or(0);
    if (page < 0 || size < 1) throw Refusal{400, "invalid_page", "There is no such page."};
    const profile::MatchHistory& own = (*matches_)[call.session.userId];
    auto at = [&](int64_t index) { return own.begin() + std::min<int64_t>(index, std::ssize(own)); };
    profile::MatchHistory entries(at(page * size), at((page + 1) * size));
    for (UserMatchHistoryResponse& entry : entries)
        for (UserPvpSessionSummary& line : entry.UserSummaries) players_.RenewPicture(line.UserModel);
    return Reply(entries);
}

}
