#pragma once

#include "game/backend/wallet/Progress.h"
#include "game/challenges/data/ChallengeCalls.h"
#include "game/gameContent/data/ChallengeDataEvent.h"
#include "game/launchpad/arena/ArenaBattleResponse.h"

namespace backend {

class StaticData;

struct ArenaCareer {
    challenges::UserChallengesResponseData progress;
    /// By event id.
    OrderedMap<std::string, launchpad::ArenaBattleResponse> battles;
};
RECORD(ArenaCareer, progress, battles)

/// The arena's season, every user's way through its levels, and their rewards. It is the only season: the calls about
/// the others answer that there is no progress.
class Arena : public Service {
public:
    explicit Arena(Backend& backend);

    /// Counts a match of an event that the season names, and pushes the progress. Others are ignored.
    void NoteMatch(const std::string& userId, int32_t eventId, MatchOutcome outcome);
    /// In the form of "backend/Arena.json". Under another name everybody begins anew.
    void Replace(const Json& season);

private:
    /// With a line for each challenge of the season.
    ArenaCareer& Of(const std::string& userId);
    WebResponse Redeem(const Call& call);
    void Pay(const std::string& userId, const std::string& reason,
             const std::vector<gameContent::RewardsList>& rewards);
    void PushProgress(const std::string& userId);

    StaticData& staticData_;
    RealTime& realTime_;
    Wallets& wallets_;
    std::string appId_;
    gameContent::ChallengeDataEvent season_;
    Stored<OrderedMap<std::string, ArenaCareer>> careers_{"arena.json"};
    Subscription subscribed_;
};

}
