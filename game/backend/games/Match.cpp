#include "game/backend/games/Match.h"

#include "game/battle/flow/PackedScore.h"

namespace backend {

using battle::PvPSessionType;
using battle::UserPvpSessionSummary;

namespace {

/// As the game counts when an event doesn't say otherwise.
constexpr int32_t UsualPointsToWin = 7;
/// Between two serves, the phones show the point for longer than that. A ball machine takes longer, too.
constexpr int64_t ShortestPoint = 4000;
/// What a ball can bring at a target.
constexpr int32_t PointsInTheMiddle = 30;

/// A match that ends early gives its winner one point more than his opponent has. A first match may be played to the
/// usual points even where the event asks for fewer.
bool IsBeyondTheEnd(int32_t points, int32_t pointsToWin) {
    return points > std::max(pointsToWin, UsualPointsToWin) + 1;
}

/// Of an async match a phone tells its points and its opponent's as one score.
bool AreScoresPacked(const Match& match) {
    return match.event->isAsyncEnabled == true && !match.event->IsSinglePlayerBattleEvent() &&
           !match.IsPlayedForHealth();
}

/// At a target: the balls at most, and the time at least.
struct Practice {
    int64_t balls, time;
};

std::optional<Practice> PracticeIn(const Match& match) {
    if (!match.IsPlayedAlone() || !match.rules.bullsEye) return std::nullopt;
    match::BullseyeMatch practice = match.rules.bullsEyeMatchData.value_or(match::BullseyeMatch());
    auto time = int64_t(practice.totalTime * 1000);
    // Half of the time will do: a phone may not have heard yet that the event has changed.
    if (practice.gameMode == match::BullseyeGameMode::TimeBased) return Practice{2 + time / ShortestPoint, time / 2};
    int64_t balls = std::accumulate(practice.ballsPerRound.begin(), practice.ballsPerRound.end(), int64_t());
    return Practice{balls, (balls - 1) * ShortestPoint};
}

auto Merit(const Seat& seat) { return std::pair(!seat.HasLeft(), seat.score); }

int32_t RankOf(const Match& match, const Seat& seat) {
    if (match.isDisputed || match.IsDeserted()) return 1;
    auto isBetter = [&](const Seat& other) { return Merit(other) > Merit(seat); };
    return 1 + static_cast<int32_t>(std::ranges::count_if(match.seats, isBetter));
}

GameResult ResultOf(const Match& match, const Seat& seat) {
    if (match.IsDeserted()) return GameResult::TIE;
    if (seat.HasLeft() || RankOf(match, seat) > 1) return GameResult::LOSE;
    if (match.event->IsSinglePlayerBattleEvent()) return GameResult::SINGLEPLAYER_COMPLETED;
    if (match.seats.size() == 1) return GameResult::ASYNC_AWAITING;
    return match.isDisputed || std::ranges::count(match.seats, Merit(seat), Merit) > 1 ? GameResult::TIE
                                                                                       : GameResult::WIN;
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

bool Match::IsPlayedAlone() const { return std::ranges::count(seats, false, &Seat::IsBot) == 1; }

bool Match::IsDeserted() const { return seats.size() > 1 && std::ranges::all_of(seats, &Seat::HasLeft); }

bool Match::IsDecided() const {
    return std::ranges::all_of(seats, &Seat::IsDone) ||
           std::ranges::all_of(seats, [](const Seat& seat) { return seat.IsBot() || seat.HasLeft(); });
}

int32_t ScoreToWin(const Match& match) {
    if (match.IsPlayedForHealth()) return 1;
    return match.rules.PointsToWin > 0 ? match.rules.PointsToWin : UsualPointsToWin;
}

bool IsOverTooSoon(const Match& match, int64_t played) {
    std::optional<Practice> practice = PracticeIn(match);
    return match.IsPlayedAlone() && played < (practice ? practice->time : ShortestMatch);
}

const char* DoubtAboutPoints(int32_t points, int32_t pointsToWin, int64_t played) {
    if (IsBeyondTheEnd(points, pointsToWin)) return "a score beyond the end";
    return (points - 1) * ShortestPoint > played ? "more points than there was time for" : nullptr;
}

const char* DoubtAbout(const Match& match) {
    int32_t toWin = ScoreToWin(match);
    for (const Seat& seat : match.seats) {
        if (seat.IsBot() || seat.playerState != PlayerState::ENDED) continue;
        if (IsOverTooSoon(match, seat.playedFor)) return "an end before there can be one";
        if (std::optional<Practice> practice = PracticeIn(match))
            return seat.score > practice->balls * PointsInTheMiddle ? "a score beyond the end" : nullptr;
        if (!match.IsPlayedForHealth()) {
            int32_t points = AreScoresPacked(match) ? battle::PointsIn(seat.score) : seat.score;
            // A bot never leaves: whoever has lost, one of the two has made a winner's points.
            if (match.IsPlayedAlone()) points = std::max(points, std::min(toWin, UsualPointsToWin));
            if (const char* doubt = DoubtAboutPoints(points, toWin, seat.playedFor)) return doubt;
        }
        // Whoever loses by his serves may have the points of a winner, and then says that he isn't one.
        bool isWinner = seat.saysHeHasWon.value_or(seat.score >= toWin);
        for (const Seat& other : match.seats) {
            if (&other == &seat || other.IsBot() || other.HasLeft()) continue;
            if (!other.IsDone()) return "an end, and that they play on";
            if (isWinner && other.score >= seat.score) return "a winner who isn't ahead";
        }
    }
    return nullptr;
}

// Target practice has its own end, by time or after so many balls. Play for points has none.
int64_t LongestEntry(const Match& match) {
    constexpr int64_t Second = 1000, Minute = 60 * Second, LongestBall = 20 * Second;
    if (!match.rules.bullsEye) return 30 * Minute;
    match::BullseyeMatch practice = match.rules.bullsEyeMatchData.value_or(match::BullseyeMatch());
    int64_t balls = std::accumulate(practice.ballsPerRound.begin(), practice.ballsPerRound.end(), int64_t());
    return 5 * Minute + int64_t(practice.totalTime) * Second + balls * LongestBall;
}

void UnpackScores(Match& match) {
    if (!AreScoresPacked(match) || match.event->isAsyncTournament() || match.seats.size() < 2) return;
    for (Seat* person : match.People()) person->score = battle::PointsIn(person->score);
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
