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

/// The first match ends with another word than all others.
static std::string WayOn() {
    for (const char* text : {"CONTINUE", "DONE"})
        if (ButtonReading(text)) return text;
    return "";
}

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
    WaitForResult(phone);
}

void WaitForResult(TestPhone& phone) {
    phone.WaitFor("the buttons of the result", [] { return WayOn() != ""; }, 60);
    phone.WaitForButton(WayOn());
}

void LeaveResult(TestPhone& phone) {
    WaitForResult(phone);
    phone.Tap(WayOn());
    phone.WaitFor("the main menu", [] { return Scenes::Active().index >= 0; });
    phone.WaitForPanel(PanelType::LaunchpadPanel);
}
