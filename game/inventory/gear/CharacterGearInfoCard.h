#pragma once

#include "game/inventory/gear/GearInfoCard.h"

namespace inventory {

/// A piece in the list of gear on a champ's screen. A tap puts it on the champ; the card of his own look takes off what
/// he wears there.
class CharacterGearInfoCard : public GearInfoCard {
public:
    static inline Global<Event<>> EquipButtonClicked, ManageButtonClicked;

    // Absent on the card of the champ's own look.
    Ref<Button> manageButton, unEquipButton;

    using GearInfoCard::Initialize;
    void Initialize(const Item& record) override;
    void RegisterEvents() override;
    void UnregisterEvents() override;
    void OnCardButtonClicked() override;
    void UpdateEquippedStateUI() override;

private:
    void Equip();
    void HandleUnEquipButtonClicked();
    void HandleManageClicked();
    void OnEquipped();
    void OnGearDataUpdated();
    void SetButtonInteractability(bool enabled);
    gear::GearSubType SubType() const;
};

}
