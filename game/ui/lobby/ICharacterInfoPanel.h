#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/ui/panel/UiPage.h"

namespace launchpad {

struct CharacterInfoInit {
    /// With the page to open, and whether the player went back.
    std::function<void(UiPage, bool)> OnHide;
    UiPage PageToOpen = UiPage::None;
    std::string CharacterName;
    /// What an event demands.
    std::vector<std::string> NftTrait;
    std::string NftCategory;
    std::string TriggerSource;
    /// The first tab, "Info", when it is empty.
    std::string TabToInitialize;
};

/// The champ's screen, as the lobby sees it.
class ICharacterInfoPanel {
public:
    virtual ~ICharacterInfoPanel() = default;
    virtual void SetInfoPanelData(CharacterInfoInit init) = 0;
};

}
