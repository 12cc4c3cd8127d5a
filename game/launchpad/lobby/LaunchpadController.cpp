#include "game/launchpad/lobby/LaunchpadController.h"

#include "game/authentication/UserService.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/fue/FueManager.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/events/EventModeSelectHooks.h"
#include "game/launchpad/lobby/LobbyHooks.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"

namespace launchpad {

using authentication::UserService;

namespace {

bool IsOnStack(PanelType type) { return std::ranges::count(PanelManager::GetStack(), EnumName(type)) > 0; }

void PushUnseen(PanelType type, UiPage page) {
    PanelManager::PushPanels({type});
    UiManager::SetUiPage(page);
}

bool KnowsEventSelection() {
    auto user = UserService::RetrieveUser();
    return (user && user->isNew != true) ||
           fue::FueManager::Instance()->IsFueStepCompleted(Constant::FUE_PLAYGROUND_QUEST_STEP);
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
    if (auto event = *EventModeSelectHooks::LastSelectedBattle) {
        if (!IsOnStack(PanelType::EventModeSelectPanel) && KnowsEventSelection())
            PushUnseen(PanelType::EventModeSelectPanel, UiPage::EventSelection);
        if (event->IsMultiEntryTournament()) PushUnseen(PanelType::TournamentLobbyPanel, UiPage::PreTourney);
    }
    if (std::exchange(*LobbyHooks::OpenStoryPanel, false)) PanelManager::ShowContentPanel(PanelType::StoryPanel, true);
    ReaderWriter::Flush();
    if (*UiManager::CurrentUiPage == UiPage::Playground) AudioManager::Instance()->PlayMenuMusic(1);
}

}
