// Which season runs, its days and times, and the player's record.
#include "game/challenges/flow/ChallengeFlowCoordinator.h"

#include "engine/routine/Calls.h"
#include "game/authentication/AccessAndRefreshTokenTask.h"
#include "game/bi/StrellBiIntegration.h"
#include "game/challenges/IChallengeCoordinator.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/ui/panel/PanelManager.h"

namespace challenges {

using gameContent::ChallengeDataEvent;
using gameContent::SeasonChallengeType;
using Season = ChallengeFlowCoordinator::Season;

namespace {

constexpr const char* Tag = "Challenges";
constexpr int64_t Day = TimeUtility::DayInSeconds;
// A season that starts later than this isn't taken as the next one yet.
constexpr int64_t NextSeasonNotice = 2 * Day;

int64_t Now() { return TimeUtility::GetServerTime(); }
const gameContent::SeasonList& AllSeasons() { return gameContent::StaticDataUseCase::Instance()->ChallengeEvents; }
// The window opens before the season itself: a start of 1000 with a pre-season of 200 gives 800.
// An active season may therefore still have its start ahead of it.
int64_t WindowStart(const ChallengeDataEvent& season) { return season.nextStartAt - season.preSeasonDuration; }
bool IsOfType(const ChallengeDataEvent& season, SeasonChallengeType type) {
    return season.SeasonChallengeType == EnumName(type);
}

// The order of the static list decides when several seasons fit. Null when none does, so callers
// have to check.
Season FirstSeason(const std::function<bool(const ChallengeDataEvent&)>& fits) {
    for (const Season& season : AllSeasons())
        if (fits(*season)) return season;
    return nullptr;
}

Season SeasonInItsWindow() {
    return FirstSeason([now = Now()](const ChallengeDataEvent& season) {
        return IsOfType(season, SeasonChallengeType::seasonChallenge) && WindowStart(season) < now &&
               now < season.GetEndAt();
    });
}

/// After a night aside the access token has run out.
void FetchRecord(UserChallengeUseCase::Callback onComplete) {
    // The flag from the token task is ignored, so the record is asked for whatever it says. The
    // callback is captured by value because it runs after this function has returned.
    auto fetch = [onComplete](bool) { UserChallengeUseCase::Instance()->FetchUserChallengeData(onComplete); };
    RoutineRunner::IStartRoutine(std::make_shared<authentication::AccessAndRefreshTokenTask>()->Execute(fetch));
}

std::string NameOf(const Season& season, std::string_view otherwise = "") {
    return season ? season->seasonChallengeName.Str() : std::string(otherwise);
}

// Keeps the two names and leaves the rest at its defaults, so levels and progress read 0.
QuestProgressList WithoutProgress(const QuestProgressList& quests) {
    QuestProgressList blank;
    for (const auto& quest : quests)
        blank.push_back({.eventName = quest.eventName, .challengeName = quest.challengeName});
    return blank;
}

}

void ChallengeFlowCoordinator::SetStaticChallengeEvent() {
    Activate(SeasonInItsWindow());
    if (!activeChallengeData_)
        CustomLogger::Log(Tag, "Challenges are not set for " + GameConfigManager::Instance->GetAppName());
    // The exchange returns the old flag while setting it. Later calls activate the season again
    // but don't add the listener twice, which would check for new seasons twice on each return to
    // the app.
    if (std::exchange(isInitialized_, true)) return;
    DeviceBackManager::OnApplicationPauseEvent->Add(this, &ChallengeFlowCoordinator::OnApplicationPauseEvent);
}

// However a season comes, it brings its own milestones and its timer. The player's record may have come before it;
// one of another season is fetched anew by the next screen that shows it.
void ChallengeFlowCoordinator::Activate(Season season) {
    activeChallengeData_ = std::move(season);
    // Without a season the timer and the milestones stay as they were. DropExpiredSeason stops the
    // timer itself.
    if (!activeChallengeData_) return;
    // An empty name means that no record has come yet, which is no mismatch.
    if (const Text& held = Record().seasonChallengeName; !held.IsEmpty() && held != NameOf(activeChallengeData_))
        UserChallengeUseCase::Instance()->RequiresChallengeRefresh = true;
    StartChallengeTimer();
    UpdateMilestoneData();
    // Emptied before SetNextUnlockingMilestone runs, so that it can't meet values left from the
    // season before.
    LockedNextMilestoneData = CurrentMilestoneData = UnclaimedMilestoneData = std::nullopt;
    SetNextUnlockingMilestone();
}

void ChallengeFlowCoordinator::SetNextChallengeEvent() {
    if (AllSeasons().empty()) nextChallengeData = nullptr;
    // One second above the notice, because the loop below refuses equal distances: a season
    // exactly two days off, 172800 seconds, still passes against 172801.
    int64_t now = Now(), nearest = NextSeasonNotice + 1;
    for (const Season& season : AllSeasons()) {
        if (!IsOfType(*season, SeasonChallengeType::seasonChallenge) || now >= WindowStart(*season)) continue;
        // Keeps the nearest start whatever the list's order: of seasons 40 and 30 hours off, the
        // second wins. When none passes, the former next season stays.
        if (season->nextStartAt - now >= nearest) continue;
        nearest = season->nextStartAt - now;
        nextChallengeData = season;
    }
}

// The next season stays set, so it must not come back once it is over.
void ChallengeFlowCoordinator::SetActiveChallengeData() {
    // The start isn't checked here. GetSeasonRemainingTime makes sure that the countdown has run
    // out before it calls this.
    if (activeChallengeData_ || !nextChallengeData || Now() >= nextChallengeData->GetEndAt()) return;
    Activate(nextChallengeData);
    ReaderWriter::SaveData(Constant::CURRENT_SEASON_TITLE, NameOf(activeChallengeData_));
    // Here an empty name counts as a mismatch as well, so a player without a record gets one
    // fetched. Nobody waits for the answer, hence no callback.
    if (Record().seasonChallengeName.Str() != NameOf(activeChallengeData_)) FetchRecord(nullptr);
}

// Ends in one of three ways: no season in its window is announced as false, the season already
// active stays silent, and another one has the player's record fetched before it is activated.
void ChallengeFlowCoordinator::CheckForNewChallenges() {
    Season current = SeasonInItsWindow();
    CustomLogger::Log(
        Tag, "[ChallengeFlowCoordinator] checkForNewChallengeIfAvailable :: currentChallenge = " + NameOf(current));
    if (!current) return (*onNewChallenge)(false);
    if (activeChallengeData_ && NameOf(activeChallengeData_) == NameOf(current)) return;
    FetchRecord(WhileAlive(this, &ChallengeFlowCoordinator::OnUserChallengeDataReceived));
}

void ChallengeFlowCoordinator::OnUserChallengeDataReceived(int64_t) {
    // The season is looked up again because time has passed during the call. The status is
    // ignored, so a failed fetch doesn't hold the season back.
    Activate(SeasonInItsWindow());
    CustomLogger::Log(Tag, "[ChallengeFlowCoordinator] onUserChallengeDataReceived :: activeChallengeData = " +
                               NameOf(activeChallengeData_));
    (*onNewChallenge)(true);
    SendNotification(launchpad::NewNotificationId::SEASON_BANNER);
}

void ChallengeFlowCoordinator::OnApplicationPauseEvent(bool isPaused) {
    CustomLogger::Log(Tag, "[ChallengeFlowCoordinator] onApplicationPauseEvent :: isPaused = " + ToText(isPaused));
    if (!isPaused) CheckForNewChallenges();
}

void ChallengeFlowCoordinator::StartChallengeTimer() {
    // Each run reads the server's time afresh, so time spent in the background counts towards the
    // expiry.
    StartRoutine(challengeTimerRoutine_, CallEvery(1, [this] { DropExpiredSeason(); }));
}

void ChallengeFlowCoordinator::DropExpiredSeason() {
    // The season outlives its end by the ticket buffer. With an end at 1000 and a buffer of 300,
    // it stays at 1299, where 1 is left, and goes at 1300.
    if (GetTicketExpiryBufferTime() >= 1) return;
    activeChallengeData_ = nullptr;
    SetNextChallengeEvent(); // it was too far off when the app started days ago
    CheckForNewChallenges(); // it may have begun while the phone slept
    // With no season the remaining time reads 0, so a timer left running would get past the check
    // above and look for new seasons on every run.
    challengeTimerRoutine_.Stop();
}

void ChallengeFlowCoordinator::ShowChallengeViewScreen(const std::string& triggerSource) {
    // Set before the check below, so it changes even when the panel can't open. The analytics of
    // the quest screens read it.
    CurrentTriggerSource = triggerSource;
    CustomLogger::Log(Tag, "showChallengeViewScreen");
    if (!PanelManager::CanOpen(PanelType::ChallengeLobbyPanel)) return;
    auto onLoaded = [](Ref<Panel> panel) {
        CustomLogger::Log(Tag, "On ChallengeLobbyPanel Loaded");
        if (auto quests = panel.As<IChallengeLobbyPanel>()) quests->Initialize();
    };
    PanelManager::ShowContentPanel(PanelType::ChallengeLobbyPanel, true, {}, PanelManager::LastSibling, onLoaded);
}

// Looks through seasons of any type and date, but only at their season quests, not the daily ones.
// The id is compared as text, and quests without a key are passed over.
Season ChallengeFlowCoordinator::GetChallengeWithTournamentId(int tournamentId) {
    return FirstSeason([id = std::to_string(tournamentId)](const ChallengeDataEvent& season) {
        return std::ranges::any_of(season.seasonChallengeList, [&](const auto& quest) {
            return quest.challengeKey && quest.challengeKey->tournamentNameId == id;
        });
    });
}

// Only the opening of the window is checked, so an arena season counts from then on without an
// end.
Season ChallengeFlowCoordinator::GetActiveKickOffQuestData() {
    return FirstSeason([now = Now()](const ChallengeDataEvent& season) {
        return IsOfType(season, SeasonChallengeType::arenaChallenge) && WindowStart(season) < now;
    });
}

std::string ChallengeFlowCoordinator::GetSeasonId() const {
    return activeChallengeData_ ? std::to_string(activeChallengeData_->id) : "";
}
std::string ChallengeFlowCoordinator::GetSeasonTitle() const { return NameOf(activeChallengeData_, "Season Ended"); }
std::string ChallengeFlowCoordinator::GetUpcomingSeasonTitle() const {
    return NameOf(nextChallengeData, "Season Ended");
}

// Not a plain getter: with no active season and the countdown at zero or below, it activates the
// next one. The result leaves out the buffers and can fall below zero while the season is still
// held, as with a start of 1000, a duration of 500 and a time of 1600, which give -100.
int ChallengeFlowCoordinator::GetSeasonRemainingTime() {
    if (!activeChallengeData_ && GetPreSeasonBufferTime() <= 0) SetActiveChallengeData();
    return activeChallengeData_ ? int(activeChallengeData_->nextStartAt + activeChallengeData_->duration - Now()) : 0;
}

int ChallengeFlowCoordinator::GetBufferRemainingTime() const {
    return activeChallengeData_ ? int(activeChallengeData_->GetEndAt() - Now()) : 0;
}

int ChallengeFlowCoordinator::GetTicketExpiryBufferTime() const {
    return activeChallengeData_ ? int(GetBufferRemainingTime() + activeChallengeData_->ticketExpiryBuffer) : 0;
}

// Zero means either that there is no next season or that it starts right now. Below zero, its
// start has passed.
int ChallengeFlowCoordinator::GetPreSeasonBufferTime() const {
    return nextChallengeData ? int(nextChallengeData->nextStartAt - Now()) : 0;
}

int ChallengeFlowCoordinator::GetDailyChallengeRemainingTime() const {
    // Days are counted from the season's start, not from midnight. 90000 seconds in, 3600 of the
    // second day are gone and 82800 are left.
    return activeChallengeData_ ? int(Day - (Now() - activeChallengeData_->nextStartAt) % Day) : 0;
}

int ChallengeFlowCoordinator::GetCurrentChallengeDay() const {
    if (!activeChallengeData_ || Now() > activeChallengeData_->GetEndAt()) return -1;
    // The first day is 0, so 90000 seconds after the start give 1. The division cuts towards zero,
    // so the last day before the start gives 0 too.
    return int((Now() - activeChallengeData_->nextStartAt) / Day);
}

int ChallengeFlowCoordinator::GetCurrentDay() const {
    int day = GetCurrentChallengeDay();
    // The daily lists repeat when the season is longer than they are: day 9 with 7 lists gives 2.
    // Day 0 and the -1 for no running season pass unchanged.
    return day > 0 && DailyChallengeDataAvailable() ? day % int(activeChallengeData_->dailyChallengeList.size()) : day;
}

int ChallengeFlowCoordinator::GetDailyChallengeIndex() const {
    if (!activeChallengeData_) return 0;
    int lists = int(activeChallengeData_->dailyChallengeList.size());
    // Without lists the bare day is returned, as a modulus by zero is undefined.
    return lists > 0 ? GetCurrentDay() % lists : GetCurrentDay();
}

// Lets callers read fields without a null check. The reference belongs to the record held now, so
// don't keep it across SetUserChallengeData or ForgetUser.
const UserChallengesResponseData& ChallengeFlowCoordinator::Record() const {
    static const UserChallengesResponseData none;
    return currentUserChallengeData ? *currentUserChallengeData : none;
}

void ChallengeFlowCoordinator::SetUserChallengeData(Progress data, bool updateCacheRequired) {
    // The first record is its own predecessor, so comparing the two shows no change. Both pointers
    // then share one object, and an edit through one shows in the other.
    if (!currentUserChallengeData) cachedUserChallengeData = data;
    // Has to come before the new record is stored, since it saves the outgoing one. After A and B,
    // storing C with the flag leaves B in the cache; without it, the cache stays as it was.
    if (updateCacheRequired) updateUserChallengeCacheData();
    currentUserChallengeData = std::move(data);
    DefaultUserChallengeData();
    SetNextUnlockingMilestone();
    SendBattlePassStatusToBI();
    OnChallengeDataUpdated();
}

void ChallengeFlowCoordinator::updateUserChallengeCacheData() {
    if (currentUserChallengeData) cachedUserChallengeData = currentUserChallengeData;
}

void ChallengeFlowCoordinator::DefaultUserChallengeData() {
    // A reference into the use case, so the baseline is filled in place. It happens only while
    // that baseline has no quests, which leaves a snapshot taken at a match's start alone.
    Progress& previous = UserChallengeUseCase::Instance()->PreviousChallengeData;
    if (!IsChallengeProgressAvailable(previous) && IsChallengeProgressAvailable(currentUserChallengeData))
        SetDefaultPreviousChallengeData(*currentUserChallengeData, previous);
}

bool ChallengeFlowCoordinator::IsChallengeProgressAvailable(const Progress& data) {
    // One filled list is enough, and a daily list counts as filled even if its days hold no
    // quests.
    return data &&
           !(data->seasonChallengeList.empty() && data->dailyChallengeList.empty() && data->kickOffQuestsList.empty());
}

void ChallengeFlowCoordinator::SetDefaultPreviousChallengeData(const UserChallengesResponseData& source,
                                                               Progress& target) {
    if (!target) target = std::make_shared<UserChallengesResponseData>();
    if (!source.seasonChallengeList.empty()) target->seasonChallengeList = WithoutProgress(source.seasonChallengeList);
    if (!source.kickOffQuestsList.empty()) target->kickOffQuestsList = WithoutProgress(source.kickOffQuestsList);
    // The season's name and ids are copied along with the daily quests only, so without those the
    // target keeps its own.
    if (source.dailyChallengeList.empty()) return;
    target->seasonId = source.seasonId;
    target->seasonChallengeName = source.seasonChallengeName;
    target->userId = source.userId;
    target->currency = source.currency;
    target->dailyChallengeList = source.dailyChallengeList;
    // Blanks the quests within each day but keeps the number of days, so an index by day fits both
    // records.
    for (QuestProgressList& day : target->dailyChallengeList) day = WithoutProgress(day);
}

void ChallengeFlowCoordinator::SendBattlePassStatusToBI() const {
    if (!currentUserChallengeData) return;
    StrellBiIntegration::AddCommonParamsWithKey(BATTLE_PASS_STATUS_FIELD_FOR_BI,
                                                std::to_string(currentUserChallengeData->BattlePassStatus), true);
}

void ChallengeFlowCoordinator::ForgetUser() {
    currentUserChallengeData = cachedUserChallengeData = nullptr;
    CurrentTriggerSource.clear();
    ReaderWriter::DeleteData(USER_CLAIM_PREMIUM_QUEST);
    // The season isn't the player's, so it stays, but its milestones are worked out again. The
    // record has to be gone by now, or they would still follow the former player.
    Activate(activeChallengeData_);
}

}
