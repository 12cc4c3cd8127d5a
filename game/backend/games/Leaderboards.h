#pragma once

#include "game/backend/games/Payouts.h"
#include "game/leaderboard/data/ChallengeLeaderBoardEventDto.h"
#include "game/leaderboard/data/Leaderboard.h"

namespace backend {

struct LeaderboardRound {
    int64_t start = 0, end = 0;
    /// How often somebody has won something.
    int64_t wins = 0;
};
RECORD(LeaderboardRound, start, end, wins)

/// A person's place in a round.
struct CoinWinner {
    std::string userId;
    /// When the round ends.
    int64_t round = 0;
    int64_t coins = 0;
    /// Which win of the round has brought him there.
    int64_t win = 0;
};
RECORD(CoinWinner, userId, round, coins, win)

/// Ranks players by the coins that they win, in rounds that follow each other. A round's prizes are booked at its end.
class Leaderboards : public Service {
public:
    explicit Leaderboards(Backend& backend);

    /// Only from the event's level on.
    void NoteWin(const std::string& userId, int64_t coins);
    /// How many simulated players each round has, in place of the content's number.
    void SetRivals(int count) {
        rivals_ = count;
        boards_.clear();
    }

private:
    struct Place {
        std::string userId;
        int64_t coins = 0;
        /// His number; none for a person.
        std::optional<int> rival;
    };

    /// A round as all see it who ask within the same second: thousands do when it has ended.
    struct Board {
        int64_t readAt = 0;
        std::vector<Place> places;
        std::vector<leaderboard::LeaderboardItem> top;
    };

    void TakeOver(const Json& old);
    static std::string KeyOf(int64_t round, const std::string& userId) { return fmt::format("{} {}", round, userId); }
    /// Its winners among its rivals, the best first. Of equals, who got there first.
    std::vector<Place> PlacesOf(const LeaderboardRound& round) const;
    void Turn();
    void Pay(const LeaderboardRound& round);
    const Board& BoardOf(const LeaderboardRound& round);
    /// Of those that there are.
    std::vector<leaderboard::LeaderboardItem> RowsOf(const std::vector<Place>& places, int from, int to);
    WebResponse TellStandings(const Call& call);

    Wallets& wallets_;
    Progress& progress_;
    Players& players_;
    Json document_;
    leaderboard::ChallengeLeaderBoardEventDto event_;
    int64_t roundSeconds_;
    int rivals_;
    std::string coins_;
    /// The "current" and the "last" one.
    Stored<LeaderboardRound> rounds_{"leaderboard_rounds"};
    /// By round and user.
    Stored<CoinWinner> winners_{
        "leaderboard_places",
        {{"round", [](const CoinWinner& winner) { return Stored<CoinWinner>::Sortable(winner.round); }}}};
    /// By the round's end.
    std::map<int64_t, Board> boards_;
    int64_t watchedAt_ = 0;
};

}
