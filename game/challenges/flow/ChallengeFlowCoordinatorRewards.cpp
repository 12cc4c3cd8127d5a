// Milestones, claims, and what waits to be claimed.
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/common/logging/LogUtil.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/storage/ReaderWriter.h"

namespace challenges {

using gameContent::MilestoneData;
using gameContent::RewardType;
using launchpad::NewNotificationId;

namespace {

// Searches by the milestone's own number, not by position. The pointer leads into the list and is
// void once UpdateMilestoneData rebuilds it.
const MilestoneData* WithNumber(const std::vector<MilestoneData>& tier, int number) {
    auto found = std::ranges::find(tier, number, &MilestoneData::milestone);
    return found == tier.end() ? nullptr : &*found;
}

bool IsAmong(const std::vector<int32_t>& numbers, const MilestoneData& entry) {
    return std::ranges::find(numbers, entry.milestone) != numbers.end();
}

// Having exactly the required points counts as reached. At 250 points, with requirements of 100,
// 200 and 300 and number 1 claimed, one is left. Entries without a reward are skipped, as there is
// nothing to collect.
int CountUnclaimed(const std::vector<MilestoneData>& tier, int points, const std::vector<int32_t>& claimed) {
    return int(std::ranges::count_if(tier, [&](const MilestoneData& entry) {
        return points >= entry.requiredCPPoints && entry.RewardType() != RewardType::NoReward &&
               !IsAmong(claimed, entry);
    }));
}

int CountClaimable(const QuestProgressList& progress) { return int(std::ranges::count_if(progress, IsClaimable)); }

int CountClaimableWithoutPass(const QuestProgressList& progress, const QuestList& quests) {
    // Until the player has tapped a premium reward, premium quests count as waiting even without
    // the pass; afterwards they drop out of the number.
    bool countsPremium = !ReaderWriter::GetBool(ChallengeFlowCoordinator::USER_CLAIM_PREMIUM_QUEST);
    return int(std::ranges::count_if(progress, [&](const UserChallengeDetailsDto& one) {
        // Unlike CountClaimable, this needs a matching quest, because only the quest tells whether
        // it is premium. Progress without one isn't counted.
        return IsClaimable(one) && std::ranges::any_of(quests, [&](const gameContent::ChallengeList& quest) {
                   return EqualsIgnoreCase(quest.eventName, one.eventName) && (countsPremium || !IsPremiumQuest(quest));
               });
    }));
}

}

// Splits the season's milestones into two sorted lists of copies. It has to run before
// SetNextUnlockingMilestone and the counts, which read those lists and not the season. Without a
// season the lists stay as they are.
void ChallengeFlowCoordinator::UpdateMilestoneData() {
    if (!activeChallengeData_) return;
    PremiumMilestoneData.clear();
    FreeMilestoneData.clear();
    for (const Milestone& entry : activeChallengeData_->rewardsDashboard)
        (entry.IsPremium() ? PremiumMilestoneData : FreeMilestoneData).push_back(entry);
    SortedMilestoneData(PremiumMilestoneData);
    SortedMilestoneData(FreeMilestoneData);
}

void ChallengeFlowCoordinator::SortedMilestoneData(std::vector<Milestone>& list) {
    std::ranges::stable_sort(list, {}, &Milestone::milestone);
}

// Walks the premium list upwards until a milestone is out of reach. With requirements of 100, 200
// and 300 and 250 points, the first two are checked for unclaimed rewards, the third becomes the
// locked one and the second the current one. The walk depends on the ascending order.
void ChallengeFlowCoordinator::SetNextUnlockingMilestone() {
    if (!activeChallengeData_) return;
    for (Milestone& entry : PremiumMilestoneData) {
        if (GetCurrentCpPoints() < entry.requiredCPPoints) {
            // Found by number, so the first milestone has none before it, and the current one is
            // then left empty.
            const Milestone* before = WithNumber(PremiumMilestoneData, entry.milestone - 1);
            LockedNextMilestoneData = entry;
            CurrentMilestoneData = before ? std::optional(*before) : std::nullopt;
            return;
        }
        // Runs for each reached milestone from low to high, and a later find replaces an earlier
        // one, which leaves the highest.
        CheckUnclaimedMilestones(WithNumber(FreeMilestoneData, entry.milestone), entry);
        // The maximum is the size of the premium list, so the last milestone is recognised when
        // the numbers run from 1 without gaps.
        if (entry.milestone != GetMaxMileStones()) continue;
        entry.IsLastMilestone = true;
        LockedNextMilestoneData = CurrentMilestoneData = entry;
        return;
    }
}

void ChallengeFlowCoordinator::CheckUnclaimedMilestones(const Milestone* freeMilestoneData,
                                                        const Milestone& premiumMilestoneData) {
    const auto& claimed = Record().ClaimedMilestoneData;
    if (!claimed) return;
    // The free reward goes first; the premium one of the same number is considered when the free
    // one is claimed or doesn't exist, and then for pass owners alone.
    if (freeMilestoneData && !IsAmong(claimed->RegularMilestoneData, *freeMilestoneData))
        UnclaimedMilestoneData = *freeMilestoneData;
    else if (IsPremiumMember() && !IsAmong(claimed->PremiumMilestoneData, premiumMilestoneData))
        UnclaimedMilestoneData = premiumMilestoneData;
}

// SetNextUnlockingMilestone leaves the current milestone empty while the first is out of reach.
// Call this after it, or that empty value replaces the one set here.
void ChallengeFlowCoordinator::GetFirstMilestoneData() {
    if (!activeChallengeData_ || Record().totalCp > 0) return;
    const auto& tier = IsPremiumMember() ? PremiumMilestoneData : FreeMilestoneData;
    if (!tier.empty()) CurrentMilestoneData = tier.front();
}

// The locked milestone is taken from the premium list, so without the pass the free entry of the
// same number is looked up instead. Null if the free tier has none there.
const gameContent::RewardsList* ChallengeFlowCoordinator::GetNextMilestoneReward() const {
    if (!activeChallengeData_ || !LockedNextMilestoneData) return nullptr;
    if (IsPremiumMember()) return LockedNextMilestoneData->Reward();
    const Milestone* free = WithNumber(FreeMilestoneData, LockedNextMilestoneData->milestone);
    return free ? free->Reward() : nullptr;
}

bool ChallengeFlowCoordinator::IsPremiumMember() const {
    return activeChallengeData_ && Record().BattlePassStatus == 1;
}

int ChallengeFlowCoordinator::GetCurrentCpPoints() const { return activeChallengeData_ ? Record().totalCp : 0; }

int ChallengeFlowCoordinator::GetCurrentMileStoneMaxCpPoints() const {
    return activeChallengeData_ && CurrentMilestoneData ? CurrentMilestoneData->requiredCPPoints : 0;
}

// The result is held at one less than the number of entries: with 10 entries and 10 redeemed it is
// 9. A negative completed milestone in the record counts as no progress and gives 0.
int ChallengeFlowCoordinator::GetCurrentMileStone() const {
    if (!activeChallengeData_) return 0;
    int redeemed = Record().lastCompletedMilestone < 0 ? 0 : Record().lastRedeemedMilestone;
    return std::min(redeemed, int(activeChallengeData_->rewardsDashboard.size()) - 1);
}

int ChallengeFlowCoordinator::GetMaxMileStones() const {
    return activeChallengeData_ ? int(PremiumMilestoneData.size()) : 0;
}

int ChallengeFlowCoordinator::GetUnclaimedMilestoneRewardsCount() const {
    if (!activeChallengeData_ || !currentUserChallengeData) return 0;
    // A record without a claimed list counts as nothing claimed, so each reached milestone with a
    // reward is included. Premium ones are added for pass owners.
    auto claimed = Record().ClaimedMilestoneData.value_or(ClaimedMilestoneData());
    int points = GetCurrentCpPoints();
    return CountUnclaimed(FreeMilestoneData, points, claimed.RegularMilestoneData) +
           (IsPremiumMember() ? CountUnclaimed(PremiumMilestoneData, points, claimed.PremiumMilestoneData) : 0);
}

// True is stored as 1, the value that IsPremiumMember tests for. The change is made in the local
// record and raises no event here.
void ChallengeFlowCoordinator::SetBattlePassPurchaseStatus(bool isOwned) {
    if (currentUserChallengeData) currentUserChallengeData->BattlePassStatus = isOwned;
}

void ChallengeFlowCoordinator::SetCurrentCpPoints(int points) {
    if (currentUserChallengeData) currentUserChallengeData->totalCp = points;
}

void ChallengeFlowCoordinator::SetClaimedMilestoneData(std::optional<ClaimedMilestoneData> claimed) {
    if (currentUserChallengeData) currentUserChallengeData->ClaimedMilestoneData = std::move(claimed);
}

float ChallengeFlowCoordinator::GetChallengePointCost() const {
    const auto* cost = activeChallengeData_ ? activeChallengeData_->GetChallengePointCostData() : nullptr;
    // The fallback price is 1 per point, also without a season.
    return cost ? float(cost->Amount) : 1;
}

std::string ChallengeFlowCoordinator::GetChallengePointCostCurrency() const {
    const auto* cost = activeChallengeData_ ? activeChallengeData_->GetChallengePointCostData() : nullptr;
    // An empty code is treated like a missing cost, and the configured currency is used.
    if (cost && !cost->CurrencyCode.IsEmpty()) return cost->CurrencyCode;
    return GameConfigManager::Instance->GetRealCurrencyCode();
}

// Builds the claim and hands it to the use case. The record isn't changed here; OnClaimedRewards
// does that from the result.
void ChallengeFlowCoordinator::ClaimedReward(const std::string& challengeEvent, int challengeLevelId,
                                             int isMilestoneRedeem, QuestTab questTab, int milestoneId,
                                             const std::string& rewardsTier,
                                             UserChallengeUseCase::RedeemCallback callback) {
    bool isKickOff = questTab == QuestTab::KickOffQuest;
    // A kick-off claim must carry the name of its own season, which can exist without the active
    // one. The copied pointer keeps the season alive while the claim is filled in.
    Season season = isKickOff ? GetActiveKickOffQuestData() : activeChallengeData_;
    // An empty callback is allowed here, hence the test before the call.
    if (!season) return callback ? callback(std::nullopt) : void();
    RewardRedeemDto claim{.challengeEvent = challengeEvent,
                          .challengeLevelId = challengeLevelId,
                          .milestoneRedeem = isMilestoneRedeem,
                          .milestoneId = milestoneId,
                          .dailyChallenge = questTab == QuestTab::DailyQuest,
                          .platform = DeviceUtils::GetPlatformCode(),
                          .arenaChallenge = isKickOff,
                          .seasonChallengeName = season->seasonChallengeName,
                          .rewardsTier = rewardsTier};
    UserChallengeUseCase::Instance()->RedeemRewards(std::move(claim), std::move(callback));
}

void ChallengeFlowCoordinator::OnClaimedRewards(const RewardRedeemDto& rewardRedeem,
                                                const RewardsResultDto& rewardsResult) {
    auto log = [](const char* what, int number) {
        LogUtil::Instance()->SendLog(Fill("[ChallengeFlowCoordinator] {0} :: {1}", what, number));
    };
    log("onClaimedRewards", rewardRedeem.milestoneRedeem);
    // Without a record there is nothing to update, and the claim event isn't raised either.
    if (!currentUserChallengeData) return;
    UserChallengesResponseData& record = *currentUserChallengeData;
    if (rewardRedeem.milestoneRedeem == 1) {
        log("Inside Milestone reward", rewardsResult.redeemedMilestone);
        // A result of 0 or less leaves the last redeemed milestone as it was.
        if (rewardsResult.redeemedMilestone > 0) record.lastRedeemedMilestone = rewardsResult.redeemedMilestone;
    } else {
        NoteRedeemedLevel(rewardRedeem, rewardsResult.redeemedChallengeLevel);
    }
    // A record that was pushed or fetched ahead of this answer has the points already.
    int total = rewardsResult.currentChallengePoints;
    for (const gameContent::RewardsList& reward : rewardsResult.rewardDtoList) {
        if (reward.dailyRewardType != RewardType::CPPoints) continue;
        // Adds the reward while the record is below the total in the answer. With a total of 500,
        // a record at 450 takes rewards of 30 and 20 and ends at 500, but one already at 500 takes
        // neither. Without a positive total there is nothing to compare with, and the reward is
        // added.
        if (total <= 0 || record.totalCp < total) record.totalCp = int(reward.amount + float(record.totalCp));
        // The completed milestones depend on the points, so they are counted again after each
        // change.
        CheckForCompletedMilestoneLevel();
    }
    // Comes after the points and the redeemed level are stored, since it reads the points, and
    // before the event, so that listeners find the new milestones in place.
    SetNextUnlockingMilestone();
    (*onClaimRewardEvent)();
}

// Needs a record, which OnClaimedRewards has checked. Daily is tested first, then kick-off, and a
// claim with neither flag belongs to the season quests.
void ChallengeFlowCoordinator::NoteRedeemedLevel(const RewardRedeemDto& claim, int level) {
    auto note = [&](QuestProgressList* list, NewNotificationId badge) {
        // A quest that isn't found changes nothing in the record, but the badge is still sent
        // below.
        if (auto* quest = list ? FindQuest(*list, claim.challengeEvent) : nullptr) quest->lastRedeemedLevel = level;
        SendNotification(badge);
    };
    using enum NewNotificationId;
    // A level of 0 or less passes no list, so the daily quest keeps its old level and just the
    // badge is refreshed.
    if (claim.dailyChallenge) return note(level > 0 ? GetActiveUserDailyChallengeList() : nullptr, DAILY_QUESTS);
    if (claim.arenaChallenge) return note(&currentUserChallengeData->kickOffQuestsList, KICKOFF_QUESTS);
    note(&currentUserChallengeData->seasonChallengeList, SEASONAL_QUESTS);
}

void ChallengeFlowCoordinator::CheckForCompletedMilestoneLevel() {
    if (!activeChallengeData_ || !currentUserChallengeData) return;
    // Counts entries by their required points, whatever their order: 250 points against 100, 200
    // and 300 gives 2. The stored value is replaced, not raised.
    currentUserChallengeData->lastCompletedMilestone =
        int(std::ranges::count_if(activeChallengeData_->rewardsDashboard, [this](const Milestone& entry) {
            return entry.requiredCPPoints <= Record().totalCp;
        }));
}

// For pass owners each claimable entry counts and `quests` isn't used. Without the pass the quests
// are needed to find out which entries are premium.
int ChallengeFlowCoordinator::CountWaitingAmong(const QuestProgressList& progress, const QuestList* quests) const {
    return IsPremiumMember() ? CountClaimable(progress) : CountClaimableWithoutPass(progress, OrEmpty(quests));
}

// Adds up season, kick-off and today's quests. The local `kickOff` keeps that season's list alive
// while its address is in use.
int ChallengeFlowCoordinator::CountWaitingQuests() const {
    Season kickOff = GetActiveKickOffQuestData();
    return CountWaitingAmong(Record().seasonChallengeList, GetAvailableSeasonChallenges()) +
           CountWaitingAmong(Record().kickOffQuestsList, kickOff ? &kickOff->seasonChallengeList : nullptr) +
           CountWaitingAmong(OrEmpty(GetActiveUserDailyChallengeList()), GetActiveDailyChallengeList());
}

// Kick-off quests come from their own season, so this can be true without an active one, where
// GetUnClaimRewardCount answers 0.
bool ChallengeFlowCoordinator::DoesClaimRewardExist() const { return CountWaitingQuests() > 0; }

int ChallengeFlowCoordinator::GetUnClaimRewardCount() const { return activeChallengeData_ ? CountWaitingQuests() : 0; }

// Counts claimable quests whether or not they are premium and whether or not the player has the
// pass, unlike CountWaitingAmong. The kick-off and daily queries below do the same.
bool ChallengeFlowCoordinator::IsSeasonRewardAvailable() const {
    return activeChallengeData_ && CountClaimable(Record().seasonChallengeList) > 0;
}

bool ChallengeFlowCoordinator::IsKickOffQuestRewardAvailable() const {
    return activeChallengeData_ && CountClaimable(Record().kickOffQuestsList) > 0;
}

int ChallengeFlowCoordinator::GetAvailableDailyQuestsRewardCount() const {
    return CountClaimable(OrEmpty(GetActiveUserDailyChallengeList()));
}

}
