/*
 * Declares the lobby tab that lists events; it holds its own snapshot of them, from which the
 * list's rows are filled.
 */
#pragma once

#include "engine/ui/list/ListView.h"
#include "game/gameContent/EventList.h"
#include "game/launchpad/lobby/LobbyPage.h"
#include "game/launchpad/tabs/LaunchpadtabBase.h"

namespace launchpad {

/// All events that the player has, one below the other.
class PlainContestTab : public LaunchpadtabBase {
public:
    Ref<ListView> list;

    static void Fill(LobbyPage& page);

    LaunchpadTabType GetLaunchpadTabType() const override { return LaunchpadTabType::Tab1; }
    UiPage GetUiPage() const override { return UiPage::EventSelection; }
    void ShowTab(const std::string& triggerSource) override;

    void OnCreated() override;
    void OnEnabled() override;

private:
    void Refresh();
    Ref<ListItem> RowAt(int index);

    // Replaced as a whole by Refresh, which must then update the list's count, because RowAt uses
    // the index unchecked.
    gameContent::EventList events_;
};

}
