/*
 * Keeps one toast object across scenes and runs a single display routine on it. A new message
 * stops that routine, so an older one still waiting for its turn is dropped.
 */
#include "game/ui/popup/ToastNotification.h"

#include "engine/ui/Label.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/popup/PopUp.h"

namespace ui {

// No value counts as free.
static bool IsCourtFree() { return !(*PopUp::IsCourtInUse)().value_or(false); }

void ToastNotification::OnCreated() {
    // A second toast destroys its own object and leaves the first in charge.
    if (*instance) return Destroy(Ref(&Owner()));
    instance = this;
    PersistentObjectManager::DontDestroyOnLoad(&Owner(), false);
}

void ToastNotification::Show(const std::string& toastString, float duration) {
    if (!*instance) return;
    ToastNotification& toast = **instance;
    toast.queueRoutine_.Stop();
    SetVisible(toast.holder, false);
    toast.StartRoutine(toast.queueRoutine_, toast.Display(toastString, duration));
}

/// What was begun before a match is told after it, as popups are.
Routine ToastNotification::Display(std::string textString, float time) {
    // `textString` is held by value, as this wait can outlast the caller's string.
    if (!IsCourtFree()) co_await Until(&IsCourtFree);
    SetText(text, std::move(textString));
    SetVisible(holder, true);
    co_await Seconds(time);
    SetVisible(holder, false);
}

}
