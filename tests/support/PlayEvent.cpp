/*
 * Drives a test phone through an event the way a player would: from the lobby to a card in the
 * contests, into the match, and back from its result. The steps mostly tap what the screen shows
 * and wait for a panel or a button before going on, so they have to be called in the order of that
 * way. `ShortenMatches` stands apart: it rewrites the back end's events before the app asks for
 * them.
 */
#include "tests/support/PlayEvent.h"

#include "engine/scene/World.h"
#include "game/backend/games/Events.h"
#include "game/core/utilities/Utility.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/contest/ContestTab.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/tournament/lobby/TournamentLobbyPanel.h"
#include "game/ui/panel/PanelManager.h"

using namespace engine;
using ui::PanelManager;
using ui::PanelType;

/// The first match ends with another word than all others.
static std::string WayOn() {
    // Gives an empty text while neither button shows, which `WaitForResult` takes as "not yet".
    for (const char* text : {"CONTINUE", "DONE"})
        if (ButtonReading(text)) return text;
    return "";
}

void ShortenMatches(TestPhone& phone, const std::function<void(Json&)>& change) {
    phone.Server()([&](backend::Backend& backend) {
        Json document = backend::Backend::ReadContent("backend/Events.json"), events = Json::Array();
        for (Json event : document["events"].Items()) {
            // An event without a game of its own takes the one that all share; writing it into the
            // event keeps the change below from touching the others.
            Json game = event["game"].IsNull() ? document["every"]["game"] : event["game"];
            Json parameters = game["gameSpecificParams"];
            event.Set("game", game.Set("gameSpecificParams", parameters.Set("PointsToWin", 2)));
            // Comes after the two points are set, so a test can still choose another number.
            if (change) change(event);
            events.Add(std::move(event));
        }
        backend.Get<backend::Events>().Replace(document.Set("events", std::move(events)));
    });
}

void LaunchAsRegular(TestPhone& phone, const std::string& number) {
    phone.LaunchSignedIn(number);
    core::Utility::SetFueMatchCompleted();
}

void OpenEvent(TestPhone& phone, const std::string& name) {
    phone.Tap("Contests");
    phone.WaitForButton("Contests");
    Ref<launchpad::ContestTab> page = FindAll<launchpad::ContestTab>().at(0);
    auto cards = page->Owner().GetAllInChildren<launchpad::ContestTabEvent>();
    // Compares the name in the event's data; of several with the same name the first is taken.
    auto card = std::ranges::find_if(cards, [&](const auto& one) { return one->eventData->displayName == name; });
    if (card == cards.end()) throw std::runtime_error("The player has no event " + name);
    ScrollView& list = *page->scrollRect;
    // Brings the card to the middle of the view, as a tap needs it on the screen. A card 900 below
    // the top of the content, in a view 600 high, gives 900 - 300 = 600.
    list.SetOffset(1, list.content->Max().y - list.content->Place().ToLocal((*card)->Place().Position()).y -
                          list.ViewSize().y / 2);
    // Read before the tap, so that nothing is asked of the card afterwards. A match against
    // another player has no page to wait for.
    bool hasPage = !(*card)->eventData->IsPvpMatch();
    phone.Tap((*card)->title->text);
    if (hasPage) phone.WaitForPanel(PanelType::TournamentLobbyPanel);
}

void TapEvent(TestPhone& phone, const std::string& name) {
    OpenEvent(phone, name);
    // Without a page the tap on the card was all there is to do.
    if (PanelManager::TopPanel() != PanelType::TournamentLobbyPanel) return;
    auto page = PanelManager::GetRegisteredPanel<tournament::TournamentLobbyPanel>(PanelType::TournamentLobbyPanel);
    phone.TapAt(MiddleOf(page->tournamentLobbyUiHandler->PlayButton));
}

void WaitForCourt(TestPhone& phone) {
    phone.WaitForPanel(PanelType::GamePlayPanel, 60);
    // The game's panel can be up while the search still covers it, so both are waited for.
    phone.WaitFor("the court",
                  [] { return !PanelManager::GetRegisteredPanel(PanelType::MatchMakingPanel)->IsShowing; });
}

void PlayUntilResult(TestPhone& phone) {
    WaitForCourt(phone);
    // Added only when the court is there, so the search runs without it.
    SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>();
    WaitForResult(phone);
}

void PlayBadly() {
    SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>([](match::AutoPlayer& player) {
        player.chanceToMiss = player.chanceToFault = 1;
    });
}

void WaitForResult(TestPhone& phone) {
    // Needs a match that is already on the court: with any other panel on top this wait would end
    // at once.
    phone.WaitFor("the result", [] { return PanelManager::TopPanel() != PanelType::GamePlayPanel; }, 1200);
    phone.WaitFor("the buttons of the result", [] { return WayOn() != ""; }, 60);
    phone.Run(0.3); // the last XP lands
    // The popup lies over the result and would take the tap that is meant for the button below.
    if (PanelManager::TopPanel() == PanelType::LevelUpPopup) phone.Tap("COLLECT");
    phone.WaitForButton(WayOn());
}

void LeaveResult(TestPhone& phone) {
    // After `PlayUntilResult` these waits are already met, so calling both does no harm.
    WaitForResult(phone);
    phone.Tap(WayOn());
    // An index below 0 counts as still being in the match's scene.
    phone.WaitFor("the main menu", [] { return Scenes::Active().index >= 0; });
    phone.WaitForPanel(PanelType::LaunchpadPanel);
}
