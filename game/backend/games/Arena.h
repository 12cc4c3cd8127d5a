#pragma once

#include "game/backend/wallet/Progress.h"
#include "game/challenges/data/ChallengeCalls.h"
#include "game/gameContent/data/ChallengeDataEvent.h"
#include "game/launchpad/arena/ArenaBattleResponse.h"

namespace backend {

struct ArenaCareer {
    challenges::UserChallengesResponseData progress;
    /// By event id.
    OrderedMap<std::string, launchpad::ArenaBattleResponse> battles;
};
RECORD(ArenaCareer, progress, battles)

/// The arena's season, every user's way through its levels, and their rewards. `Seasons` serves it to phones.
class Arena : public Service {
public:
    Event<> OnReplaced;

    explicit Arena(Backend& backend);

    /// Counts a match of an event that the season names, and pushes the progress. Others are ignored.
    void NoteMatch(const std::string& userId, int32_t eventId, MatchOutcome outcome);
    /// In the form of "backend/Arena.json". Under another name everybody begins anew.
    void Replace(const Json& season);
    const Json& Document() const { return document_; }
    /// In matches of this event, ever.
    int32_t WinsIn(const std::string& userId, const std::string& eventId) const;
    /// As quest cards show it: a level that waits to be claimed is full.
    std::vector<challenges::UserChallengeDetailsDto> ProgressOf(const std::string& userId);
    /// Throws a `Refusal`.
    challenges::RewardsResultDto Redeem(const std::string& userId, const challenges::RewardRedeemDto& claim);

private:
    /// With a line for each challenge of the season.
    ArenaCareer& Of(const std::string& userId);
    void PushProgress(const std::string& userId);

    RealTime& realTime_;
    Treasury& treasury_;
    std::string appId_;
    Json document_;
    gameContent::ChallengeDataEvent season_;
    Stored<ArenaCareer> careers_{"arena"};
};

}
