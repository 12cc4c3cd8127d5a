/*
 * Builds a page of four event lists and starts a battle when a card is tapped. Fill makes the
 * headers and empty columns; the first ShowTab fills them through InitList, and later ones keep
 * the same cards. The subscriptions for cards and arrows are gathered in clicks_.
 */
#include "game/launchpad/spare/contest/ContestTab.h"

#include "game/battle/bi/PlaygroundBi.h"
#include "game/battle/flow/StartLobbyBattle.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/ui/build/Build.h"

namespace launchpad::platform {

using gameContent::PlacementLocation;

void ContestTab::Fill(LobbyPage& page) {
    page.root.Add<ContestTab>([&](ContestTab& tab) {
        SceneObject& list = List(page.body);
        // The section number is the arrow's place in dropDownButtons and tells
        // HandleDropdownToggleClicked which list to fold. A list without one gets no arrow.
        auto addList = [&](const char* title, std::optional<int> section = {}) {
            SceneObject& header = Row(list);
            Grow(Write(header, title, Large));
            if (section) {
                Ref<Button> arrow = IconButton(header, "arrow_down");
                tab.dropDownButtons[*section] = arrow->Owner().Child(0)->Get<Rect>();
                tab.clicks_.push_back(
                    arrow->onClick.Add([&tab, section] { tab.HandleDropdownToggleClicked(*section); }));
            }
            return &Column(list);
        };
        tab.pvpContentRT = addList("Events", 1);
        tab.pvpBattleContentRT = addList("Battles", 0);
        tab.pvpStrellContentRT = addList("Specials");
        tab.pvpTournamentContentRT = addList("Tournaments");
    });
}

void ContestTab::ShowTab(const std::string& triggerSource) {
    LaunchpadtabBase::ShowTab(triggerSource);
    PlaygroundOrContestOpenEvent("contest", nullptr, "", "", "").Send();
    if (!std::exchange(isInitialised_, true)) {
        InitList(PlacementLocation::ContestPvp, *pvpContentRT);
        InitList(PlacementLocation::ContestPvpBattle, *pvpBattleContentRT);
        InitList(PlacementLocation::ContestStrellMode, *pvpStrellContentRT);
        InitList(PlacementLocation::Tournament, *pvpTournamentContentRT);
    }
    isAsyncWin = false;
}

void ContestTab::InitList(PlacementLocation placement, SceneObject& container) {
    int index = 0;
    for (const auto& event : gameContent::StaticDataUseCase::Instance()->GetGameEventsFor(placement)) {
        Ref<ContestEvent> card = battleEventTemplate(container);
        card->Initialize(index++, *event);
        // The lambda holds its own shared pointer to the event, so it doesn't depend on the list
        // this loop runs over. The card's index isn't needed.
        clicks_.push_back(card->OnClicked.Add([event](int) {
            battle::StartLobbyBattle(event, battle::ContestTrigger(*event), battle::GameChoice::AsItIs);
        }));
    }
}

void ContestTab::HandleDropdownToggleClicked(int section) {
    Transform& arrow = dropDownButtons.at(section)->Place();
    // Each tap adds half a turn, so the arrow goes from 0 to 180 and then to 360, which looks like
    // 0 again.
    arrow.SetLocalEuler(arrow.LocalEuler() + Vec3(0, 0, 180));
    // Any section but 0 means the events; at() above has already thrown for numbers other than 0
    // and 1.
    SceneObject& content = section == 0 ? *pvpBattleContentRT : *pvpContentRT;
    content.SetActive(!content.ActiveSelf());
}

}
