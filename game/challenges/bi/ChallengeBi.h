#pragma once

#include "game/bi/BiEvent.h"
#include "game/challenges/QuestTabs.h"
#include "game/challenges/data/UserChallengesResponseData.h"
#include "game/gameContent/data/LootBoxType.h"

namespace challenges {

/// The analytics of the quest screens: `ChallengeBi().SendQuestViewOpenBi()`. Events that tell the season's start and
/// end aren't sent without a season.
class ChallengeBi : public BiEvent {
public:
    using ChallengeList = gameContent::ChallengeList;

    ChallengeBi() : BiEvent("meta_game") {}

    /// Its id and what it counts.
    static StrParams QuestKey(const ChallengeList& quest);

    void SendQuestViewOpenBi();
    void SendQuestViewGoneBi();
    void SendChangeTab(const Text& currentTab, const Text& targetTab);
    void SendClaimRewardBi(QuestTab questTab, const ChallengeList& staticChallenge,
                           const UserChallengeDetailsDto& userChallenge);
    void SendChallengeRedirectionBi(QuestTab questTab, const ChallengeList& staticChallenge,
                                    const UserChallengeDetailsDto* userChallenge);
    /// A milestone's reward has no quest.
    void SendChallengeClaimBi(QuestTab questTab, const ChallengeList* staticChallenge,
                              const gameContent::RewardsList* rewardData);
    void SendHeroChallengeClickBi(const ChallengeList& staticChallengeData, QuestTab questTab);
    void SendHeroChallengePopupBi(const ChallengeList& staticChallengeData, QuestTab questTab);
    void SendLootboxTapBi(rewards::LootBoxType lootBoxType, const ChallengeList& staticChallenge, QuestTab questTab,
                          const gameContent::RewardsList& rewardData);
    void SendChallengeBi(const Text& eventType, const Text& eventValue);
};

}
