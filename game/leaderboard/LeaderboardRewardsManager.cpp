/*
 * Loads the leaderboard's event for the lobby and answers from it whether the player may enter and
 * which kind of contest counts. The home screen's hook starts the fetch through FetchIfMissing,
 * and Keep replaces LeaderboardData only with an event that was read in full. Until then the
 * questions get their defaults: not unlocked, and "token".
 */
#include "game/leaderboard/LeaderboardRewardsManager.h"

#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "game/api/AppModule.h"
#include "game/api/UserCall.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/jsonlogic/JsonLogic.h"
#include "game/ui/lobby/HomeHooks.h"
#include "game/wallet_and_xp/XP.h"

namespace leaderboard {

namespace {

// Takes the first run of digits: {">=":[{"var":"minXpLevel"},12]} gives 12, as the name itself has
// no digits. Without digits, or with a number too large for the type, the result is 0.
int32_t FirstNumberIn(std::string_view text) {
    constexpr std::string_view Digits = "0123456789";
    text.remove_prefix(std::min(text.find_first_of(Digits), text.size()));
    return Parse<int32_t>(text.substr(0, text.find_first_not_of(Digits))).value_or(0);
}

}

void LeaderboardRewardsManager::OnCreated() {
    if (*Instance) return Destroy(&Owner());
    Instance = this;
    launchpad::HomeHooks::OnLeaderboardRewardsWanted->Add(this, &LeaderboardRewardsManager::FetchIfMissing);
}

std::shared_ptr<const ChallengeLeaderBoardEventDto> LeaderboardRewardsManager::LoadedEvent() {
    return *Instance ? (*Instance)->LeaderboardData : nullptr;
}

void LeaderboardRewardsManager::FetchIfMissing() {
    if (!LeaderboardData) GetDataFromAPI();
}

void LeaderboardRewardsManager::GetDataFromAPI(std::function<void(const api::NetworkResponse&)> OnCompleted) {
    auto user = authentication::UserService::RetrieveUser();
    api::UserCall::At(api::AppModule::GetBaseAPIUrl("game-content/events/CHALLENGELEADERBOARD"),
                      Constant::API_SOURCE_LEADERBOARD)
        .With("platform", DeviceUtils::GetPlatformCode())
        .With("countryCode", "US")
        .With("appVersion", DeviceUtils::GetAppVersion())
        .With("version", "1")
        .With("refVersion", "0")
        .With("userRole", user ? user->role.Str() : "")
        .Get(WhileAlive(this, [this, OnCompleted](const api::NetworkResponse& answer) {
            // Kept before the callback runs, so the callback can already use LeaderboardData.
            // After a failure the earlier event stays, and the callback still hears of it.
            if (answer.isSuccess) Keep(answer.data);
            if (OnCompleted) OnCompleted(answer);
        }));
}

void LeaderboardRewardsManager::Keep(const std::string& document) {
    Json read = Json(document).AsJson();
    const Json* first = read.Select("data.challengeLeaderBoardEventDtos[0]");
    // Read into a fresh object, so a broken answer can't leave the held event half overwritten.
    auto event = std::make_shared<ChallengeLeaderBoardEventDto>();
    if (first && first->IsObject() && TryReadJson(*first, *event)) LeaderboardData = event;
}

bool LeaderboardRewardsManager::CheckLockStatus() {
    if (!LeaderboardData) return false;
    Json rules = Json(LeaderboardData->UnlockLogic).AsJson();
    // An empty array ends here too, since its text can't contain the name, so front() below has an
    // element. UnlockLevel keeps its last value on this way out.
    if (!rules.IsArray() || !Contains(rules.ToString(), MIN_XP_LEVEL)) return false;
    std::string rule = rules.Items().front().ToString();
    UnlockLevel = FirstNumberIn(rule);
    // The player's level is passed under the name that the rule uses. With a rule of at least 12
    // and level 9, UnlockLevel becomes 12 and the answer is false.
    return JsonLogic::Holds(rule, Json().Set(MIN_XP_LEVEL, wallet_and_xp::XP::Level()).ToString());
}

std::string LeaderboardRewardsManager::GetCashFlag() const {
    if (!LeaderboardData || !LeaderboardData->ChallengeKey) return TOKEN;
    const Text& flag = LeaderboardData->ChallengeKey->CashFlag;
    // Both a missing flag and "cash" come out as "token"; other words pass unchanged.
    return flag == CASH ? TOKEN : flag.Or(TOKEN);
}

}
