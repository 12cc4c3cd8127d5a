/*
 * Keeps the player's ratings in a map by game, read from storage when the singleton is made. New
 * ratings from a fetch or a push are merged by Set, and Publish then saves the whole map and tells
 * the listeners. Get fills in beginners' values, and GetUserTrueSkills makes one cautious figure
 * of a rating.
 */
#include "game/wallet_and_xp/TrueSkill.h"

#include "game/api/AppModule.h"
#include "game/api/CallServer.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"

namespace wallet_and_xp {

using api::AppModule;
using authentication::UserService;

TrueSkill::TrueSkill() { TryReadJson(ReaderWriter::GetData(Constant::USER_TS_INFO).Str(), tsData_); }

UserTrueSkillResponse TrueSkill::Get(const std::string& gameID) {
    Ratings& ratings = Instance()->tsData_;
    // Asking for an unknown game adds it to the map, but it isn't saved before the next Publish.
    if (!ratings.Contains(gameID))
        ratings[gameID] = {.gameId = gameID, .appId = AppModule::GetAppId(), .userId = UserService::GetUserId()};
    UserTrueSkillResponse& rating = ratings[gameID];
    for (auto [value, beginners] : {std::pair(&rating.cashMeanSkill, MEAN_SKILLS_FOR_CASH_GAMES),
                                    {&rating.nonCashMeanSkill, MEAN_SKILLS_FOR_CASH_NON_GAMES},
                                    {&rating.cashStandardDeviation, STANDARD_DEVIATION_FOR_CASH_GAMES},
                                    {&rating.nonCashStandardDeviation, STANDARD_DEVIATION_FOR_NON_CASH_GAMES}})
        if (*value < EPSILON) *value = beginners;
    return rating;
}

Decimal TrueSkill::GetUserTrueSkills(bool isCash) const {
    UserTrueSkillResponse rating = tsData_.Get(AppModule::GetGameId());
    // Three deviations are taken off the mean, so an uncertain rating counts for little: 25 with a
    // deviation of 8 gives 1.
    return Decimal::From(isCash ? rating.cashMeanSkill - 3 * rating.cashStandardDeviation
                                : rating.nonCashMeanSkill - 3 * rating.nonCashStandardDeviation);
}

void TrueSkill::Set(const std::vector<UserTrueSkillResponse>& ratings) {
    // Games missing from the list keep their ratings; of two entries for one game the later wins.
    for (const UserTrueSkillResponse& rating : ratings) tsData_[rating.gameId] = rating;
    Publish();
}

void TrueSkill::FetchUserTrueSkill(std::function<void(int64_t)> OnComplete) {
    // After SetDebug this fetch must not overwrite the ratings, so it reports success without
    // asking the server.
    if (Instance()->debugUpdateDisabled_) return OnComplete(200);
    std::string path = fmt::format("games/apps/{}/user/{}/trueSkill", AppModule::GetAppId(), UserService::GetUserId());
    api::CallServer<std::vector<UserTrueSkillResponse>>(
        api::UserCall::At(AppModule::GetBaseAPIUrl(path), Constant::API_SOURCE_MATCH_STATS),
        [OnComplete](int64_t code, const auto& ratings) {
            // Without ratings in the answer the old ones stay. The code is passed on in either
            // case, after the map is up to date.
            if (ratings) Instance()->Set(*ratings);
            OnComplete(code);
        });
}

void TrueSkill::Forget() {
    tsData_.Clear();
    // The stored copy must go too, or the next start would load it again. No event is fired here.
    ReaderWriter::DeleteData(Constant::USER_TS_INFO);
}

void TrueSkill::SetDebug(float skillMean) {
    TrueSkill& skills = *Instance();
    skills.debugUpdateDisabled_ = true;
    for (auto& [game, rating] : skills.tsData_) {
        rating.cashMeanSkill = rating.nonCashMeanSkill = skillMean;
        // A third of the mean brings the figure of GetUserTrueSkills to about 0: 30 - 3 * 10.
        rating.cashStandardDeviation = rating.nonCashStandardDeviation = skillMean / 3;
    }
    skills.Publish();
}

void TrueSkill::Publish() const {
    ReaderWriter::SaveData(Constant::USER_TS_INFO, tsData_);
    (*OnTrueSkillChangedEvent)(tsData_);
}

}
