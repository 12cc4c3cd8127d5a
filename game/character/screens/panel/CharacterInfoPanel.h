#pragma once

#include "engine/ui/Label.h"
#include "game/launchpad/lobby/ICharacterInfoPanel.h"
#include "game/ui/panel/Panel.h"
#include "game/ui/tabs/TabController.h"

namespace character {

class CharacterSpawner;

/// The screen of a champ, over the lobby's stage. It may be opened from anywhere, and tells its opener when it closes.
class CharacterInfoPanel : public Panel, public launchpad::ICharacterInfoPanel {
public:
    /// The page that its opener wants back, and whether the player went back.
    static inline Global<Event<UiPage, bool>> OnHide;

    Ref<Label> headerText;
    Ref<TabController> tabController;
    Ref<CharacterSpawner> spawner;
    std::string TriggerSource = "nft_view";

    void SetInfoPanelData(launchpad::CharacterInfoInit init) override;
    void Show() override;
    void Hide() override;
    void OnBack() override { isBackPressed_ = true; }

private:
    UiPage pageToOpenOnHide_ = UiPage::None;
    bool isBackPressed_ = false;
    Subscription onHideCallback_;
};

}
