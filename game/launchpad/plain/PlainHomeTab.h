#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/launchpad/lobby/LobbyPage.h"
#include "game/launchpad/tabs/LaunchpadtabBase.h"

namespace launchpad {

/// The player's champs on their stage. The one that the arrows bring to the middle is the one that plays.
class PlainHomeTab : public LaunchpadtabBase {
public:
    Ref<Label> champName;
    Ref<Button> previous, next;

    static void Fill(LobbyPage& page);

    LaunchpadTabType GetLaunchpadTabType() const override { return LaunchpadTabType::Tab2; }
    UiPage GetUiPage() const override { return UiPage::Playground; }
    void ShowTab(const std::string& triggerSource) override;
    void HideTab() override;

    void OnCreated() override;
    void OnFrame() override;

private:
    void ShowPrevious() { Step(false); }
    void ShowNext() { Step(true); }
    void Step(bool forward);
};

}
