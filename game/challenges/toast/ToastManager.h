#pragma once

#include "game/Namespaces.h"
#include "game/common/lifetime/ComponentSingleton.h"

namespace challenges {

/// Shows toasts of the quests that have moved, as soon as the screen allows it.
class ToastManager : public PersistentComponentSingleton<ToastManager> {
public:
    /// The screen allows toasts. Screens set it when they come and go.
    bool uiTrigger = false;
    /// The server has pushed progress.
    bool lsTrigger = false;
    bool isShowing = false;

    /// Ends all toasts. They come again when a screen has allowed them and new progress is pushed.
    void HideToast() { lsTrigger = isShowing = uiTrigger = false; }
};

}
