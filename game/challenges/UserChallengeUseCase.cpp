/*
 * Keeps the player's season and arena progress in step with the server, which answers requests and
 * also pushes records by itself. Register ties the pushes, the start of a match and a change of
 * user to the single instance. Season progress is passed on to the coordinator, which may be
 * absent, while arena progress is kept here. The counter changes_ rises with each season push and
 * each answer to a claim, so that a running GetUserChallengeData can tell that its answer is
 * outdated.
 */
#include "game/challenges/UserChallengeUseCase.h"

#include "game/api/GenericErrorParam.h"
#include "game/authentication/UserService.h"
#include "game/battle/gameplay/GamePlayViewModel.h"
#include "game/challenges/IChallengeCoordinator.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/startup/StartupHooks.h"
#include "game/core/utilities/Reporter.h"
#include "game/gameContent/abtest/SeasonVariantNumber.h"
#include "game/messaging/GlobalMessageReceiver.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/wallet_and_xp/GlobalResource.h"

namespace challenges {

using api::NetworkResponse;
using wallet_and_xp::GlobalResource;

namespace {

constexpr const char* Tag = "Challenges";

// Two codes share a pop-up. A code that isn't listed shows none, but the progress is still fetched
// again.
constexpr std::pair<const char*, void (*)(CommonPopUps::Callback)> RedeemPopUps[] = {
    {RedeemError::AlreadyRedeemed, &CommonPopUps::ShowRewardAlreadyRedeemed},
    {RedeemError::IncorrectOrder, &CommonPopUps::ShowIncorrectRedeemOrder},
    {RedeemError::LevelNotComplete, &CommonPopUps::ShowChallengeNotCompleted},
    {RedeemError::NotEnoughPoints, &CommonPopUps::ShowChallengeNotCompleted},
};

api::UserCall Call(std::string_view endpoint) {
    return {"gamechallenge", endpoint, Constant::API_SOURCE_GAME_CHALLENGE};
}

api::UserCall SeasonCall(std::string_view endpoint) {
    return Call(endpoint).With("seasonVariantNumber", SeasonVariantNumber());
}

std::shared_ptr<IChallengeCoordinator> Coordinator() { return *IChallengeCoordinator::Current; }

/// None when it can't be read.
template <class T, class Source>
std::optional<T> Read(const Source& source) {
    std::optional<T> record;
    return TryReadJson(source, record) ? record : std::nullopt;
}

template <class Source>
UserChallengeUseCase::Progress ReadProgress(const Source& source) {
    auto record = Read<UserChallengesResponseData>(source);
    // Each record becomes a new object instead of overwriting the last, so whoever still holds the
    // earlier pointer keeps its values.
    return record ? std::make_shared<UserChallengesResponseData>(std::move(*record)) : nullptr;
}

// In arena progress a null counts as 0, also where a list belongs. Left out, either reads as its member's default.
void DropNullsAndZeros(Json& value) {
    // Items are cleaned inside but never removed, so positions in a list stay the same: a 0 in an
    // array remains.
    if (value.IsArray())
        for (Json& item : value.EditItems()) DropNullsAndZeros(item);
    if (!value.IsObject()) return;
    // Members are cleaned before they are tested, and an object emptied that way stays:
    // {"a":0,"b":{"c":null},"d":2} becomes {"b":{},"d":2}.
    Json kept = Json::Object();
    for (auto& [name, member] : value.EditMembers()) {
        DropNullsAndZeros(member);
        if (!member.IsNull() && member != Json(0)) kept.Set(name, member);
    }
    value = std::move(kept);
}

// Takes its own value because the cleaning edits it in place, while a pushed record is const.
UserChallengeUseCase::Progress ReadArenaProgress(Json value) {
    DropNullsAndZeros(value);
    return ReadProgress(value);
}

void RefreshQuestsPanel() {
    Ref<Panel> panel = PanelManager::GetRegisteredPanel(PanelType::ChallengeLobbyPanel);
    // A panel that is of another type or isn't active is left alone.
    if (auto quests = panel.As<IChallengeLobbyPanel>(); quests && panel->Owner().ActiveSelf()) quests->RefreshUI();
}

}

void UserChallengeUseCase::Register() {
    splash::StartupHooks::FetchUserChallengeData = [](auto done) { Instance()->FetchUserChallengeData(done); };
    // A push that can't be read is dropped, and the last good record stays.
    GlobalResource::OnChallengeUserData->Add(+[](const Json& data) {
        if (Progress progress = ReadProgress(data)) Instance()->SetChallengeUserData(progress);
    });
    GlobalResource::OnArenaChallengeUserData->Add(+[](const Json& data) {
        if (Progress progress = ReadArenaProgress(data)) Instance()->SetArenaChallengeUserData(progress);
    });
    GlobalResource::OnChallengePoints->Add(+[](const Json& data) {
        if (auto points = Read<ChallengePointsResponseData>(data)) Instance()->SetChallengePointsData(*points);
    });
    // This only raises the flag; nothing is fetched here.
    messaging::GlobalMessageReceiver::OnChallengeRefreshRequired->Add(
        +[] { Instance()->RequiresChallengeRefresh = true; });
    battle::GamePlayViewModel::OnMatchStart->Add(+[] { Instance()->OnMatchStart(); });
    authentication::UserService::OnUserChanged->Add(+[](const std::string&) { Instance()->ForgetUser(); });
}

void UserChallengeUseCase::ForgetUser() {
    userChallengeData_ = userArenaData_ = PreviousChallengeData = nullptr;
    ChallengePointsResponse.reset();
    // The claim goes with its user, or RetryRedeem could send it again for the next one.
    rewardRedeem_.reset();
    onResponseCallback_ = nullptr;
}

void UserChallengeUseCase::FetchUserChallengeData(Callback onComplete) {
    auto onAnswer = [this, onComplete](const NetworkResponse& answer) {
        TakeFetched(answer);
        if (onComplete) onComplete(answer.responseCode);
    };
    SeasonCall("countryIso/US/updateChallengeEvent").Post(WhileAlive(this, onAnswer), ChallengeEventDto());
}

/// An answer that a push or a claim has overtaken is outdated, and would offer a reward again that he has.
void UserChallengeUseCase::GetUserChallengeData(Callback responseCallback) {
    // The count is copied when the request is made. If it was 4 then and is 5 when a successful
    // answer arrives, the answer is dropped and the request repeated with the same callback, which
    // thus runs only for the final answer. A failed answer isn't repeated.
    auto onAnswer = [this, responseCallback, before = changes_](const NetworkResponse& answer) {
        if (answer.isSuccess && changes_ != before) return GetUserChallengeData(responseCallback);
        TakeFetched(answer);
        RefreshQuestsPanel();
        if (responseCallback) responseCallback(answer.responseCode);
    };
    SeasonCall("countryIso/US/getUserChallengeData").Get(WhileAlive(this, onAnswer));
}

void UserChallengeUseCase::TakeFetched(const NetworkResponse& answer) {
    // A failed or unreadable answer keeps the earlier record. The coordinator is told all the
    // same, with null if there has never been one.
    if (Progress fetched = answer.isSuccess ? ReadProgress(answer.data) : nullptr) userChallengeData_ = fetched;
    if (auto coordinator = Coordinator()) coordinator->SetUserChallengeData(userChallengeData_, true);
    if (!userChallengeData_) return;
    CustomLogger::Log(Tag, Fill("Daily lists: {0}, seasonal quests: {1}", userChallengeData_->dailyChallengeList.size(),
                                userChallengeData_->seasonChallengeList.size()));
}

void UserChallengeUseCase::FetchArenaChallengeData(Callback onComplete) {
    auto onAnswer = [this, onComplete](const NetworkResponse& answer) {
        if (Progress fetched = answer.isSuccess ? ReadArenaProgress(Json(answer.data).AsJson()) : nullptr)
            userArenaData_ = fetched;
        if (onComplete) onComplete(answer.responseCode);
    };
    Call("countryIso/US/getUserArenaChallengeData").Get(WhileAlive(this, onAnswer));
}

// The request is taken by value because RetryRedeem passes the stored one, and because the answer
// needs it after this call has returned.
void UserChallengeUseCase::RedeemRewards(RewardRedeemDto rewardRedeem, RedeemCallback onResponseCallback) {
    rewardRedeem_ = rewardRedeem;
    onResponseCallback_ = onResponseCallback;
    unanswered_.insert(rewardRedeem.challengeEvent);
    CustomLogger::Log(Tag, Fill(">>> RedeemReward is called for {0} {1}", rewardRedeem.seasonChallengeName,
                                rewardRedeem.challengeLevelId));
    auto onAnswer = [this, rewardRedeem, onResponseCallback](const NetworkResponse& answer) {
        // Any answer clears the mark, a refusal too.
        unanswered_.erase(rewardRedeem.challengeEvent);
        bool isGranted = answer.isSuccess && answer.responseCode == 200;
        // A granted claim whose body can't be read has no result: it shows no pop-up, but the
        // callback gets none and the logs are saved.
        auto result = isGranted ? Read<RewardsResultDto>(answer.data) : std::nullopt;
        // Raised for failures as well, and before the error handling, which starts a new
        // GetUserChallengeData. Raised later, it would make that request's own answer look
        // outdated.
        ++changes_;
        // A claim marked isUnasked fails without a pop-up and without fetching the progress again.
        if (!isGranted && !rewardRedeem.isUnasked) OnRedeemErrorResponse(answer.data);
        // The coordinator takes in the rewards before the caller's callback runs, so the callback
        // finds them already handed over.
        if (result && Coordinator()) Coordinator()->OnClaimedRewards(rewardRedeem, *result);
        if (onResponseCallback) onResponseCallback(result);
        if (!result) Reporter::SaveAutoLogs(Reporter::REDEEM_REWARD_FAILED);
    };
    Call("country/US/redeemRewards").Post(WhileAlive(this, onAnswer), rewardRedeem);
}

void UserChallengeUseCase::RetryRedeem() {
    if (rewardRedeem_) RedeemRewards(*rewardRedeem_, onResponseCallback_);
}

void UserChallengeUseCase::OnRedeemErrorResponse(const std::string& body) {
    auto error = Read<api::GenericErrorParam>(body);
    // A body that can't be read, or that itself reports 200, ends here without a pop-up or a new
    // fetch.
    if (!error || error->httpStatusCode == 200) return;
    for (const auto& [code, show] : RedeemPopUps)
        if (error->errorCode == code) show(nullptr);
    // After a refusal the record held here may differ from the server's, so it is fetched again.
    GetUserChallengeData();
    CustomLogger::Log(Tag, Fill("ChallengeFlowCoordinator : OnRedeemResponse : Failed Due To {0}{1}",
                                error->httpStatusCode, error->errorCode));
}

void UserChallengeUseCase::SkipMilestone(const SkipMilestoneRequest& requestBody,
                                         api::UserCall::Callback onResponseCallback) {
    // The answer goes straight to the caller; neither the progress nor changes_ is touched here.
    Call("country/US/skipMilestoneLevel").Post(std::move(onResponseCallback), requestBody);
}

void UserChallengeUseCase::SetChallengeUserData(Progress data) {
    // Raised before any return, so that a fetch under way is repeated even if this push isn't
    // kept.
    ++changes_;
    auto coordinator = Coordinator();
    if (!coordinator) return;
    // Without an active season the pushed record isn't kept, and the coordinator is given the
    // earlier one again.
    if (coordinator->HasActiveSeason()) userChallengeData_ = std::move(data);
    coordinator->SetUserChallengeData(userChallengeData_, false);
}

void UserChallengeUseCase::SetArenaChallengeUserData(Progress data) {
    userArenaData_ = std::move(data);
    OnArenaProgressUpdated();
}

void UserChallengeUseCase::OnMatchStart() {
    // Holds on to the progress as it stood when the match began. It shares the coordinator's
    // record rather than copying it.
    PreviousChallengeData = Coordinator() ? Coordinator()->CurrentProgress() : nullptr;
    // A match that brings no points must not show those of the last one.
    if (ChallengePointsResponse) ChallengePointsResponse->OldCpPoints = ChallengePointsResponse->CpPoints;
}

}
