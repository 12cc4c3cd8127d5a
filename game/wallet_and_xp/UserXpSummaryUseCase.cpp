/*
 * Fetches the signed-in player's XP and statistics, and stores the one in `XP` and the other in
 * its own field before the caller hears of it. Both requests put the app id and the user id into
 * the path. An XP answer is kept only if the points haven't changed since it was requested.
 */
#include "game/wallet_and_xp/UserXpSummaryUseCase.h"

#include "game/api/AppModule.h"
#include "game/api/CallServer.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/utilities/Utility.h"
#include "game/wallet_and_xp/XP.h"

namespace wallet_and_xp {

using api::AppModule;
using authentication::UserService;

namespace {

api::UserCall Call(const char* path, const char* source) {
    return api::UserCall::At(AppModule::GetBaseAPIUrl(Fill(path, AppModule::GetAppId(), UserService::GetUserId())),
                             source);
}

}

void UserXpSummaryUseCase::FetchUserXpSummary(std::function<void(int64_t)> callback) {
    if (!UserService::IsRegisteredUser()) return;
    // With 120 points at sending and 150 when the answer comes, the answer may be older than the
    // push, so it is dropped. The new request starts from 150 and checks again that a user is
    // signed in.
    auto onAnswer = [this, callback, before = XP::Points()](int64_t code, const std::optional<UserXPResponse>& xp) {
        if (xp && XP::Points() != before) return FetchUserXpSummary(callback); // a push has overtaken it
        if (xp) XP::Instance()->Set(*xp);
        // Points above 0 count as a completed FUE match. The flag is written only if it isn't set
        // yet.
        if (xp && xp->points > 0 && !Utility::IsFueMatchCompleted()) Utility::SetFueMatchCompleted();
        if (callback) callback(code);
    };
    api::CallServer<UserXPResponse>(Call("xp/apps/{0}/user/{1}/userXp", Constant::API_SOURCE_USER_XP), onAnswer);
}

void UserXpSummaryUseCase::FetchUserStats(std::function<void(const UserStats&)> OnResponse) {
    if (!UserService::IsRegisteredUser()) return;
    auto onAnswer = [this, OnResponse](int64_t, const std::optional<UserStats>& stats) {
        // On failure the statistics fetched earlier stay.
        if (!stats) return;
        UserStatistics = stats;
        if (OnResponse) OnResponse(*stats);
    };
    api::CallServer<UserStats>(Call(getWinCount, Constant::API_SOURCE_MATCH_STATS), onAnswer);
}

}
