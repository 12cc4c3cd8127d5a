#include "game/backend/games/Match.h"

namespace backend {

using battle::PvPSessionType;
using battle::UserPvpSessionSummary;

namespace {

auto Merit(const Seat& seat) { return std::pair(!seat.HasLeft(), seat.score); }

int32_t RankOf(const Match& match, const Seat& seat) {
    auto isBetter = [&](const Seat& other) { return Merit(other) > Merit(seat); };
    return 1 + static_cast<int32_t>(std::ranges::count_if(match.seats, isBetter));
}

GameResult ResultOf(const Match& match, const Seat& seat) {
    if (seat.HasLeft() || RankOf(match, seat) > 1) return GameResult::LOSE;
    if (match.event->IsSinglePlayerBattleEvent()) return GameResult::SINGLEPLAYER_COMPLETED;
    if (match.seats.size() == 1) return GameResult::ASYNC_AWAITING;
    return std::ranges::count(match.seats, Merit(seat), Merit) > 1 ? GameResult::TIE : GameResult::WIN;
}

PvPSessionType TypeOf(const Match& match) {
    if (match.event->IsSinglePlayerBattleEvent()) return PvPSessionType::SINGLE_PLAY;
    if (match.event->isAsyncEnabled != true) return PvPSessionType::SYNC;
    return match.seats.size() == 1 ? PvPSessionType::ASYNC_RECORD : PvPSessionType::ASYNC_PLAY;
}

}

Seat* Match::SeatOf(std::string_view userId) {
    auto found = std::ranges::find(seats, userId, &Seat::userId);
    return found == seats.end() ? nullptr : &*found;
}

std::vector<Seat*> Match::People() {
    std::vector<Seat*> people;
    for (Seat& seat : seats)
        if (!seat.IsBot()) people.push_back(&seat);
    return people;
}

bool Match::IsDecided() const {
    return std::ranges::all_of(seats, &Seat::IsDone) ||
           std::ranges::all_of(seats, [](const Seat& seat) { return seat.IsBot() || seat.HasLeft(); });
}

std::vector<UserPvpSessionSummary> Judge(const Match& match) {
    std::vector<UserPvpSessionSummary> lines;
    for (const Seat& seat : match.seats) {
        UserPvpSessionSummary& line = lines.emplace_back();
        line.UserId = seat.userId;
        line.UserModel = seat.userModel;
        line.Rank = RankOf(match, seat);
        line.FinalScore = seat.score;
        line.GameAbandoned = seat.HasLeft();
        line.NotPlayed = false;
        line.Result = ResultOf(match, seat);
        line.EntryFeeIndex = seat.entryFeeIndex;
        line.PvpSessionType = TypeOf(match);
        line.WinScoreLogic = match.event->winScoreLogic;
    }
    return lines;
}

const gameContent::RangedReward* PrizeFor(const BattleEvent& event, int32_t rank) {
    for (const gameContent::RangedReward& prize : event.RewardList())
        if (prize.minRank <= rank && rank <= prize.maxRank) return &prize;
    return nullptr;
}

}
