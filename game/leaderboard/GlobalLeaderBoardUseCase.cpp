/*
 * Asks the server for the standings of the loaded event and keeps the latest readable answer where
 * all can reach it. The event comes from LeaderboardRewardsManager; until it has one, or if it
 * names no key, a general key is used. The stored answer is shared by running and last rounds, so
 * the later request to be answered replaces the other's.
 */
#include "game/leaderboard/GlobalLeaderBoardUseCase.h"

#include "game/api/AppModule.h"
#include "game/api/UserCall.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/DeviceUtils.h"
#include "game/leaderboard/LeaderboardRewardsManager.h"
#include "game/wallet_and_xp/fees/UserWalletService.h"

namespace leaderboard {

GlobalLeaderBoardUseCase& GlobalLeaderBoardUseCase::GetGlobalLeaderBoard(
    std::function<void(const api::NetworkResponse*)> OnResponse, bool sendLastLeaderBoard) {
    auto user = authentication::UserService::RetrieveUser();
    if (!user || user->id.IsEmpty()) {
        if (OnResponse) OnResponse(nullptr);
        return *this;
    }
    auto event = LeaderboardRewardsManager::LoadedEvent();
    challengeKey = event ? event->ChallengeEventKey.Str() : "";
    if (challengeKey.empty()) challengeKey = CHALLENGE_LEADERBOARD_QELWINNINGS_KEY;

    std::string path =
        fmt::format("games/apps/{}/user/{}/currency/{}/challengeKey/{}/platform/{}/challengeLeaderBoard",
                    api::AppModule::GetAppId(), user->id, wallet_and_xp::UserWalletService::GetUserRealCurrencyCode(),
                    challengeKey, DeviceUtils::GetPlatformCode());
    api::UserCall::At(api::AppModule::GetBaseAPIUrl(path), Constant::API_SOURCE_LEADERBOARD)
        .With(SEND_LAST_LEADERBOARD, sendLastLeaderBoard ? "true" : "false")
        .Get([OnResponse](const api::NetworkResponse& answer) {
            // Called before Keep, so LastLeaderBoardData still holds the previous answer at this
            // point.
            if (OnResponse) OnResponse(&answer);
            Keep(answer.data);
        });
    return *this;
}

void GlobalLeaderBoardUseCase::Keep(const std::string& answer) {
    auto round = SocialLeaderboardResponse::Read(answer);
    // An unreadable answer leaves the stored one in place.
    if (!round) return CustomLogger::Log("The leaderboard's answer can't be read");
    // Done before the round is published, so readers don't see it without its copied rows.
    round->CopyRows();
    *lastLeaderBoardData_ = round;
}

}
