/*
 * Books what a match brings a player, in two halves. BookMoney picks the prize, closes the entry,
 * credits the wallet through Pay and copies the credited amounts into the player's line.
 * BookPoints turns the result into an outcome and champ points, and passes them to the arena, the
 * seasons, the progress and the champ's training. Both ask IsRushed, which compares the present
 * with the last end in the history: were this match's own end noted there first, it would be
 * measured against itself.
 */
#include "game/backend/games/Payouts.h"

#include "game/backend/games/Arena.h"
#include "game/backend/games/History.h"
#include "game/backend/seasons/Seasons.h"

namespace backend {

using battle::UserPvpSessionSummary;

namespace {

struct Earning {
    GameResult result;
    MatchOutcome outcome;
    int32_t champPoints;
};
/// The last row is for matches without an opponent.
constexpr Earning Earnings[] = {{GameResult::WIN, MatchOutcome::Won, 10},
                                {GameResult::TIE, MatchOutcome::Drawn, 6},
                                {GameResult::LOSE, MatchOutcome::Lost, 4},
                                {GameResult::unknown, MatchOutcome::Drawn, 4}};

// The search stops before the last row, so a result that isn't found yields the iterator to that
// row: SINGLEPLAYER_COMPLETED counts as Drawn with 4 champ points.
const Earning& EarningOf(GameResult result) {
    return *std::ranges::find(Earnings, std::end(Earnings) - 1, result, &Earning::result);
}

Decimal AmountOf(const std::optional<tournament::RealAmount>& money) { return money ? money->Amount() : 0; }

/// For who plays alone, a prize's first rank is the score that it takes.
const gameContent::RangedReward* PrizeOfScore(const BattleEvent& event, int64_t score) {
    // With prizes from 100 and from 500, a score of 700 takes the second, 499 the first, and 50
    // none, which leaves this null.
    const gameContent::RangedReward* best = nullptr;
    for (const gameContent::RangedReward& prize : event.RewardList())
        if (prize.minRank <= score && (!best || prize.minRank > best->minRank)) best = &prize;
    return best;
}

// A tournament's winner gets nothing here, because his rank decides there and not a single entry.
const gameContent::RangedReward* PrizeWon(const BattleEvent& event, const UserPvpSessionSummary& line) {
    if (line.Result == GameResult::SINGLEPLAYER_COMPLETED) return PrizeOfScore(event, line.FinalScore.value_or(0));
    return line.Result == GameResult::WIN && !event.isAsyncTournament() ? PrizeFor(event, 1) : nullptr;
}

}

Payouts::Payouts(Backend& backend)
    : backend_(backend),
      wallets_(backend.Get<Wallets>()),
      progress_(backend.Get<Progress>()),
      entries_(backend.Get<Entries>()),
      players_(backend.Get<Players>()),
      training_(backend.Get<Training>()) {}

void Payouts::BookMoney(const Match& match, UserPvpSessionSummary& line) {
    const gameContent::RangedReward* prize = PrizeWon(*match.event, line);
    // Asked for winners of a prize alone: a rushed win brings the fee back in place of the prize,
    // while a rushed loss is closed like an ordinary one.
    bool isRushed = prize && IsRushed(match, line.UserId);
    bool getsFeeBack = isRushed || (line.Result == GameResult::TIE && !match.event->isAsyncTournament());
    // Comes before the returns below, so that the entry is closed for losers too.
    entries_.Close(match.id, line.UserId, getsFeeBack ? Entries::Outcome::Drawn : Entries::Outcome::Played);
    if (!prize || isRushed) return;
    // A mission pays once, however often a phone asks to play it.
    if (match.event->IsMissionEvent() && !entries_.WinMission(line.UserId, match.event->id)) return;
    Write(Pay(line.UserId, match.id, *prize), line);
}

// Without money the line's RealReward stays as it was; winnings of 5 with a bonus of 2 are written
// as 7.
void Payouts::Write(const Prize& paid, UserPvpSessionSummary& line) {
    line.VirtualRewards = paid.virtuals;
    if (Decimal money = paid.winnings + paid.bonus; money > 0)
        line.RealReward = {.Amount = money, .Currency = paid.currency};
}

Prize Payouts::Pay(const std::string& userId, const std::string& reason, const gameContent::RangedReward& prize) {
    // Has to be asked before the credit, to tell whether the prize was booked by an earlier call.
    bool isNew = !wallets_.HasBooked(userId, "prize " + reason);
    tournament::TournamentReward real = prize.realReward.value_or(tournament::TournamentReward());
    Prize paid = wallets_.Credit(userId, reason,
                                 {.winnings = AmountOf(real.winningAmount),
                                  .bonus = AmountOf(real.bonusAmount),
                                  .virtuals = prize.virtualRewards,
                                  .currency = real.winningAmount ? real.winningAmount->currency : Text()});
    // Listeners hear the amounts that were credited, not those of the event's prize. A repeated
    // call skips them but still returns a Prize for the line.
    if (isNew)
        for (const Listener& listener : listeners_) listener(userId, paid);
    return paid;
}

void Payouts::BookPoints(const Match& match, const UserPvpSessionSummary& line) {
    bool isRushed = IsRushed(match, line.UserId);
    // A rushed win or tie passes this line and ends at the next one, where it changes nothing, not
    // even a streak.
    if (match.isUnplayed || (isRushed && line.Result == GameResult::LOSE)) return EndStreaks(line.UserId);
    if (isRushed) return;
    // The line needs a Result by now, and a FinalScore too unless the match is played for health.
    const Earning& earning = EarningOf(*line.Result);
    // Stays empty against bots and for who plays alone.
    std::string opponentId;
    for (const Seat& seat : match.seats)
        if (!seat.IsBot() && seat.userId != line.UserId.Str()) opponentId = seat.userId;
    PlayedMatch played{.outcome = earning.outcome,
                       .score = match.IsPlayedForHealth() ? 0 : *line.FinalScore,
                       .isCash = match.event->IsCashEntryBattle(),
                       .opponentId = opponentId};
    backend_.Get<Arena>().NoteMatch(line.UserId, match.event->id, earning.outcome);
    Seasons& seasons = backend_.Get<Seasons>();
    // Who has abandoned the match counts as leaving in the seasons, and his champ earns 0 points,
    // but the arena and the progress still note the outcome.
    line.GameAbandoned == true ? seasons.NoteLeaving(line.UserId)
                               : seasons.NoteMatch(line.UserId, match.id, match.event->id, played);
    progress_.NoteMatch(line.UserId, match.id, played);
    TrainChamp(*line.UserModel, line.GameAbandoned == true ? 0 : earning.champPoints);
}

// These matches belong to no event, hence the 0 as its id, and the arena isn't told. A win with a
// factor of 2 trains the champ by 20 points.
void Payouts::BookPoints(const LeanUser& person, const std::string& matchId, GameResult result, int32_t score,
                         int32_t champFactor) {
    const Earning& earning = EarningOf(result);
    PlayedMatch played{.outcome = earning.outcome, .score = score};
    backend_.Get<Seasons>().NoteMatch(person.UserId, matchId, 0, played);
    progress_.NoteMatch(person.UserId, matchId, played);
    TrainChamp(person, earning.champPoints * champFactor);
}

// One that he has played to its end may be booked late, with the next one over already.
bool Payouts::IsRushed(const Match& match, const std::string& userId) const {
    // The user must have a seat in this match, for the result of the search is used unchecked.
    const Seat& seat = *std::ranges::find(match.seats, userId, &Seat::userId);
    if (match.IsPlayedAlone() || seat.playedFor >= ShortestMatch) return false;
    int64_t pause = NowInMilliseconds() - backend_.Get<History>().LastEndOf(userId);
    return std::abs(pause) < ShortestMatch; // the clock may have been put back
}

void Payouts::EndStreaks(const std::string& userId) {
    backend_.Get<Seasons>().NoteLeaving(userId);
    progress_.Of(userId).stats.winStreak = 0;
}

// Without a champ in the collection the points are dropped.
void Payouts::TrainChamp(const LeanUser& person, int32_t points) {
    if (Json* champ = players_.ChampOf(person)) training_.AddPoints(person.UserId, *champ, points);
}

}
