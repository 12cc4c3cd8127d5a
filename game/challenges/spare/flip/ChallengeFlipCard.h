#pragma once

#include "game/challenges/data/ChallengeProgressCardView.h"
#include "game/challenges/screens/rewards/ChallengeRewardView.h"
#include "game/ui/effects/SizeSlider.h"

namespace challenges {

/// A card that flips up with one of two faces: the season's or a quest's.
class ChallengeFlipCard : public Component {
public:
    /// Once it stands; with whether it shows a quest.
    using OnComplete = std::function<void(bool isChallengeProgress)>;
    struct Face {
        Ref<SceneObject> object, rewardHolder;
        Ref<Label> titleLabel, valueLabel;
        Ref<SizeSlider> bar;
    };

    Ref<ChallengeRewardView> rewardViewTemplate;
    Ref<SceneObject> cardContainer;
    Face seasonFace, challengeFace;
    // Both may be absent.
    Ref<SceneObject> timerContainer;
    Ref<Label> seasonCountLabel;

    static Ref<ChallengeFlipCard> Make(SceneObject& parent);

    void InitializeSeasonCard(OnComplete onCompleteCallback);
    void InitializeChallengeCard(const ChallengeProgressCardView& cardView, OnComplete onCompleteCallback);
    void hideFlipCard() { cardContainer->SetActive(false); }

private:
    void Turn(const Face& face, float progress, int target);
    Routine startAnimating(bool isChallengeProgress, OnComplete onCompleteCallback);
};

}
