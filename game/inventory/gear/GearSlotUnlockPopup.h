/*
 * Declares the popup that offers a locked gear slot for a price. A caller passes the champ and the
 * slot's data to `Initialize`, which also shows it, so no separate `Show` is needed. The static
 * events reach listeners that don't know the instance, while `OnPopupClosed` belongs to one popup.
 */
#pragma once

#include <memory>

#include "engine/ui/Button.h"
#include "game/character/ItemList.h"
#include "game/character/attributes/CharacterInfoPlayStyleAttributeView.h"
#include "game/common/lifetime/Once.h"
#include "game/gear/LockedGearSlotData.h"
#include "game/ui/popup/PopupBase.h"

namespace api {
struct NetworkResponse;
}

namespace inventory {

/// Asks the player whether he pays for a gear slot of his champ.
class GearSlotUnlockPopup : public PopupBase {
public:
    using GearSubType = gear::GearSubType;

    // The key under which `Register` files the factory; the popup can be made by this name only
    // after that call.
    static constexpr const char* Template = "popups/gear_slot_unlock";

    static inline Global<Event<>> OnPopupOpened;
    /// The champ in the store has the slot.
    static inline Global<Event<>> OnGearSlotUnlocked;

    /// It has closed, or is gone.
    Once OnPopupClosed;
    Ref<Button> closeButton, unlockButton;
    Ref<character::CharacterInfoPlayStyleAttributeView> playStyleAttributeView;
    Ref<Image> gearDefaultIconImage;
    Ref<Label> unlockButtonText;

    static void Register();

    void Initialize(const character::Item& champ, std::shared_ptr<const gear::LockedGearSlotData> lockedGearSlotData);
    void Show(float delay) override;
    void Hide(float delay) override;
    void OnHideCompleted() override;

private:
    void OnUnlockButtonClicked();
    // Static, so that an answer still counts when the popup has been destroyed in the meantime.
    static void OnAnswer(const character::Item& champ, GearSubType slot, const api::NetworkResponse& answer);

    character::Item characterData_;
    std::shared_ptr<const gear::LockedGearSlotData> lockedGearSlotData_;
    // Both go from false to true once and stay so: one request and one hiding for each popup.
    bool isWaiting_ = false, isHiding_ = false;
};

}
