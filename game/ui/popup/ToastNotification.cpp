#include "game/ui/popup/ToastNotification.h"

#include "engine/ui/Label.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/ui/OptionalParts.h"

namespace ui {

void ToastNotification::OnCreated() {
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

Routine ToastNotification::Display(std::string textString, float time) {
    SetText(text, std::move(textString));
    SetVisible(holder, true);
    co_await Seconds(time);
    SetVisible(holder, false);
}

}
