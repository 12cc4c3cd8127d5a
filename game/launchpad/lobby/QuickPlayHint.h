#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/ui/panel/UiPage.h"

namespace launchpad {

/// Points a beginner who hesitates at quick play.
class QuickPlayHint : public Component {
public:
    std::vector<Ref<SceneObject>> handIcon;

    /// Counts the player's matches and decides anew.
    void Refresh();
    void OnPageChanged(UiPage current, UiPage previous);

    void OnCreated() override;

private:
    void Check();
    Routine CheckAndShowTappyFingerOnQuickPlay();
    bool ShowTappyFingerOnPlay() const;
    void SetShown(bool shown);
    void SwitchHands(bool on);
    void OnMerchandizePopupShown();
    void OnMerchandizePopupClose();

    int64_t matchesPlayed_ = 0;
    bool tappyFingerVisible_ = false, merchandizePopupVisible_ = false;
    Running checking_;
};

}
