#pragma once

#include "game/bi/BiEvent.h"

namespace launchpad {

/// The player goes to another page of the lobby.
class LaunchpadFooterBi : public BiEvent {
public:
    LaunchpadFooterBi() : BiEvent("bottom_menu") {}

    /// The inventory is reported as the champ's view.
    void SendEventOnTabChange(const Text& fromTab, const Text& toTab);
};

}
