#pragma once

#include "game/spinner/popups/RewardInfo.h"

namespace spinner {

/// Lists what can be won on the wheel, and how likely it is.
class RewardsInfoPopup : public Component {
public:
    static constexpr float BG_DEFAULT_HEIGHT = 200, REWARD_TEMPLATE_HEIGHT = 98, BG_MAX_HEIGHT = 900;
    /// With the slots as a text for analytics, and whether it is shown now.
    static inline Global<Event<const std::string&, bool>> onInfoShow;

    Ref<SceneObject> _content;
    Ref<RewardInfo> _template;
    Ref<Rect> bg;

    /// Hidden at first, below the screen's `ModelLocator`.
    static Ref<RewardsInfoPopup> Make(SceneObject& parent);
    void Show();
    void Hide();

private:
    void UpdateBgSizeAccordingToRewards(size_t slots);
};

}
