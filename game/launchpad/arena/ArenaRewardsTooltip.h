#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/data/RewardsList.h"

namespace launchpad {

class ArenaUIHandler;

/// For how long a multiplier holds: "30m", "01h:30m", and whole hours as "01h".
struct BoostDuration {
    explicit BoostDuration(int seconds);

    std::string text;
    bool isWholeHours = false;
};

/// The first two rewards of an arena level. It goes after a while, or at the next touch.
class ArenaRewardsTooltip : public Component {
public:
    struct TooltipWidget {
        Ref<Image> icon;
        /// The amount or a multiplier's duration, and its factor.
        Ref<Label> text, secondaryText;
    };

    float disapperTime = 3;
    Ref<Animator> animator;
    Ref<ArenaUIHandler> arenaUIHandler;
    /// The box, the row in it, and the pointer below it.
    Ref<Rect> rewardLayout, layout, downArrow;
    std::vector<TooltipWidget> toolTipWidgets;

    /// A reward of a kind without a picture is left out.
    void Populate(const std::vector<gameContent::RewardsList>& rewards);
    void Show();
    void SetVisible(bool show);

    void OnEnabled() override;
    void OnFrame() override;

private:
    /// As the template has them.
    struct Measures {
        Vec2 icon, boxPlace, arrowPlace;
        float boxWidth;
    };

    /// Answers by what share its text needs more room.
    float FillWidget(const TooltipWidget& widget, const gameContent::RewardsList* reward);

    std::optional<Measures> original_;
    std::optional<float> originalRewardTextSize_;
    double leftTimetoDisappear_ = 0;
};

}
