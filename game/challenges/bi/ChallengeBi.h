#pragma once

#include "game/bi/BiEvent.h"
#include "game/challenges/QuestTabs.h"
#include "game/challenges/data/UserChallengesResponseData.h"
#include "game/rewards/LootBoxType.h"

namespace challenges {

/// The analytics of the quest screens: `ChallengeBi().SendQuestViewOpenBi()`. Events that tell the season's start and
/// end aren't sent without a season.
class ChallengeBi : public BiEvent {
public:
    using Quest = gameContent::ChallengeList;

    ChallengeBi() : BiEvent("meta_game") {}

    void SendQuestViewOpenBi();
    void SendQuestViewGoneBi();
    void SendChangeTab(const Text& currentTab, const Text& targetTab);
    void SendClaimRewardBi(QuestTab questTab, const Quest& staticChallenge,
                           const UserChallengeDetailsDto& userChallenge);
    void SendChallengeRedirectionBi(QuestTab questTab, const Quest& staticChallenge,
                                    const UserChallengeDetailsDto* userChallenge);
    /// A milestone's reward has no quest.
    void SendChallengeClaimBi(QuestTab questTab, const Quest* staticChallenge,
                              const gameContent::RewardsList* rewardData);
    void SendHeroChallengeClickBi(const Quest& staticChallengeData, QuestTab questTab);
    void SendHeroChallengePopupBi(const Quest& staticChallengeData, QuestTab questTab);
    void SendLootboxTapBi(rewards::LootBoxType lootBoxType, const Quest& staticChallenge, QuestTab questTab,
                          const gameContent::RewardsList& rewardData);
    void SendChallengeBi(const Text& eventType, const Text& eventValue);
};

}
