#pragma once

#include "engine/tween/Tween.h"
#include "engine/ui/Rect.h"
#include "game/ui/panel/Panel.h"

namespace leaderboard {

/// Base of the panels that grow over the leaderboard. Closing one tells nothing to the lobby below, which would go back
/// to its own page.
class LeaderboardPopup : public Panel {
public:
    /// May be absent.
    Ref<Rect> popup;

    void Close();
    void Hide() override;
    bool OnDeviceBack() override;

protected:
    void GrowFrom(float scale);
    virtual void OnHidden() {}

private:
    void Vanish();

    TweenHandle scaling_;
};

}
