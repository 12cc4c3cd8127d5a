/*
 * Keeps a coin ranking in back-to-back rounds whose bounds are multiples of the round's length.
 * Payouts feed `NoteWin`, which adds to a person's stored total, while simulated rivals are worked
 * out anew from the round's start and never stored. `Turn` closes a round, books its prizes and
 * opens the next; it has to run before a win is noted or standings are read, so that neither
 * touches a round that is over. Standings come from a board that is cached for one second.
 */
#include "game/backend/games/Leaderboards.h"

#include "engine/app/Random.h"
#include "game/core/jsonlogic/JsonLogic.h"

namespace backend {

namespace {

constexpr int TopRows = 50, NearRows = 3, RivalsStep = 5;

}

Leaderboards::Leaderboards(Backend& backend)
    : wallets_(backend.Get<Wallets>()),
      progress_(backend.Get<Progress>()),
      players_(backend.Get<Players>()),
      document_(Backend::ReadContent("backend/Leaderboard.json")),
      event_(FromJson<leaderboard::ChallengeLeaderBoardEventDto>(document_["event"])),
      roundSeconds_(std::max<int64_t>(document_["roundSeconds"].AsInt64(), 1)),
      rivals_(document_["rivals"]["count"].AsInt()),
      coins_(event_.WalletCurrency.Str()) {
    rounds_.TakeOver("leaderboard.json", std::bind_front(&Leaderboards::TakeOver, this));
    backend.Get<Payouts>().WhenPaid([this](const std::string& userId, const Prize& paid) {
        for (const auto& part : paid.virtuals)
            if (part.CurrencyType == coins_) NoteWin(userId, part.AmountValue().ToInt64());
    });
    backend.Routes().AddOpen("GET", "game-content/events/CHALLENGELEADERBOARD", [this](const Call&) {
        Json data = Json().Set("challengeLeaderBoardEventDtos", Json().Add(document_["event"]));
        return Reply(Json().Set("version", 1).Set("dataCategory", event_.EventCategory).Set("data", data));
    });
    backend.Routes().Add(
        "GET",
        "games/apps/{app}/user/{user}/currency/{currency}/challengeKey/{key}/platform/{platform}/challengeLeaderBoard",
        [this](const Call& call) { return TellStandings(call); });
    // Looks once a second, so a round is paid on time even when nobody wins or asks.
    backend.EachFrame([this] {
        if (std::exchange(watchedAt_, NowInSeconds()) != NowInSeconds()) Turn();
    });
}

void Leaderboards::TakeOver(const Json& old) {
    for (const auto& [name, record] : old.Members()) {
        LeaderboardRound& round = rounds_[name] = FromJson<LeaderboardRound>(record);
        for (const Json& winner : record["winners"].Items()) {
            std::string userId = winner["userId"].AsText();
            // The order of the old list becomes the order of wins, which later decides between
            // equals.
            CoinWinner& place = winners_[KeyOf(round.end, userId)] = {userId, round.end, 0, ++round.wins};
            for (const auto& [reason, coins] : winner["wins"].Members()) place.coins += coins.AsInt64();
        }
    }
}

void Leaderboards::NoteWin(const std::string& userId, int64_t coins) {
    Json rules = Json(event_.UnlockLogic).AsJson();
    Json level = Json().Set("minXpLevel", progress_.Of(userId).xp.level);
    if (coins <= 0 || (!rules.Items().empty() && !JsonLogic::Holds(rules[0].ToString(), level.ToString()))) return;
    // Must come before "current" is read: a win after the end would otherwise go to a round that
    // is already due for payment.
    Turn();
    LeaderboardRound& round = rounds_["current"];
    CoinWinner& winner = winners_[KeyOf(round.end, userId)];
    // Each win renews his number. With 10 coins at win 1 and 5 more at win 3, he ranks behind
    // somebody who has had 15 since win 2.
    winner = {userId, round.end, winner.coins + coins, ++round.wins};
}

// A rival has his coins from the round's first second: a phone that can't ask again shows its last answer as the final
// standings, and must not promise a prize that a rival has taken since.
std::vector<Leaderboards::Place> Leaderboards::PlacesOf(const LeaderboardRound& round) const {
    std::vector<Place> places;
    // The same start gives the same rivals at every call, so the board and the prizes agree
    // without storing them.
    SeededRandom chance(static_cast<uint64_t>(round.start));
    float mostSteps = static_cast<float>(document_["rivals"]["mostCoins"].AsInt() / RivalsStep);
    for (int number = 0; number < rivals_; ++number) {
        float form = chance.Value();
        // Squaring makes low totals more frequent. With 200 steps at most, a form of 0.5 gives 1 +
        // 199 * 0.25 = 50.75, cut to 50 steps or 250 coins.
        places.push_back({"", RivalsStep * static_cast<int64_t>(Lerp(1.0f, mostSteps, form * form)), number});
    }
    std::vector<const CoinWinner*> winners = winners_.AllBy("round", Stored<CoinWinner>::Sortable(round.end));
    std::ranges::sort(winners, {}, &CoinWinner::win);
    for (const CoinWinner* winner : winners) places.push_back({winner->userId, winner->coins});
    // Has to be stable: equals keep the order from above, rivals first, then people by their win.
    // A person passes a rival only with more coins.
    std::ranges::stable_sort(places, std::greater(), &Place::coins);
    return places;
}

void Leaderboards::Turn() {
    int64_t now = NowInSeconds();
    LeaderboardRound ended = rounds_.Get("current");
    bool isAhead = now < ended.start - roundSeconds_; // the clock was wrong, and has been put back
    if (now < ended.end && !isAhead) return;
    // The constructor keeps the length at 1 or more, so this never divides by zero. With 3600
    // seconds, 7250 gives a start of 7200.
    int64_t start = now - now % roundSeconds_;
    boards_.clear();
    Pay(ended);
    // Goes by the old "last" round, so it must precede the next line. The places of the round that
    // has just ended stay for its standings.
    winners_.EraseUpTo("round", rounds_.Get("last").end);
    // After a gap of a whole round or more, an empty round that ends at the new start stands in as
    // the last one.
    rounds_["last"] = ended.end >= start && !isAhead ? ended : LeaderboardRound{start - roundSeconds_, start};
    rounds_["current"] = {start, start + roundSeconds_};
}

void Leaderboards::Pay(const LeaderboardRound& round) {
    int rank = 0;
    for (const Place& place : PlacesOf(round)) {
        // Rivals use up ranks, too: a person behind two of them gets the third rank's prize, and
        // theirs is booked for nobody.
        const leaderboard::RewardTier* tier = event_.TierOf(++rank);
        if (!tier || place.rival) continue;
        Booking prize;
        if (tier->RealReward) {
            prize.currency = tier->RealReward->WinningAmount.Currency;
            prize.winnings = tier->RealReward->WinningAmount.AmountAmount;
        }
        for (const auto& part : tier->VirtualRewards) prize.virtuals[part.CurrencyType.Str()] += int32_t(part.Amount);
        wallets_.Book(place.userId, fmt::format("leaderboard {}", round.end), prize, "Leaderboard prize");
    }
}

const Leaderboards::Board& Leaderboards::BoardOf(const LeaderboardRound& round) {
    Board& board = boards_[round.end];
    // A new board has 0 here and is always filled. The reference holds until `boards_` is cleared,
    // so callers turn the round first.
    if (board.readAt == NowInSeconds()) return board;
    std::vector<Place> places = PlacesOf(round);
    std::vector<leaderboard::LeaderboardItem> top = RowsOf(places, 0, TopRows);
    return board = {NowInSeconds(), std::move(places), std::move(top)};
}

std::vector<leaderboard::LeaderboardItem> Leaderboards::RowsOf(const std::vector<Place>& places, int from, int to) {
    std::vector<leaderboard::LeaderboardItem> rows;
    // Cuts the range to the places that exist: from -2 to 5 yields indexes 0 to 4, ranks 1 to 5.
    for (int index = std::max(from, 0); index < std::min<int>(to, std::ssize(places)); ++index) {
        const Place& place = places[index];
        LeanUser user = place.rival ? players_.Rival(*place.rival) : players_.Person(place.userId, Json());
        rows.push_back({index + 1, double(place.coins), coins_, {user.UserId, user.UserName, user.ProfileImage}});
    }
    return rows;
}

WebResponse Leaderboards::TellStandings(const Call& call) {
    if (event_.ChallengeEventKey != call.path.At("key"))
        throw Refusal{404, "unknown_leaderboard", "There is no such leaderboard."};
    Turn();
    LeaderboardRound round = rounds_.Get(call.Query("sendLastLeaderBoard") == "true" ? "last" : "current");
    const auto& [readAt, places, top] = BoardOf(round);
    int count = static_cast<int>(places.size());
    leaderboard::SocialLeaderboardResponse answer{round.start, round.end, count, top, {}, nullptr};
    int own = int(std::ranges::find(places, call.session.userId, &Place::userId) - places.begin());
    // Up to seven rows with his own in the middle, fewer at either end. Without a win in this
    // round he isn't found, and the list stays empty.
    if (own < count) answer.nearLeaderboardItems = RowsOf(places, own - NearRows, own + NearRows + 1);
    return Reply(answer);
}

}
