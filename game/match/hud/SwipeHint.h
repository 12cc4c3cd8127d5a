#pragma once

#include <optional>

#include "engine/animation/Animator.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/match/hud/SwipingFinger.h"

namespace match {

/// A hand that shows where to swipe, at the player's first serves and returns of a match, until the finger does it.
class SwipeHint : public Component {
public:
    /// Its trigger "Play" makes the words jump: the ball is in reach.
    Ref<Animator> nudge;

    static Ref<SwipeHint> Make();

    void OnLateFrame() override;

private:
    struct Advice {
        const char* words;
        /// On the court.
        Vec3 from, to;
    };

    /// None while the player has nothing to do, or has shown that they know what.
    static std::optional<Advice> AdviceNow();
    void Show(const Advice& advice);

    Ref<CanvasGroup> group_;
    Ref<Label> words_;
    SwipingFinger finger_;
    float shownFor_ = 0;
};

}
