#pragma once

#include "game/fue/steps/LobbyStep.h"
#include "game/inventory/gear/CharacterGearInfoCard.h"
#include "game/inventory/gear/GearInfoList.h"

namespace fue {

/// Base of the steps about the first card in the champ's list of gear.
class GearCardStep : public LobbyStep {
public:
    Ref<inventory::GearInfoList> racketGearInfo;

protected:
    explicit GearCardStep(const char* name, bool endsByItself = false)
        : LobbyStep(name, {.page = UiPage::CharacterInfo,
                           .subView = "gear_inventory_screen",
                           .endsByItself = endsByItself,
                           .blocksBackKey = true}) {}

    /// Of a piece of gear; none while the list is closed.
    Ref<inventory::CharacterGearInfoCard> Card() const;
};

}
