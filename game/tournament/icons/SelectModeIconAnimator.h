#pragma once

#include "engine/ui/Image.h"
#include "game/tournament/icons/ISelectModeIconAnimator.h"

namespace launchpad {

/// The movements of which the modes' icons are made. Each takes half a second and ends exactly at rest; only its
/// first step has the chosen ease.
class SelectModeIconAnimator : public Component, public ISelectModeIconAnimator {
public:
    Ease EaseType() const override { return easeType_; }
    void SetEaseType(Ease ease) override { easeType_ = ease; }
    Ref<engine::SceneObject> SceneObject() const override { return &Owner(); }

protected:
    /// A picture as it stands at rest.
    struct Pose {
        Ref<Image> image;
        Vec3 angles{0, 0, 0}, place{0, 0, 0}, scale{1, 1, 1};

        static Pose Of(Ref<Image> image);
    };

    void CrossSwords(const Pose& first, const Pose& second) const;
    void QuiverArrow(const Pose& arrow) const;
    void SwellPlayers(const Pose& players) const;
    void HitBall(const Pose& racket, const Pose& ball) const;

private:
    /// From the rest angle.
    struct Turn {
        float degrees;
        double seconds;
    };
    static void Swing(const Pose& pose, std::initializer_list<Turn> turns, std::optional<Ease> firstEase);

    Ease easeType_ = Ease::OutBack;
};

}
