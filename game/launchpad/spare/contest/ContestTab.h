#pragma once

#include "game/launchpad/spare/contest/ContestEvent.h"
#include "game/ui/lobby/LobbyPage.h"
#include "game/ui/tabs/LaunchpadtabBase.h"

namespace launchpad::platform {

/// Describes one band of a contest page.
struct ContestBandSequence {
    Text eventName, headerText;
    int32_t eventSequence = 0;
    bool showButton = false, isDaily = false, showModeCard = true;
};
RECORD(ContestBandSequence, eventName, headerText, eventSequence, showButton, isDaily, showModeCard)

/// A plainer contest page, which no shipped lobby has: four lists, of which two fold, and no locks.
class ContestTab : public LaunchpadtabBase {
public:
    /// The tournament last looked at is won by qualifying. Showing the page takes that back.
    static inline Global<bool> isAsyncWin;

    /// The arrows of the battles, then of the events.
    std::array<Ref<Rect>, 2> dropDownButtons;
    Ref<ContestEvent> (*battleEventTemplate)(SceneObject& parent) = &ContestEvent::Make;
    Ref<SceneObject> pvpContentRT, pvpBattleContentRT, pvpStrellContentRT, pvpTournamentContentRT;

    static void Fill(LobbyPage& page);

    LaunchpadTabType GetLaunchpadTabType() const override { return LaunchpadTabType::Tab2; }
    UiPage GetUiPage() const override { return UiPage::Quests; }
    void ShowTab(const std::string& triggerSource) override;
    void HandleDropdownToggleClicked(int section);

private:
    void InitList(gameContent::PlacementLocation placement, SceneObject& container);

    bool isInitialised_ = false;
    std::vector<Subscription> clicks_;
};

}
