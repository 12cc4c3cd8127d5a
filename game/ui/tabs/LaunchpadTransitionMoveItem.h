#pragma once

#include <optional>

#include "engine/tween/Ease.h"
#include "game/ui/tabs/LaunchpadTransitionItemBase.h"

namespace launchpad {

enum class TransitionDirection { Left, Right, Down, Up };

struct TransitionDirectionData {
    TransitionDirection direction = TransitionDirection::Left;
    float duration = 0.25f;
    Ease easeType = Ease::InOutCirc;
};

/// Slides in from beyond the screen's edge, and out again. It must not stand in a row or column, which would place it.
class LaunchpadTransitionMoveItem : public LaunchpadTransitionItemBase {
public:
    /// Whichever is needed first holds from then on, both ways.
    TransitionDirectionData directionToShowFrom, directionToHideTo;

    void OnCreated() override;
    void Transition(bool show, std::function<void()> onComplete) override;
    void PreShow() override;
    void PreHide() override;
    void SetDirectionData(bool show);

private:
    Vec2 PlaceOutside() const;

    std::optional<TransitionDirectionData> currentDirectionData_;
    Vec2 initialAnchoredPos_{0, 0}, targetAnchoredPos_{0, 0};
};

}
