#pragma once

#include "game/Namespaces.h"
#include "game/common/lifetime/ComponentSingleton.h"

namespace challenges {

class QuestToastController;

/// Shows toasts of the quests that have moved, as soon as the screen allows it. It outlasts a log-out.
class ToastManager : public PersistentComponentSingleton<ToastManager> {
public:
    /// The screen allows toasts. Screens set it when they come and go.
    bool uiTrigger = false;
    /// The server has pushed progress.
    bool lsTrigger = false;
    bool isShowing = false;

    /// Joins the pushes, and the screens that don't know of toasts. After `UserChallengeUseCase::Register`.
    static void Register();

    void ShowToast();
    /// Ends all toasts. They come again when a screen has allowed them and new progress is pushed.
    void HideToast();

    void OnFrame() override;

private:
    void Recorded() override { PersistentObjectManager::DontDestroyOnLoad(&Owner(), true); }

    /// Made for the first toast.
    Ref<QuestToastController> questToastController_;
};

}
