#pragma once

#include <set>

#include "game/api/UserCall.h"
#include "game/challenges/data/ChallengeCalls.h"
#include "game/challenges/data/ChallengePointsResponseData.h"
#include "game/common/lifetime/Singleton.h"

namespace challenges {

/// The server calls about the player's seasons and quests, and their latest answers. A failed fetch keeps what is held.
class UserChallengeUseCase : public Singleton<UserChallengeUseCase> {
public:
    /// Null until there is one.
    using Progress = std::shared_ptr<UserChallengesResponseData>;
    /// Gets the HTTP status.
    using Callback = std::function<void(int64_t)>;
    /// Gets none when the claim has failed.
    using RedeemCallback = std::function<void(const std::optional<RewardsResultDto>&)>;

    std::optional<ChallengePointsResponseData> ChallengePointsResponse;
    /// As it stood when the last match started.
    Progress PreviousChallengeData;
    /// The server has pushed season progress. The screen that fetches anew clears it.
    bool RequiresChallengeRefresh = false;
    Event<> OnArenaProgressUpdated;

    /// Joins the start-up, the pushes and the matches.
    static void Register();

    const Progress& UserChallengeData() const { return userChallengeData_; }
    const Progress& UserArenaData() const { return userArenaData_; }

    void FetchUserChallengeData(Callback onComplete);
    void GetUserChallengeData(Callback responseCallback = nullptr);
    void FetchArenaChallengeData(Callback onComplete);
    /// A refusal is explained to the player, and the progress is fetched anew.
    void RedeemRewards(RewardRedeemDto rewardRedeem, RedeemCallback onResponseCallback);
    /// The answer to a claim of this quest is on its way.
    bool IsBeingClaimed(const Text& challengeEvent) const { return unanswered_.contains(challengeEvent.Str()); }
    void RetryRedeem();
    void SkipMilestone(const SkipMilestoneRequest& requestBody, api::UserCall::Callback onResponseCallback);

    /// Dropped while no season is active.
    void SetChallengeUserData(Progress data);
    void SetArenaChallengeUserData(Progress data);
    void SetChallengePointsData(ChallengePointsResponseData data) { ChallengePointsResponse = std::move(data); }
    void OnMatchStart();

private:
    void TakeFetched(const api::NetworkResponse& answer);
    void OnRedeemErrorResponse(const std::string& body);
    void ForgetUser();

    Progress userChallengeData_, userArenaData_;
    std::optional<RewardRedeemDto> rewardRedeem_;
    RedeemCallback onResponseCallback_;
    std::set<std::string> unanswered_;
    /// Pushes and claims so far.
    int changes_ = 0;
};

}
