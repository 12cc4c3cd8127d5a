#include "game/launchpad/lobby/LaunchpadController.h"

#include "game/authentication/UserService.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/results/NewPlayer.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/events/EventModeSelectHooks.h"
#include "game/ui/lobby/LobbyHooks.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"

namespace launchpad {

using authentication::UserService;

namespace {

bool IsOnStack(PanelType type) { return std::ranges::count(PanelManager::GetStack(), EnumName(type)) > 0; }

/// One that made room for a screen above it still says that it shows.
bool IsShowing(PanelType type) {
    Ref<Panel> panel = PanelManager::GetRegisteredPanel(type);
    return panel && panel->IsShowing && panel->Owner().ActiveSelf();
}

void Push(PanelType type, UiPage page) {
    if (IsOnStack(type) || !PanelManager::CheckAvailability(type)) return;
    PanelManager::PushPanels({type});
    UiManager::SetUiPage(page);
}

/// The player stands again where he has chosen his match. What a result has opened is on the stack too, or the back
/// key would leave the lobby below it.
void ReopenEventScreens() {
    using enum PanelType;
    auto event = *EventModeSelectHooks::LastSelectedBattle;
    if ((event && !IsNewPlayerWantedAtHome()) || IsShowing(EventModeSelectPanel))
        Push(EventModeSelectPanel, UiPage::EventSelection);
    if ((event && event->IsMultiEntryTournament()) || IsShowing(TournamentLobbyPanel))
        Push(TournamentLobbyPanel, UiPage::PreTourney);

    PanelType top = PanelManager::TopPanel();
    if (top != EventModeSelectPanel && top != TournamentLobbyPanel) return;
    PanelManager::HidePanel(LaunchpadPanel);
    // The list is filled anew: the match has changed balances and levels.
    if (top == EventModeSelectPanel || !IsShowing(top)) PanelManager::ShowTopPanel(true, LaunchpadPanel);
}

}

void LaunchpadController::ShowModule(const ModuleArgs&) {
    battle::BattleFlowCoordinator::Instance()->Load(nullptr);
    PanelManager::ClearStack();
    PanelManager::ShowContentPanel(PanelType::LaunchpadPanel, false);
    StartRoutine(PushPanel());
    ReaderWriter::Flush();
    AudioManager::Instance()->PlayMenuMusic(1);
}

void LaunchpadController::Load(std::function<void(bool)> OnComplete) {
    auto user = UserService::RetrieveUser();
    if (user && user->IsUserNameSet()) PanelManager::LoadPanels(std::move(OnComplete), {}, {PanelType::LaunchpadPanel});
}

Routine LaunchpadController::PushPanel() {
    co_await Until([] { return IsOnStack(PanelType::LaunchpadPanel); });
    ReopenEventScreens();
    if (std::exchange(*LobbyHooks::OpenStoryPanel, false)) PanelManager::ShowContentPanel(PanelType::StoryPanel, true);
    ReaderWriter::Flush();
    if (*UiManager::CurrentUiPage == UiPage::Playground) AudioManager::Instance()->PlayMenuMusic(1);
}

}
