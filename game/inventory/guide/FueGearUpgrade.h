#pragma once

#include "game/fue/steps/LobbyStep.h"
#include "game/inventory/gear/popups/GearDetailsPopup.h"

namespace fue {

/// Points at the button that upgrades the piece on display, if the player can pay for it.
class FueGearUpgrade : public LobbyStep {
public:
    static constexpr const char* StepName = "fue_gear_upgrade";

    Ref<inventory::GearDetailsPopup> popup;

    FueGearUpgrade()
        : LobbyStep(StepName,
                    {.view = UiPage::CharacterInfo, .subView = "gear_inventory_screen", .blocksBackKey = true}) {}

protected:
    bool IsWanted() override;
    Ref<Rect> Target() override { return popup->upgradeButton->Get<Rect>(); }
};

}
