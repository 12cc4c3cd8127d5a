/*
 * Carries a claim from the request through the answer and the reward popups to its end. Start
 * lists it in running_, which IsClaimed reads besides the player's record, so a reward counts as
 * claimed from the tap on. The list holds weak references; the callbacks keep the claim alive.
 * Record writes the claim down before End takes it off the list, so there is no gap in which it
 * could be claimed again.
 */
#include "game/battlepass/track/MilestoneClaim.h"

#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battlepass/BattlePassPanel.h"
#include "game/battlepass/bi/BattlePassBI.h"
#include "game/challenges/bi/ChallengeBi.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/rewards/RewardsFlowManager.h"

namespace battlepass {

using namespace challenges;

namespace {

ClaimedMilestoneData ClaimedSoFar() {
    const auto& record = ChallengeFlowCoordinator::Instance()->currentUserChallengeData;
    return record && record->ClaimedMilestoneData ? *record->ClaimedMilestoneData : ClaimedMilestoneData();
}

// The reference points into the record passed in, so that one must outlive it.
std::vector<int32_t>& TierOf(ClaimedMilestoneData& claimed, const MilestoneClaim::Milestone& milestone) {
    return milestone.IsPremium() ? claimed.PremiumMilestoneData : claimed.RegularMilestoneData;
}

// A union without duplicates: {1, 3} with {1, 2} added becomes {1, 3, 2}, so the order isn't kept.
void AddMissing(std::vector<int32_t>& numbers, const std::vector<int32_t>& more) {
    for (int32_t number : more)
        if (std::ranges::count(numbers, number) == 0) numbers.push_back(number);
}

}

// The free and the premium reward of a row share their number, so the tier has to be compared too.
bool MilestoneClaim::IsSame(const Milestone& one, const Milestone& other) {
    return one.milestone == other.milestone && one.IsPremium() == other.IsPremium();
}

bool MilestoneClaim::IsClaimed(const Milestone& milestone) {
    for (const auto& entry : *running_)
        if (auto claim = entry.lock(); claim && IsSame(claim->milestone_, milestone)) return true;
    ClaimedMilestoneData claimed = ClaimedSoFar();
    return std::ranges::count(TierOf(claimed, milestone), milestone.milestone) > 0;
}

void MilestoneClaim::Start(const Milestone& milestone) {
    auto claim = std::make_shared<MilestoneClaim>(milestone);
    running_->push_back(claim);
    BattlePassPanel::IsTransitionAllowed = false;
    ChallengeFlowCoordinator::Instance()->ClaimedReward("", 0, 1, QuestTab::MilestoneQuest, milestone.milestone,
                                                        milestone.rewardsTier,
                                                        std::bind_front(&MilestoneClaim::OnRedeemCallback, claim));
    BattlePassBI().ClaimReward(milestone.milestone, milestone.IsPremium());
}

void MilestoneClaim::OnRedeemCallback(const std::optional<RewardsResultDto>& result) {
    if (!result) {
        // The claim leaves the list before the listeners hear of the failure, so IsClaimed no
        // longer counts it when they ask.
        End();
        return (*OnFailed)(milestone_);
    }
    Record(*result);
    // He has left for a match, which the popups would cover.
    if (battle::BattleFlowCoordinator::Instance()->IsUnderWay()) return OnRewardCollected(*result);
    // The lambda holds the claim, and with it the back key's block, until the rewards have been
    // collected.
    rewards::RewardsFlowManager::CollectRewards(
        milestone_.rewardsList, [self = shared_from_this(), result] { self->OnRewardCollected(*result); },
        "SEASON\nREWARD");
}

// The answers to two claims may overtake each other, so none takes anything off the record.
void MilestoneClaim::Record(const RewardsResultDto& result) const {
    ClaimedMilestoneData claimed = result.ClaimedMilestoneData.value_or(ClaimedMilestoneData()), held = ClaimedSoFar();
    AddMissing(claimed.RegularMilestoneData, held.RegularMilestoneData);
    AddMissing(claimed.PremiumMilestoneData, held.PremiumMilestoneData);
    // Adds the claim's own number even if the answer's list lacks it.
    AddMissing(TierOf(claimed, milestone_), {milestone_.milestone});
    ChallengeFlowCoordinator::Instance()->SetClaimedMilestoneData(std::move(claimed));
}

void MilestoneClaim::OnRewardCollected(const RewardsResultDto& result) {
    for (const auto& reward : result.rewardDtoList)
        ChallengeBi().SendChallengeClaimBi(QuestTab::MilestoneQuest, nullptr, &reward);
    End();
}

void MilestoneClaim::End() {
    // Released by hand, because a callback may keep the object alive beyond this point.
    backKey_.reset();
    std::erase_if(*running_, [this](const auto& entry) { return entry.expired() || entry.lock().get() == this; });
    // With two claims under way, the first to end leaves the screen locked for the other.
    if (running_->empty()) BattlePassPanel::IsTransitionAllowed = true;
}

}
