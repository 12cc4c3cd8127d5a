#pragma once

#include "game/challenges/QuestTabs.h"
#include "game/challenges/UserChallengeUseCase.h"
#include "game/challenges/data/ChallengeProgressCardView.h"
#include "game/challenges/flow/QuestRules.h"
#include "game/common/lifetime/ModuleBase.h"
#include "game/common/threading/Timer.h"
#include "game/gameContent/data/ChallengeDataEvent.h"
#include "game/ui/badges/INotification.h"

namespace challenges {

/// What the lobby's card says of the season.
ENUM(ChallengeCardTypes, COMING_SOON, NEW_SEASON, NEW_CHALLENGE, CLAIM_REWARD, SEASON_COMPLETE, CHALLENGE_PROGRESS,
     CLAIM_REWARD_BUFFER_TIME, CHALLENGE_COMPLETE, CYCLE_IN_PROGRESS_CHALLENGES)

/// Knows which season runs and how far the player is in it, claims its rewards, and answers every screen that shows
/// quests or milestones. Without a season or a record, queries answer null, 0 or false. The lists that it points to
/// belong to the season or the record, which the next fetch or push replaces: copy what is kept.
class ChallengeFlowCoordinator : public ModuleBase<ChallengeFlowCoordinator>, public launchpad::INotification {
public:
    using Season = std::shared_ptr<gameContent::ChallengeDataEvent>;
    using Progress = UserChallengeUseCase::Progress;
    using Milestone = gameContent::MilestoneData;

    static constexpr int MAX_CHALLENGES_TO_DISPLAY_AT_GAME_END = 2, MAX_CHALLENGES_TO_CYCLE_IN_PG = 3;
    static constexpr const char* SEASON_COMING_SOON = "season_coming_soon";
    static constexpr const char* SEASON_COMPLETED = "season_completed";
    static constexpr const char* SEASON_IN_PROGRESS = "season_in_progress";
    static constexpr const char* NEW_SEASON_AVAILABLE = "new_season_available";
    static constexpr const char* CLAIM_REWARD = "claim_reward";
    static constexpr const char* NEW_CHALLENGE = "new_challenge";
    static constexpr const char* BATTLE_PASS_STATUS_FIELD_FOR_BI = "res_int_field4";
    /// Stored: a player without the pass has tapped a premium quest's reward. Those then no longer count as waiting.
    static constexpr const char* USER_CLAIM_PREMIUM_QUEST = "USER_CLAIM_PREMIUM_QUEST";

    static inline Global<Event<>> onClaimRewardEvent, OnMilestoneUpdatedEvent, onAllRewardCompleteEvent,
        onRewardClaimAvailableEvent, onKickOffRewardCollectedEvent;
    /// Whether a season is available.
    static inline Global<Event<bool>> onNewChallenge;
    /// After each record that is accepted.
    Event<> OnChallengeDataUpdated;

    Season nextChallengeData;
    /// The player's record, and the one with which it is compared to see what has moved.
    Progress currentUserChallengeData, cachedUserChallengeData;
    /// From where the quests were last opened.
    std::string CurrentTriggerSource;
    /// Ascending by number.
    std::vector<Milestone> PremiumMilestoneData, FreeMilestoneData;
    /// The first premium entry that isn't reached and the one before it; both are the last once all are reached.
    std::optional<Milestone> LockedNextMilestoneData, CurrentMilestoneData;
    /// The highest one that was found reached and not claimed.
    std::optional<Milestone> UnclaimedMilestoneData;

    // Seasons.

    const Season& GetCurrentActiveChallengeData() const { return activeChallengeData_; }
    void SetStaticChallengeEvent();
    void SetNextChallengeEvent();
    /// The next season becomes the active one, if there is none.
    void SetActiveChallengeData();
    void CheckForNewChallenges();
    void OnUserChallengeDataReceived(int64_t statusCode);
    void OnApplicationPauseEvent(bool isPaused);
    /// It drops the season when its tickets have expired.
    void StartChallengeTimer();
    void ShowChallengeViewScreen(const std::string& triggerSource);
    static Season GetChallengeWithTournamentId(int tournamentId);
    std::string GetSeasonId() const;
    std::string GetSeasonTitle() const;
    std::string GetUpcomingSeasonTitle() const;

    // Seconds from now, and days. A day is -1 outside the season.

    int GetSeasonRemainingTime();
    int GetBufferRemainingTime() const;
    int GetTicketExpiryBufferTime() const;
    int GetPreSeasonBufferTime() const;
    int GetDailyChallengeRemainingTime() const;
    /// Among the season's daily lists, which repeat.
    int GetCurrentDay() const;
    /// Among the player's, of which there is one for each day.
    int GetCurrentChallengeDay() const;
    int GetDailyChallengeIndex() const;

    // The player's record.

    void SetUserChallengeData(Progress data, bool updateCacheRequired);
    void updateUserChallengeCacheData();
    void DefaultUserChallengeData();
    static bool IsChallengeProgressAvailable(const Progress& data);
    /// The target gets the source's quests without their progress.
    static void SetDefaultPreviousChallengeData(const UserChallengesResponseData& source, Progress& target);
    void SendBattlePassStatusToBI() const;
    void ForgetUser();

    // Milestones.

    void UpdateMilestoneData();
    static void SortedMilestoneData(std::vector<Milestone>& list);
    void SetNextUnlockingMilestone();
    void CheckUnclaimedMilestones(const Milestone* freeMilestoneData, const Milestone& premiumMilestoneData);
    /// Before the first point, the first milestone counts as the current one.
    void GetFirstMilestoneData();
    const gameContent::RewardsList* GetNextMilestoneReward() const;
    bool IsPremiumMember() const;
    int GetCurrentCpPoints() const;
    int GetCurrentMileStoneMaxCpPoints() const;
    int GetCurrentMileStone() const;
    int GetMaxMileStones() const;
    bool CheckUnclaimedMilestoneRewards() const { return GetUnclaimedMilestoneRewardsCount() > 0; }
    int GetUnclaimedMilestoneRewardsCount() const;
    void SetBattlePassPurchaseStatus(bool isOwned);
    void SetCurrentCpPoints(int points);
    void SetClaimedMilestoneData(std::optional<ClaimedMilestoneData> claimed);
    /// Of one point, when milestones are skipped.
    float GetChallengePointCost() const;
    std::string GetChallengePointCostCurrency() const;

    // Claims.

    /// The callback comes once; with none for a failure, and at once when the season is missing.
    void ClaimedReward(const std::string& challengeEvent, int challengeLevelId, int isMilestoneRedeem,
                       QuestTab questTab, int milestoneId, const std::string& rewardsTier,
                       UserChallengeUseCase::RedeemCallback callback);
    void OnClaimedRewards(const RewardRedeemDto& rewardRedeem, const RewardsResultDto& rewardsResult);
    void CheckForCompletedMilestoneLevel();
    bool DoesClaimRewardExist() const;
    int GetUnClaimRewardCount() const;
    /// The same for one group of quests.
    int CountWaitingAmong(const QuestProgressList& progress, const QuestList* quests) const;
    bool IsSeasonRewardAvailable() const;
    bool IsKickOffQuestRewardAvailable() const;
    bool IsDailyRewardAvailable() const { return GetAvailableDailyQuestsRewardCount() > 0; }
    int GetAvailableDailyQuestsRewardCount() const;
    void OnAllRewardClaimed() { (*onAllRewardCompleteEvent)(); }
    void OnRewardClaimActive() { (*onRewardClaimAvailableEvent)(); }
    void OnKickOffClaimReward() { (*onKickOffRewardCollectedEvent)(); }

    // Quests.

    const QuestList* GetActiveDailyChallengeList() const;
    QuestProgressList* GetActiveUserDailyChallengeList() const;
    const QuestList* GetAvailableSeasonChallenges() const;
    int GetAvailableSeasonChallengesCount() const;
    int GetAvailableDailyChallenges() const;
    static Season GetActiveKickOffQuestData();
    QuestList GetStaticSpecialChallengeData() const;
    QuestProgressList UserSpecialChallengeData() const;
    bool DailyChallengeDataAvailable() const;
    bool UserDailyChallengeDataAvailable() const;
    bool SeasonChallengeDataAvailable() const { return GetAvailableSeasonChallengesCount() > 0; }
    bool UserSeasonChallengeDataAvailable() const;
    bool UserSpecialChallengeDataAvailable() const { return !GetStaticSpecialChallengeData().empty(); }
    int GetCompletedSeasonChallenges() const;
    int GetCompletedDailyChallenges() const;
    /// "True" or "False"; none without a season.
    Text IsHeroCardAvailable() const;
    std::vector<ChallengeProgressCardView> GetHeroChallenges(int count) const;
    bool isSeasonQuestLocked() const;
    bool isDailyQuestLocked() const;

    // The quests that have progress, or that have moved since the cached record, with what a card shows of them.

    QuestProgressList GetMostProgressedKickOffChallenges(int countCap, bool compareWithPreviousProgress);
    QuestProgressList GetMostProgressedSeasonalChallenges(int countCap, bool compareWithPreviousProgress);
    QuestProgressList GetMostProgressedDailyChallenges(int countCap, bool compareWithPreviousProgress);
    /// Only this one heeds the cap. The furthest comes last.
    QuestProgressList GetMostProgressedChallenges(int countCap, bool compareWithPreviousProgress);

    // The lobby's card and badge.

    bool IsSeasonCompleted() const;
    ChallengeCardTypes GetChallengeCardType();
    std::string GetChallengeCardTypeAsString(bool isAllLowerCase);
    static std::string GetChallengeCardTypeBiEvent(std::string_view cardTypeStr);
    /// The season and today's quests are no longer new.
    void MarkQuestsSeen() const;
    void CheckQuestNotification();
    void SetActiveSeasonChallengeData() const;
    static std::vector<int32_t> GetActiveSeasonChallengeIds();
    static void SaveActiveSeasonChallengeIds(const std::vector<int32_t>& ids);
    static int getSavedChallengeDay();
    /// Never animated.
    void SendNotification(launchpad::NewNotificationId id, bool showNotification = true, const std::string& text = "",
                          int value = 0, launchpad::NewNotificationType type = {}, bool animate = false) override;

private:
    void Activate(Season season);
    void DropExpiredSeason();
    /// An empty one while there is none.
    const UserChallengesResponseData& Record() const;
    bool HasRecordOfRunningSeason() const;
    void NoteRedeemedLevel(const RewardRedeemDto& claim, int level);
    int CountWaitingQuests() const;
    std::string TodaySeenKey() const;
    std::vector<int32_t> StartedSeasonChallengeIds() const;
    void CheckSeasonQuestNotification();
    void AnnounceNewQuests();

    Season activeChallengeData_;
    bool isInitialized_ = false;
    Running challengeTimerRoutine_;
    std::shared_ptr<Timer> notificationCheck_;
};

}
