// Today's and the season's quests, the most advanced ones, and the lobby's card and badge.
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/threading/Timer.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/wallet_and_xp/XP.h"

namespace challenges {

using gameContent::ChallengeList;
using launchpad::NewNotificationId;

namespace {

// Goes with the log lines about quest notifications further down.
constexpr const char* Tag = "Challenges";

/// Null outside the list.
template <class List>
auto* ItemAt(List& list, int64_t index) {
    // A day of -1, which stands for a time outside the season, ends here as null. Callers can thus
    // pass a day on without a check of their own.
    return index >= 0 && index < std::ssize(list) ? &list[index] : nullptr;
}

// Counts the quests whose redeemed level equals their number of levels: with 3 levels, 3 counts
// and 2 doesn't. An entry that matches no quest, or a quest without levels, isn't counted.
int CountCompleted(const QuestProgressList& progress, const QuestList& quests) {
    return int(std::ranges::count_if(progress, [&](const UserChallengeDetailsDto& one) {
        const ChallengeList* quest = FindQuest(quests, one.eventName);
        return quest && !quest->challengeLevelsList.empty() &&
               one.lastRedeemedLevel == std::ssize(quest->challengeLevelsList);
    }));
}

// Entries that match no quest are passed over, so a leftover in the record can't hold up
// completion. An empty list counts as claimed.
bool IsAllClaimed(const QuestProgressList& progress, const QuestList& quests) {
    return std::ranges::all_of(progress, [&](const UserChallengeDetailsDto& one) {
        const ChallengeList* quest = FindQuest(quests, one.eventName);
        return !quest || one.lastRedeemedLevel >= std::ssize(quest->challengeLevelsList);
    });
}

/// Fills in what a card shows of the first level that isn't claimed. Null when there is no such quest or level.
const ChallengeList* Enrich(UserChallengeDetailsDto& progress, const QuestList& quests, bool isDaily) {
    // The returned pointer and the level both point into `quests`, so that list has to outlive
    // their use.
    auto quest = std::ranges::find_if(
        quests, [&](const ChallengeList& one) { return EqualsIgnoreCase(one.eventName, progress.eventName); });
    // The number of claimed levels serves as the index of the next one: with 3 levels, 1 claimed
    // gives the second level, while 3 claimed lies outside the list and gives null.
    const auto* level =
        quest == quests.end() ? nullptr : ItemAt(quest->challengeLevelsList, progress.lastRedeemedLevel);
    if (!level) return nullptr;
    progress.challengeName = quest->challengeName;
    progress.parameter = level->parameter;
    // A share from 0 up to 1 for the bar: 30 of 40 gives 0.75, and 50 of 40 is held at 1. The
    // lower bound of 1 on the target prevents a division by zero.
    progress.progressed = std::min(progress.parameterProgressValue / float(std::max(level->parameter, 1)), 1.f);
    progress.Title = quest->challengeDescription;
    progress.GiftBox = level->giftbox;
    progress.RewardsList = level->rewardsList;
    progress.IsDailyChallenge = isDaily;
    return &*quest;
}

// A quest whose reward waits is news only when another level has been finished.
bool HasMoved(const UserChallengeDetailsDto& before, const UserChallengeDetailsDto& now) {
    // Going from 3 to 5 within the same level counts while no reward waits, but not while one
    // does. If the step also finishes a level, it counts in both cases.
    return before.parameterProgressValue < now.parameterProgressValue &&
           (before.lastCompletedLevel < now.lastCompletedLevel || !IsClaimable(now));
}

/// With a `previous` list, those that have moved since; else those that have progress.
QuestProgressList Select(QuestProgressList& progress, const QuestList& quests, const QuestProgressList* previous,
                         bool isDaily) {
    QuestProgressList selected;
    for (size_t index = 0; index < progress.size(); ++index) {
        UserChallengeDetailsDto& one = progress[index];
        // This writes into the caller's list, which is the player's record itself, so the card
        // fields stay filled in there too. The selected entries are copies made afterwards.
        const ChallengeList* quest = Enrich(one, quests, isDaily);
        if (!quest) continue;
        // Entries are paired by position, not by name, so both lists must keep the same order. An
        // entry past the end of the older list is compared with a blank one.
        auto before = previous && index < previous->size() ? (*previous)[index] : UserChallengeDetailsDto();
        // A daily quest that was claimed to the end in the older record is left out, whatever its
        // progress says now.
        if (isDaily && before.lastRedeemedLevel >= std::ssize(quest->challengeLevelsList)) continue;
        // The null pointer, not an empty list, switches the comparison off. An empty `previous`
        // still asks for movement, measured from blank entries.
        if (previous ? HasMoved(before, one) : one.progressed > 0) selected.push_back(one);
    }
    return selected;
}

}

// The season's lists repeat, so this index differs from the one used for the player's lists below.
// Null outside the season; callers wrap it in OrEmpty.
const QuestList* ChallengeFlowCoordinator::GetActiveDailyChallengeList() const {
    return activeChallengeData_ ? ItemAt(activeChallengeData_->dailyChallengeList, GetCurrentDay()) : nullptr;
}

// Points into the live record although the method is const: NoteRedeemedLevel writes the claimed
// level through it.
QuestProgressList* ChallengeFlowCoordinator::GetActiveUserDailyChallengeList() const {
    if (!currentUserChallengeData) return nullptr;
    return ItemAt(currentUserChallengeData->dailyChallengeList, GetCurrentChallengeDay());
}

const QuestList* ChallengeFlowCoordinator::GetAvailableSeasonChallenges() const {
    return activeChallengeData_ ? &activeChallengeData_->seasonChallengeList : nullptr;
}

int ChallengeFlowCoordinator::GetAvailableSeasonChallengesCount() const {
    return int(OrEmpty(GetAvailableSeasonChallenges()).size());
}

int ChallengeFlowCoordinator::GetAvailableDailyChallenges() const {
    return int(OrEmpty(GetActiveDailyChallengeList()).size());
}

// Returns copies, so the result stays valid when the season is replaced.
QuestList ChallengeFlowCoordinator::GetStaticSpecialChallengeData() const {
    QuestList special;
    std::ranges::copy_if(OrEmpty(GetAvailableSeasonChallenges()), std::back_inserter(special), IsSpecialQuest);
    return special;
}

// Works on a copy of the record's season list and drops whatever isn't a special quest. Changes to
// the result don't reach the record.
QuestProgressList ChallengeFlowCoordinator::UserSpecialChallengeData() const {
    QuestList quests = GetStaticSpecialChallengeData();
    QuestProgressList special = Record().seasonChallengeList;
    std::erase_if(special, [&](const UserChallengeDetailsDto& one) { return !FindQuest(quests, one.eventName); });
    return special;
}

bool ChallengeFlowCoordinator::DailyChallengeDataAvailable() const {
    return activeChallengeData_ && !activeChallengeData_->dailyChallengeList.empty();
}
bool ChallengeFlowCoordinator::UserDailyChallengeDataAvailable() const { return !Record().dailyChallengeList.empty(); }
bool ChallengeFlowCoordinator::UserSeasonChallengeDataAvailable() const {
    return !Record().seasonChallengeList.empty();
}

int ChallengeFlowCoordinator::GetCompletedSeasonChallenges() const {
    return CountCompleted(Record().seasonChallengeList, OrEmpty(GetAvailableSeasonChallenges()));
}

// Progress and quests are looked up by two different day indexes, but both mean today. If either
// list is missing, the count is 0.
int ChallengeFlowCoordinator::GetCompletedDailyChallenges() const {
    return CountCompleted(OrEmpty(GetActiveUserDailyChallengeList()), OrEmpty(GetActiveDailyChallengeList()));
}

// Looks at the quests alone, not at the player's progress, so it can say "True" when
// GetHeroChallenges finds each hero quest complete and returns nothing.
Text ChallengeFlowCoordinator::IsHeroCardAvailable() const {
    if (!activeChallengeData_) return Text::None();
    return ToText(std::ranges::any_of(OrEmpty(GetActiveDailyChallengeList()), &ChallengeList::heroChallenge) ||
                  std::ranges::any_of(activeChallengeData_->seasonChallengeList, &ChallengeList::heroChallenge));
}

// Today's quests go first and season quests fill what is left: with a count of 3, one open daily
// hero quest leaves room for two from the season. A count of 0 or less gives an empty list.
std::vector<ChallengeProgressCardView> ChallengeFlowCoordinator::GetHeroChallenges(int count) const {
    std::vector<ChallengeProgressCardView> cards;
    auto collect = [&](const QuestProgressList& progress, const QuestList* quests, int dailyChallenge) {
        for (const UserChallengeDetailsDto& one : progress) {
            const ChallengeList* quest = FindQuest(OrEmpty(quests), one.eventName);
            if (quest && quest->heroChallenge && !one.challengeComplete && std::ssize(cards) < count)
                cards.push_back({one, *quest, dailyChallenge});
        }
    };
    // The last argument is kept in the card and tells a daily quest, 1, from a season quest, 0.
    collect(OrEmpty(GetActiveUserDailyChallengeList()), GetActiveDailyChallengeList(), 1);
    collect(Record().seasonChallengeList, GetAvailableSeasonChallenges(), 0);
    return cards;
}

// The unlock levels come with the player's record. Reaching the level exactly is enough to unlock.
bool ChallengeFlowCoordinator::isSeasonQuestLocked() const {
    return wallet_and_xp::XP::Level() < Record().seasonQuestUnlockLevel;
}
bool ChallengeFlowCoordinator::isDailyQuestLocked() const {
    return wallet_and_xp::XP::Level() < Record().dailyQuestUnlockLevel;
}

// Both ends belong to the season: with a start of 1000 and a duration of 500, the times 1000 and
// 1500 pass and 1501 doesn't. The most-progressed queries return an empty list when this fails.
bool ChallengeFlowCoordinator::HasRecordOfRunningSeason() const {
    if (!activeChallengeData_ || !currentUserChallengeData) return false;
    int64_t elapsed = TimeUtility::GetServerTime() - activeChallengeData_->nextStartAt;
    return elapsed >= 0 && elapsed <= activeChallengeData_->duration;
}

// The quests come from the kick-off season, but the progress is in the same record as everything
// else, so the main season has to be running as well. The local `kickOff` keeps its quests alive
// during the selection.
QuestProgressList ChallengeFlowCoordinator::GetMostProgressedKickOffChallenges(int, bool compareWithPreviousProgress) {
    Season kickOff = GetActiveKickOffQuestData();
    if (!HasRecordOfRunningSeason() || !kickOff) return {};
    const auto& previous = OrEmpty(cachedUserChallengeData ? &cachedUserChallengeData->kickOffQuestsList : nullptr);
    return Select(currentUserChallengeData->kickOffQuestsList, kickOff->seasonChallengeList,
                  compareWithPreviousProgress ? &previous : nullptr, false);
}

QuestProgressList ChallengeFlowCoordinator::GetMostProgressedSeasonalChallenges(int, bool compareWithPreviousProgress) {
    if (!HasRecordOfRunningSeason()) return {};
    const auto& previous = OrEmpty(cachedUserChallengeData ? &cachedUserChallengeData->seasonChallengeList : nullptr);
    // Takes the record's list by reference, which is why this query isn't const.
    return Select(currentUserChallengeData->seasonChallengeList, activeChallengeData_->seasonChallengeList,
                  compareWithPreviousProgress ? &previous : nullptr, false);
}

QuestProgressList ChallengeFlowCoordinator::GetMostProgressedDailyChallenges(int, bool compareWithPreviousProgress) {
    // The second check protects `days.back()` below, which is undefined for an empty list.
    if (!HasRecordOfRunningSeason() || !UserDailyChallengeDataAvailable()) return {};
    auto& days = currentUserChallengeData->dailyChallengeList;
    // The older record is read at the same day's position. If the newest record has 3 days and the
    // cached one has 2, index 2 is missing there, and the new day's progress is compared with
    // blank entries instead of yesterday's quests.
    const auto& previous = OrEmpty(
        cachedUserChallengeData ? ItemAt(cachedUserChallengeData->dailyChallengeList, std::ssize(days) - 1) : nullptr);
    return Select(days.back(), OrEmpty(GetActiveDailyChallengeList()),
                  compareWithPreviousProgress ? &previous : nullptr, true);
}

QuestProgressList ChallengeFlowCoordinator::GetMostProgressedChallenges(int countCap,
                                                                        bool compareWithPreviousProgress) {
    QuestProgressList all;
    for (const QuestProgressList& kind : {GetMostProgressedKickOffChallenges(countCap, compareWithPreviousProgress),
                                          GetMostProgressedSeasonalChallenges(countCap, compareWithPreviousProgress),
                                          GetMostProgressedDailyChallenges(countCap, compareWithPreviousProgress)})
        all.insert(all.end(), kind.begin(), kind.end());
    // Ascending and stable: quests with equal progress stay in the order kick-off, season, daily,
    // so the later kinds survive the cut below in a tie.
    std::ranges::stable_sort(all, {}, &UserChallengeDetailsDto::progressed);
    // Cuts from the front to keep the furthest: 0.2, 0.5 and 0.9 with a cap of 2 leave 0.5 and
    // 0.9. The clamp turns a negative cap into 0 and one above the size into the size, which keeps
    // the iterator within the list.
    all.erase(all.begin(), all.end() - std::clamp(countCap, 0, int(all.size())));
    return all;
}

// Needs the milestones, the season quests and today's quests to be claimed. Daily quests of
// earlier days aren't looked at, so a missed day doesn't keep the season open.
bool ChallengeFlowCoordinator::IsSeasonCompleted() const {
    return activeChallengeData_ && currentUserChallengeData &&
           Record().lastRedeemedMilestone >= std::ssize(activeChallengeData_->rewardsDashboard) &&
           IsAllClaimed(Record().seasonChallengeList, activeChallengeData_->seasonChallengeList) &&
           IsAllClaimed(OrEmpty(GetActiveUserDailyChallengeList()), OrEmpty(GetActiveDailyChallengeList()));
}

// The title followed by the day's index, so each day and each season has a flag of its own, and
// nothing needs to be reset at midnight.
std::string ChallengeFlowCoordinator::TodaySeenKey() const {
    return GetSeasonTitle() + std::to_string(GetDailyChallengeIndex());
}

// Sets the two flags that GetChallengeCardType reads for NEW_SEASON and NEW_CHALLENGE. If only the
// first were set, the card would go on to announce today's quests as new.
void ChallengeFlowCoordinator::MarkQuestsSeen() const {
    if (!activeChallengeData_) return;
    ReaderWriter::SetBool(GetSeasonTitle(), true);
    ReaderWriter::SetBool(TodaySeenKey(), true);
}

// The order of the checks is the priority: on the first day of an unseen season both flags are
// unset, and the season wins. A waiting reward comes after both kinds of news and ahead of
// progress.
ChallengeCardTypes ChallengeFlowCoordinator::GetChallengeCardType() {
    using enum ChallengeCardTypes;
    if (!activeChallengeData_ || TimeUtility::GetServerTime() < activeChallengeData_->nextStartAt) return COMING_SOON;
    if (!ReaderWriter::GetBool(GetSeasonTitle())) return NEW_SEASON;
    if (!ReaderWriter::GetBool(TodaySeenKey())) return ChallengeCardTypes::NEW_CHALLENGE;
    if (DoesClaimRewardExist()) return ChallengeCardTypes::CLAIM_REWARD;
    // A season that is finished early doesn't show as complete until less than a day remains;
    // before that, the checks below decide.
    if (IsSeasonCompleted() && GetSeasonRemainingTime() < TimeUtility::DayInSeconds) return SEASON_COMPLETE;
    // The list is capped at the same 3, so equality means at least three quests in progress. With
    // two, the card shows plain progress.
    if (GetMostProgressedChallenges(MAX_CHALLENGES_TO_CYCLE_IN_PG, false).size() == MAX_CHALLENGES_TO_CYCLE_IN_PG)
        return CYCLE_IN_PROGRESS_CHALLENGES;
    return GetSeasonRemainingTime() <= 0 ? COMING_SOON : CHALLENGE_PROGRESS;
}

std::string ChallengeFlowCoordinator::GetChallengeCardTypeAsString(bool isAllLowerCase) {
    std::string name(EnumName(GetChallengeCardType()));
    return isAllLowerCase ? ToLower(name) : name;
}

// The text is parsed as a `SeasonCardType`, whose order the table follows, and not as the enum
// that GetChallengeCardType returns. Text that can't be parsed, or a value past the eighth name,
// is reported as a coming season.
std::string ChallengeFlowCoordinator::GetChallengeCardTypeBiEvent(std::string_view cardTypeStr) {
    // In the order of `SeasonCardType`.
    constexpr const char* Names[] = {SEASON_COMING_SOON, NEW_SEASON_AVAILABLE, NEW_CHALLENGE,      CLAIM_REWARD,
                                     SEASON_COMPLETED,   SEASON_IN_PROGRESS,   SEASON_IN_PROGRESS, SEASON_IN_PROGRESS};
    auto type = ParseEnum<gameContent::SeasonCardType>(ToLower(cardTypeStr));
    return type && size_t(*type) < std::size(Names) ? Names[size_t(*type)] : SEASON_COMING_SOON;
}

// Season and daily quests are gated separately by the player's level, so one kind can be announced
// while the other is still locked. It can also be run by the timer that
// CheckSeasonQuestNotification sets.
void ChallengeFlowCoordinator::CheckQuestNotification() {
    if (!activeChallengeData_) return;
    if (!isSeasonQuestLocked()) CheckSeasonQuestNotification();
    if (!isDailyQuestLocked()) {
        int day = GetCurrentChallengeDay(), saved = getSavedChallengeDay();
        // With 2 saved, day 3 is news. The saved -1 means that there is nothing to compare with,
        // so a first check stores the day silently. A lower day, as after a new season starts, is
        // stored without news too.
        if (saved != -1 && saved < day) AnnounceNewQuests();
        ReaderWriter::SetInt(Constant::SAVED_CHALLENGE_DAY, day);
    }
    if (!Record().kickOffCompleted && ReaderWriter::GetBool(Constant::ACTIVE_KICKOFF_SHOWN))
        SendNotification(NewNotificationId::NEW_PLAYGROUND_QUESTS);
}

void ChallengeFlowCoordinator::CheckSeasonQuestNotification() {
    // The known ids must be read before the save below, or each started quest would count as
    // known.
    std::vector<int32_t> known = GetActiveSeasonChallengeIds(), started = StartedSeasonChallengeIds();
    CustomLogger::Log(Tag, fmt::format("[ChallengeFlowCoordinator] checkQuestNotification :: "
                                       "olderSeasonChallengeIds = {}",
                                       fmt::join(known, ",")));
    // One announcement covers however many quests are new: with 1 and 2 known, finding 1, 2, 5 and
    // 6 sends a single one.
    if (std::ranges::any_of(started, [&](int32_t id) { return std::ranges::find(known, id) == known.end(); }))
        AnnounceNewQuests();
    // Replaces the stored list even with an empty one, so ids from an earlier season drop out.
    SaveActiveSeasonChallengeIds(started);

    int64_t now = TimeUtility::GetServerTime();
    std::optional<int64_t> nextStart;
    // Looks for the earliest start that isn't in the past: at 1000, starts at 900, 1300 and 1700
    // give 1300, and the timer below gets a delay of 300.
    for (const ChallengeList& quest : activeChallengeData_->seasonChallengeList)
        if (quest.startAt >= now && (!nextStart || quest.startAt < nextStart)) nextStart = quest.startAt;
    if (!nextStart) return;
    CustomLogger::Log(Tag, Fill("RunIntervalBasedEvents min {0}", *nextStart - now));
    if (*nextStart == now) return;
    // Made when first needed and then kept in the member for later checks.
    if (!notificationCheck_) notificationCheck_ = Timer::Get();
    notificationCheck_->DelayedExecute(float(*nextStart - now),
                                       WhileAlive(this, &ChallengeFlowCoordinator::CheckQuestNotification));
}

// The stored flag and the badge go together, for season and daily quests alike.
void ChallengeFlowCoordinator::AnnounceNewQuests() {
    ReaderWriter::SetBool(Constant::NEW_CHALLENGE_ADDED, true);
    SendNotification(NewNotificationId::NEW_PLAYGROUND_QUESTS);
}

std::vector<int32_t> ChallengeFlowCoordinator::StartedSeasonChallengeIds() const {
    std::vector<int32_t> ids;
    for (const ChallengeList& quest : OrEmpty(GetAvailableSeasonChallenges()))
        if (HasStarted(quest, TimeUtility::GetServerTime())) ids.push_back(quest.id);
    return ids;
}

// Records the started quests as known without announcing them, so the next check finds nothing new
// in them. Unlike that check, it leaves the stored ids alone when no quest has started.
void ChallengeFlowCoordinator::SetActiveSeasonChallengeData() const {
    if (auto ids = StartedSeasonChallengeIds(); !ids.empty()) SaveActiveSeasonChallengeIds(ids);
}

std::vector<int32_t> ChallengeFlowCoordinator::GetActiveSeasonChallengeIds() {
    return ReaderWriter::GetData<std::vector<int32_t>>(Constant::ACTIVE_SEASON_CHALLENGE_IDS);
}

void ChallengeFlowCoordinator::SaveActiveSeasonChallengeIds(const std::vector<int32_t>& ids) {
    ReaderWriter::SaveData(Constant::ACTIVE_SEASON_CHALLENGE_IDS, ids);
}

// CheckQuestNotification relies on the -1 to tell a first check from day 0.
int ChallengeFlowCoordinator::getSavedChallengeDay() { return ReaderWriter::GetInt(Constant::SAVED_CHALLENGE_DAY, -1); }

void ChallengeFlowCoordinator::SendNotification(NewNotificationId id, bool showNotification, const std::string& text,
                                                int value, launchpad::NewNotificationType type, bool) {
    // The qualified name calls the base version directly; an unqualified call would come back to
    // this override without end.
    INotification::SendNotification(id, showNotification, text, value, type, false);
}

}
