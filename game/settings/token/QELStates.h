/*
 * Entering a tab records globally what led there; leaving and clearing do nothing unless a tab
 * overrides them.
 */
#pragma once

#include "game/ui/panel/UiManager.h"

namespace settings {

/// Base of the token wallet's tabs.
class QELStates : public Component {
public:
    static constexpr const char* ViewName = "wallet_view";

    virtual void EnterState(const Text& triggerSource) { UiManager::TriggerSource = triggerSource; }
    virtual void ExitState() {}
    virtual void ClearData() {}
};

}
