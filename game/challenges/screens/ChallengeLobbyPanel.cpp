#include "game/challenges/screens/ChallengeLobbyPanel.h"

#include "engine/tween/Tween.h"
#include "game/challenges/UserChallengeUseCase.h"
#include "game/challenges/screens/QuestUiHandler.h"
#include "game/challenges/toast/ToastManager.h"
#include "game/launchpad/home/HomeHooks.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace challenges {

namespace {

constexpr const char* Tag = "ChallengeLobbyPanel";

}

void ChallengeLobbyPanel::OnEnabled() {
    CustomLogger::Log(Tag, "ChallengeLobbyPanel activated");
    LoadingScreen::HideGenericLoading();
}

/// A slide out that is still under way would switch it off again.
void ChallengeLobbyPanel::Activate() {
    Tween::Complete(Owner().Child(0));
    Owner().SetActive(true);
}

void ChallengeLobbyPanel::Initialize() {
    ToastManager::Instance()->HideToast();
    Activate();
    uiHandler->Initialize();
}

void ChallengeLobbyPanel::RefreshUI() {
    if (IsShowing) uiHandler->Initialize();
}

void ChallengeLobbyPanel::Show() {
    ToastManager::Instance()->uiTrigger = false;
    CustomLogger::Log("ChallengeLobbyPanel shown");
    Activate();
    Panel::Show();
    if (std::exchange(UserChallengeUseCase::Instance()->RequiresChallengeRefresh, false))
        Refresh();
    else
        OnReady(*this);
    UiManager::SetUiPage(UiPage::Quests);
}

/// Behind the loader, since the answer replaces all cards.
void ChallengeLobbyPanel::Refresh() {
    LoadingScreen::ShowGenericLoading("Loading...");
    UserChallengeUseCase::Instance()->GetUserChallengeData([panel = Ref(this)](int64_t status) {
        if (status == 200)
            CustomLogger::Log(Tag, "GetUserChallengeData success");
        else
            CustomLogger::LogError(Tag, Fill("GetUserChallengeData failed with status code: {0}", status));
        LoadingScreen::HideGenericLoading();
        if (panel) panel->OnReady(*panel);
    });
}

void ChallengeLobbyPanel::Hide() {
    Panel::Hide();
    uiHandler->Reset();
    ToastManager::Instance()->uiTrigger = true;
    (*launchpad::HomeHooks::OnChallengeLobbyPanelClosed)();
}

void ChallengeLobbyPanel::OnReturn(PanelType panelType) {
    Panel::OnReturn(panelType);
    uiHandler->Initialize();
}

}
