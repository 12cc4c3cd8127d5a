/*
 * Declares a celebration view whose parts Make fills in; Show and the animation use them without
 * checking.
 */
#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace challenges {

/// Celebrates a finished quest over its card.
class ChallengeCardCompletedView : public Component {
public:
    // Steps a character needs to fade in, plus one more because 255 does not divide evenly by 7.
    static constexpr int RolloverCharacterSpread = 7;
    // FadeSpeed counts steps per second, whereas ANIMATIONDURATION is a length in seconds.
    static constexpr float FadeSpeed = 20, GLITTER_X_POS = 277, ANIMATIONDURATION = 2;

    Ref<Image> leftGlow, rightGlow, leftGlitter, rightGlitter, giftIcon;
    Ref<Label> congratulationsText, fadingText;
    Vec3 singleTierGiftPosition{75, -75, 0};

    /// Over the whole parent; inactive at first.
    static Ref<ChallengeCardCompletedView> Make(SceneObject& parent);

    void Show();
    void Hide() { Owner().SetActive(false); }
    void SetIsSingleTierChallenge(bool isSingleTier);

private:
    void PlayAnimationSequence();
    void SpreadOut(const Ref<Image>& glow, const Ref<Image>& glitter, float side);
    Routine FadeInCharacters();

    Running fading_;
};

}
