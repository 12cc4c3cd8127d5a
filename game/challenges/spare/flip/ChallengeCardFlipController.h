#pragma once

#include "game/challenges/spare/flip/DailyChallengeFlipCard.h"
#include "game/challenges/spare/flip/SeasonProgressFlipCard.h"

namespace challenges {

/// Lets the season's card and those of some quests fade into each other, round and round.
class ChallengeCardFlipController : public Component {
public:
    static constexpr float HIDE_DELAY_DURATION = 3;

    Ref<SeasonProgressFlipCard> seasonProgressCard;
    std::vector<Ref<DailyChallengeFlipCard>> dailyChallengeCards;
    Ref<ChallengeRewardView> rewardViewTemplate;
    /// The cycle. Unless the template says otherwise: the season's card, then the others.
    std::vector<Ref<ChallengeFlipCardBase>> challengeCards;
    size_t currentFlipIndex = 0, previousFlipIndex = 0;
    bool IsFlipping = false;

    static Ref<ChallengeCardFlipController> Make(SceneObject& parent, int dailyCards);

    /// A card for which there is no quest stays blank.
    void Initialize(const std::vector<UserChallengeDetailsDto>& challengesToFlip);
    void StartFlipThroughCards();
    void StopFlip();
    /// Lets the fades go on.
    void ResetFlip();
    void OnFlipIndexChanged();
    void PrepareRewardsViewForSeasonCard();

    void OnCreated() override;

private:
    void HideCurrent();
    void ShowNext();
};

}
