/*
 * Lists the valid events and renews them twice a second while the routine runs. Refresh takes a
 * new snapshot of the events, sets the list's count and has the rows drawn again; the list then
 * asks RowAt for each row it needs. RowAt reads the same snapshot, so index and count belong
 * together.
 */
#include "game/launchpad/plain/PlainContestTab.h"

#include "engine/routine/Calls.h"
#include "game/character/CharacterDataHandler.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/launchpad/plain/EventRow.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/UiManager.h"

namespace launchpad {

void PlainContestTab::Fill(LobbyPage& page) {
    page.root.Add<PlainContestTab>([&](PlainContestTab& tab) {
        tab.list = LongList(page.body, {.itemHeight = EventRow::Height}, &EventRow::Fill);
    });
}

void PlainContestTab::OnCreated() {
    // Starts with no rows, as no events have been fetched yet. WhileAlive ties the callback to
    // this tab, which it captures.
    list->Init(0, WhileAlive(this, [this](int index) { return RowAt(index); }));
}

void PlainContestTab::OnEnabled() {
    constexpr double secondsBetweenRefreshes = 0.5;
    // Fills the list on enabling, without relying on the routine for the first rows.
    Refresh();
    StartRoutine(CallEvery(secondsBetweenRefreshes, [this] { Refresh(); }));
}

void PlainContestTab::ShowTab(const std::string& triggerSource) {
    UiManager::SetUiPage(UiPage::EventSelection);
    LaunchpadtabBase::ShowTab(triggerSource);
}

void PlainContestTab::Refresh() {
    events_ = gameContent::StaticDataUseCase::Instance()->GetValidGameEvents();
    list->SetCount(static_cast<int>(events_.size()));
    list->Refresh();
}

Ref<ListItem> PlainContestTab::RowAt(int index) {
    Ref<ListItem> item = list->NewItem(LongListItem);
    // The champ is looked up anew for every row, so a changed selection shows after the next
    // refresh.
    item->Get<EventRow>()->Show(events_[index], *character::CharacterDataHandler::SelectedCharacter != nullptr);
    return item;
}

}
