#pragma once

#include "game/backend/champs/Treasury.h"
#include "game/backend/wallet/Wallets.h"
#include "game/wallet_and_xp/data/UserStats.h"
#include "game/wallet_and_xp/data/UserTrueSkillResponse.h"
#include "game/wallet_and_xp/data/UserXPResponse.h"

namespace backend {

enum class MatchOutcome { Won, Lost, Drawn };

/// How a match has ended for one player.
struct PlayedMatch {
    MatchOutcome outcome{};
    int64_t score = 0;
    bool isCash = false;
    /// Empty for a bot, and for nobody.
    std::string opponentId = {};
};

struct PlayedDay {
    /// Since 1970.
    int64_t number = 0;
    int32_t played = 0, won = 0, forCash = 0;
    int64_t bestScore = 0;
    double scoreSum = 0;
};
RECORD(PlayedDay, number, played, won, forCash, bestScore, scoreSum)

struct Career {
    wallet_and_xp::UserXPResponse xp;
    /// Without the figures of single days.
    wallet_and_xp::UserStats stats;
    wallet_and_xp::UserTrueSkillResponse skill;
    /// Those of the last week on which he has played.
    std::vector<PlayedDay> days;
};
RECORD(Career, xp, stats, skill, days)

/// Every user's level, statistics and skill rating.
class Progress : public Service {
public:
    explicit Progress(Backend& backend);

    /// Once for a match, however often it is asked for. Pushes the level and the rating, and answers the points that
    /// the match has brought.
    int32_t NoteMatch(const std::string& userId, const std::string& matchId, const PlayedMatch& match);

    Career& Of(const std::string& userId);

private:
    /// Those of every level that the last points have reached, into the record and into the wallet.
    void GiveLevelPrizes(wallet_and_xp::UserXPResponse& xp);

    Wallets& wallets_;
    Treasury& treasury_;
    RealTime& realTime_;
    std::string appId_;
    /// By level; "other" for those that aren't listed.
    OrderedMap<std::string, std::vector<wallet_and_xp::LevelReward>> levelPrizes_;
    Stored<Career> careers_{"careers"};
    /// The points that each match has brought, by user and match.
    Stored<int32_t> noted_{"match_points"};
};

}
