#pragma once

#include "game/Namespaces.h"
#include "game/common/lifetime/ModuleBase.h"

namespace launchpad {

/// Opens the lobby, and puts back what lay over it before a match.
class LaunchpadController : public ModuleBase<LaunchpadController> {
public:
    void ShowModule(const ModuleArgs& = {}) override;
    /// No answer comes without a user who has a name.
    void Load(std::function<void(bool)> OnComplete) override;

private:
    Routine PushPanel();
};

}
