/*
 * Joins the challenge coordinator to the rest of the game. Register publishes one SeasonCalendar
 * behind both the season and the challenge interface, then adds callbacks to hooks that the static
 * data, deep links, battle results, match and shop code hold. Callbacks and overrides alike look
 * the coordinator up again on each call and store nothing themselves, so they keep working when a
 * relaunch replaces it. Where season or player data is missing, the callbacks that read it
 * directly answer with a neutral value such as zero, false or an empty list.
 */
#include "game/challenges/flow/SeasonCalendar.h"

#include "game/authentication/UserService.h"
#include "game/battle/bi/BattleBiData.h"
#include "game/battle/results/ResultNeighbours.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/spare/results/TournamentResultsUIHandler.h"
#include "game/gameContent/CachedCategory.h"
#include "game/gameContent/bi/LaunchpadBi.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/match/bullseye/BullseyeGoals.h"
#include "game/match/scene/SeasonHighscore.h"
#include "game/ui/lobby/DeeplinkHooks.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/screens/TicketInfoPopUp.h"

namespace challenges {

using battle::ResultNeighbours;
using launchpad::DeeplinkHooks;

namespace {

// Fetches the instance on every call. Don't keep the reference in a hook or a field, since it
// would outlive the coordinator it points to.
ChallengeFlowCoordinator& Flow() { return *ChallengeFlowCoordinator::Instance(); }

void OnStaticData(gameContent::StaticDataTypes type, gameContent::DataOrigin origin) {
    if (type != gameContent::StaticDataTypes::CHALLENGES) return;
    Flow().SetStaticChallengeEvent();
    Flow().SetNextChallengeEvent();
    // Only cached data also sets the active season from here; for data of another origin this
    // callback stops after the static and next events.
    if (origin == gameContent::DataOrigin::Cache) Flow().SetActiveSeasonChallengeData();
}

DeeplinkHooks::Season SeasonForDeepLink() {
    // With no active season, or while the panel may not open, only the card type is filled in and
    // the other fields keep their defaults.
    if (!Flow().GetCurrentActiveChallengeData() || !PanelManager::CanOpen(PanelType::ChallengeLobbyPanel))
        return {.cardType = "coming_soon"};
    return {Flow().GetChallengeCardTypeAsString(true), Flow().GetSeasonTitle(), Flow().GetDailyChallengeIndex()};
}

std::vector<float> ProgressSinceLastLook(int countCap) {
    std::vector<float> parts;
    // The second argument is the compare flag, fixed to true here, while the tournament results
    // hook lets its caller choose it.
    for (const auto& quest : Flow().GetMostProgressedChallenges(countCap, true)) parts.push_back(quest.progressed);
    return parts;
}

// Zero stands for no milestone data.
int32_t CurrentMilestone() { return Flow().CurrentMilestoneData ? Flow().CurrentMilestoneData->milestone : 0; }

// Turns the levels of the first available quest whose key names this event into goals, in level
// order. The match is exact, quests without a key are passed over, and an unknown event gives an
// empty list.
std::vector<match::BullseyeGoal> GoalsOfEvent(std::string eventId) {
    const auto& quests = OrEmpty(Flow().GetAvailableSeasonChallenges());
    auto quest = std::ranges::find_if(quests, [&](const gameContent::ChallengeList& one) {
        return one.challengeKey && one.challengeKey->tournamentNameId == eventId;
    });
    std::vector<match::BullseyeGoal> goals;
    if (quest == quests.end()) return goals;
    for (const auto& level : quest->challengeLevelsList) goals.push_back({level.parameter, level.rewardsList});
    return goals;
}

int64_t StartOfSeason() {
    const auto& season = Flow().GetCurrentActiveChallengeData();
    return season ? season->nextStartAt : 0;
}

// The gain is the new total minus the old one in the latest points response: 340 after 300 gives
// 40. Without a response it is 0.
int32_t PointsOfLastMatch() {
    const auto& points = UserChallengeUseCase::Instance()->ChallengePointsResponse;
    return points ? static_cast<int32_t>(points->CpPoints - points->OldCpPoints) : 0;
}

std::optional<int> LevelOfSeasonQuests() {
    // An empty result tells the shop that the level isn't known yet, which a plain 0 could not.
    const auto& record = Flow().currentUserChallengeData;
    return record ? std::optional<int>(record->seasonQuestUnlockLevel) : std::nullopt;
}

// Exactly 0 remaining already counts as over. Having no season at all does not.
bool IsSeasonOver() { return Flow().GetCurrentActiveChallengeData() && Flow().GetSeasonRemainingTime() <= 0; }

void ShowQuests(const std::string& triggerSource) { Flow().ShowChallengeViewScreen(triggerSource); }

}

void SeasonCalendar::Register() {
    // Both interfaces share ownership of this single object, which has no fields of its own.
    auto calendar = std::make_shared<SeasonCalendar>();
    *ISeasonCalendar::Current = calendar;
    *IChallengeCoordinator::Current = calendar;
    gameContent::CachedCategory::OnLoaded->Add(&OnStaticData);
    // The plus sign turns the lambda, which captures nothing, into a plain function pointer like
    // the other callbacks added here.
    authentication::UserService::OnUserChanged->Add(+[](const std::string&) { Flow().ForgetUser(); });
    launchpad::LaunchpadBi::CurrentMilestone->Add(&CurrentMilestone);
    DeeplinkHooks::CurrentSeason->Add(&SeasonForDeepLink);
    DeeplinkHooks::OnShowChallengeViewScreen->Add(&ShowQuests);
    ResultNeighbours::MostProgressedChallenges->Add(&ProgressSinceLastLook);
    tournament::TournamentResultsUIHandler::GetMostProgressedChallenges->Add(
        +[](int countCap, bool compare) { return Flow().GetMostProgressedChallenges(countCap, compare); });
    ResultNeighbours::OnChallengeScreenWanted->Add(&ShowQuests);
    match::BullseyeGoals::LevelsOfEvent->Add(&GoalsOfEvent);
    match::SeasonHighscore::SeasonStart->Add(&StartOfSeason);
    battle::BattleBiData::SeasonPointsEarned->Add(&PointsOfLastMatch);
    gameContent::ShopItemDto::SeasonQuestUnlockLevel->Add(&LevelOfSeasonQuests);
    gameContent::ShopItemDto::IsSeasonOver->Add(&IsSeasonOver);
    wallet_and_xp::TicketInfoPopUp::GetTicketExpiryBufferTime->Add(+[] { return Flow().GetTicketExpiryBufferTime(); });
}

ISeasonCalendar::Season SeasonCalendar::ActiveSeason() const { return Flow().GetCurrentActiveChallengeData(); }
ISeasonCalendar::Season SeasonCalendar::NextSeason() const { return Flow().nextChallengeData; }

std::optional<ISeasonCalendar::Progress> SeasonCalendar::UserProgress() const {
    const auto& record = Flow().currentUserChallengeData;
    if (!record) return std::nullopt;
    // The values are matched by position, so their order must follow the fields of
    // ISeasonCalendar::Progress. The outer braces build the optional.
    return {{record->lastRedeemedMilestone, record->seasonQuestUnlockLevel, record->dailyQuestUnlockLevel}};
}

int SeasonCalendar::GetSeasonRemainingTime() const { return Flow().GetSeasonRemainingTime(); }
int SeasonCalendar::GetPreSeasonBufferTime() const { return Flow().GetPreSeasonBufferTime(); }
int SeasonCalendar::GetBufferRemainingTime() const { return Flow().GetBufferRemainingTime(); }
std::string SeasonCalendar::GetSeasonTitle() const { return Flow().GetSeasonTitle(); }
std::string SeasonCalendar::GetUpcomingSeasonTitle() const { return Flow().GetUpcomingSeasonTitle(); }
std::string SeasonCalendar::GetChallengeCardType() const { return Flow().GetChallengeCardTypeAsString(true); }
std::string SeasonCalendar::GetSeasonState() const {
    // Derived from the same card type string that GetChallengeCardType returns, so the two can't
    // be based on different card types.
    return ChallengeFlowCoordinator::GetChallengeCardTypeBiEvent(GetChallengeCardType());
}
int SeasonCalendar::GetDailyChallengeIndex() const { return Flow().GetDailyChallengeIndex(); }
void SeasonCalendar::CheckForNewChallenges() { Flow().CheckForNewChallenges(); }
void SeasonCalendar::CheckQuestNotification() { Flow().CheckQuestNotification(); }
void SeasonCalendar::ShowChallengeViewScreen(const std::string& triggerSource) { ShowQuests(triggerSource); }

// Hands out the coordinator's whole record, where UserProgress picks three numbers from it.
IChallengeCoordinator::Progress SeasonCalendar::CurrentProgress() const { return Flow().currentUserChallengeData; }

void SeasonCalendar::SetUserChallengeData(IChallengeCoordinator::Progress data, bool cache) {
    Flow().SetUserChallengeData(std::move(data), cache);
}

void SeasonCalendar::OnClaimedRewards(const RewardRedeemDto& request, const RewardsResultDto& result) {
    Flow().OnClaimedRewards(request, result);
}

}
