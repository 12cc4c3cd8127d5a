#include "tests/support/PlayEvent.h"

#include "engine/scene/World.h"
#include "engine/ui/list/ListView.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/plain/PlainContestTab.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/ui/panel/PanelManager.h"

using namespace engine;
using ui::PanelManager;
using ui::PanelType;

void TapEvent(TestPhone& phone, const std::string& name) {
    phone.Tap("Contests");
    phone.WaitForButton("Contests");
    gameContent::EventList events = gameContent::StaticDataUseCase::Instance()->GetValidGameEvents();
    auto found = std::ranges::find_if(events, [&](const auto& event) { return event->displayName == name; });
    if (found == events.end()) throw std::runtime_error("The player has no event " + name);
    FindAll<launchpad::PlainContestTab>().at(0)->list->MoveTo(static_cast<int>(found - events.begin()));
    phone.Tap(name);
}

void WaitForCourt(TestPhone& phone) {
    phone.WaitForPanel(PanelType::GamePlayPanel, 60);
    phone.WaitFor("the court",
                  [] { return !PanelManager::GetRegisteredPanel(PanelType::MatchMakingPanel)->IsShowing; });
}

void PlayUntilResult(TestPhone& phone) {
    WaitForCourt(phone);
    SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>();
    phone.WaitFor("the result", [] { return PanelManager::TopPanel() != PanelType::GamePlayPanel; }, 1200);
    phone.WaitForText("Continue");
}

void LeaveResult(TestPhone& phone) {
    phone.Tap("Continue");
    phone.WaitFor("the main menu", [] { return Scenes::Active().index >= 0; });
    phone.WaitForPanel(PanelType::LaunchpadPanel);
}
