#pragma once

#include "game/backend/games/Payouts.h"
#include "game/leaderboard/data/ChallengeLeaderBoardEventDto.h"

namespace backend {

struct CoinWinner {
    std::string userId;
    /// Coins, by what they were paid for.
    OrderedMap<std::string, int64_t> wins;

    int64_t Coins() const;
};
RECORD(CoinWinner, userId, wins)

struct LeaderboardRound {
    int64_t start = 0, end = 0;
    /// The best first; of equals, who got there first.
    std::vector<CoinWinner> winners;
};
RECORD(LeaderboardRound, start, end, winners)

struct LeaderboardRounds {
    LeaderboardRound current, last;
};
RECORD(LeaderboardRounds, current, last)

/// Ranks players by the coins that they win, in rounds that follow each other. A round's prizes are booked at its end.
class Leaderboards : public Service {
public:
    explicit Leaderboards(Backend& backend);

    /// Once for each user and reason, and only from the event's level on.
    void NoteWin(const std::string& userId, const std::string& reason, int64_t coins);
    /// How many simulated players each round has, in place of the content's number.
    void SetRivals(int count) { rivals_ = count; }

private:
    struct Place {
        std::string userId;
        int64_t coins = 0;
        /// His number; none for a person.
        std::optional<int> rival;
    };

    /// Its winners among its rivals, the best first.
    std::vector<Place> PlacesOf(const LeaderboardRound& round) const;
    void Turn();
    void Pay(const LeaderboardRound& round);
    WebResponse TellStandings(const Call& call);

    Wallets& wallets_;
    Progress& progress_;
    Players& players_;
    Json document_;
    leaderboard::ChallengeLeaderBoardEventDto event_;
    int64_t roundSeconds_;
    int rivals_;
    std::string coins_;
    StoredFile<LeaderboardRounds> rounds_{"leaderboard.json"};
};

}
