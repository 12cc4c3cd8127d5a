/*
 * Shows the quest screen and keeps its content current. Show either reports ready at once or, when
 * a refresh is due, fetches the player's progress behind a loader and reports ready after the
 * answer. The loader also marks that an answer is awaited: Hide clears it, and an answer that
 * finds none is only logged. While the panel is on top, OnFrame compares the season's day with the
 * one last shown and refreshes or leaves when it changes.
 */
#include "game/challenges/screens/ChallengeLobbyPanel.h"

#include "engine/tween/Tween.h"
#include "game/authentication/AccessAndRefreshTokenTask.h"
#include "game/challenges/UserChallengeUseCase.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/screens/QuestUiHandler.h"
#include "game/challenges/toast/ToastManager.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/ui/badges/NewNotification.h"
#include "game/ui/lobby/HomeHooks.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace challenges {

namespace {

constexpr const char* Tag = "ChallengeLobbyPanel";

// Negative when the season has no day to show, which OnFrame takes as the sign to leave.
int Today() { return ChallengeFlowCoordinator::Instance()->GetCurrentChallengeDay(); }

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
    Activate();
    uiHandler->Initialize();
}

void ChallengeLobbyPanel::RefreshUI() {
    if (!IsShowing) return;
    uiHandler->Initialize();
    for (const auto& badge : Owner().GetAllInChildren<launchpad::NewNotification>()) badge->UpdateNotificationStatus();
}

void ChallengeLobbyPanel::Show() {
    ToastManager::Instance()->HideToast();
    CustomLogger::Log("ChallengeLobbyPanel shown");
    Activate();
    Panel::Show();
    shownDay_ = Today();
    // Reads and clears the flag in one step, so a single showing uses up the request.
    if (std::exchange(UserChallengeUseCase::Instance()->RequiresChallengeRefresh, false))
        Refresh();
    else
        OnReady(*this);
    UiManager::SetUiPage(UiPage::Quests);
}

/// Behind the loader, since the answer replaces all cards. After a night aside the access token has run out.
void ChallengeLobbyPanel::Refresh() {
    loader_.emplace("Loading...");
    // The progress is requested only once the token task calls back. WhileAlive ties the answer to
    // the panel, which may be gone by then.
    auto fetch = [panel = Ref(this)](bool) {
        UserChallengeUseCase::Instance()->GetUserChallengeData(WhileAlive(panel, &ChallengeLobbyPanel::OnFetched));
    };
    RoutineRunner::IStartRoutine(std::make_shared<authentication::AccessAndRefreshTokenTask>()->Execute(fetch));
}

void ChallengeLobbyPanel::OnFetched(int64_t status) {
    if (status == 200)
        CustomLogger::Log(Tag, "GetUserChallengeData success");
    else
        CustomLogger::LogError(Tag, Fill("GetUserChallengeData failed with status code: {0}", status));
    if (!loader_) return; // the player has left
    // Failures get here too, so the loader doesn't stay up over the screen.
    loader_.reset();
    OnReady(*this);
}

/// A new day brings other quests, and after the season's last one there is nothing left to show.
void ChallengeLobbyPanel::OnFrame() {
    // The exchange must stay last: a hidden or covered panel returns before it and keeps its old
    // day, so the change is still noticed later. Going from day 3 to 4 stores 4 and compares 3
    // with 4, which acts once; on the next frame 4 equals 4.
    if (!IsShowing || PanelManager::TopPanel() != type || std::exchange(shownDay_, Today()) == Today()) return;
    if (shownDay_ < 0)
        PanelManager::PrevPanel();
    else
        Refresh();
}

void ChallengeLobbyPanel::Hide() {
    Panel::Hide();
    // Dropped before the closing event is raised, so listeners find no loader left.
    loader_.reset();
    uiHandler->Reset();
    ToastManager::Instance()->uiTrigger = true;
    (*launchpad::HomeHooks::OnChallengeLobbyPanelClosed)();
}

void ChallengeLobbyPanel::OnReturn(PanelType panelType) {
    Panel::OnReturn(panelType);
    uiHandler->Initialize();
}

}
