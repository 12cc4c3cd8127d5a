#pragma once

#include "game/launchpad/header/LaunchpadHeaderBase.h"

namespace launchpad {

class LaunchpadPanel;

/// The game's header. It keeps still while pages move, and its counters can be tapped once the first match is played.
class LaunchpadHeader : public LaunchpadHeaderBase {
public:
    Ref<LaunchpadPanel> LaunchpadPanelInstance;

    /// At the top of something that fills the safe area.
    static Ref<LaunchpadHeader> Make(SceneObject& parent);

    void OnProfileClick() override;
    void OnSettingsClick() override;

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    void ShowQELQWallet() override;

private:
    bool IsPageMoving() const;
    void SetCountersFree(bool isFree);
    Routine FreeCountersAfterPopup();

    Subscription moveBegins_, moveEnds_;
};

}
