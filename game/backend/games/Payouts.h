#pragma once

#include "game/backend/champs/Training.h"
#include "game/backend/games/Entries.h"
#include "game/backend/games/Players.h"
#include "game/backend/wallet/Progress.h"

namespace backend {

/// What a person gets for a match. His phone hears of each change on its global item.
class Payouts : public Service {
public:
    using Listener = std::function<void(const std::string& userId, const Prize& paid)>;

    explicit Payouts(Backend& backend);

    /// Told of each prize once.
    void WhenPaid(Listener listener) { listeners_.push_back(std::move(listener)); }
    /// Settles his fee and his prize, and writes the prize into his line: a booster may have raised it.
    void BookMoney(const Match& match, battle::UserPvpSessionSummary& line);
    /// His own points, his champ's, his statistics, his skill and his way through the arena.
    void BookPoints(const Match& match, const battle::UserPvpSessionSummary& line);
    /// His own points and his champ's, for a match against a bot outside the events.
    void BookPoints(const LeanUser& person, const std::string& matchId, GameResult result, int32_t score,
                    int32_t champFactor);
    /// Results and history name one amount of money, as the event's card does: the bonus is in it.
    static void Write(const Prize& paid, battle::UserPvpSessionSummary& line);
    /// Once for each user and reason.
    Prize Pay(const std::string& userId, const std::string& reason, const gameContent::RangedReward& prize);

private:
    /// Else whoever sees that he will lose would leave at once, and keep them.
    void EndStreaks(const std::string& userId);
    /// He has ended another match just before: his opponents leave as soon as they have met him.
    bool IsRushed(const Match& match, const std::string& userId) const;
    void TrainChamp(const LeanUser& person, int32_t points);

    Backend& backend_;
    Wallets& wallets_;
    Progress& progress_;
    Entries& entries_;
    Players& players_;
    Training& training_;
    std::vector<Listener> listeners_;
};

}
