#pragma once

#include "engine/ui/list/ListView.h"
#include "game/Namespaces.h"
#include "game/character/ItemList.h"
#include "game/gear/GearSubType.h"
#include "game/ui/badges/INotification.h"

namespace inventory {

/// The player's gear of one category, as cards for one champ. After the pieces come the champ's own look, and a card
/// that leads to the shop. Gear that was shown here is no longer new.
class GearInfoList : public Component {
public:
    using Item = character::Item;

    // What the list has beside its gear cards.
    static constexpr const char* CHARACTER_INFO_DEFAULT_GEAR_CARD = "CharacterInfoDefaultGearCard";
    static constexpr const char* EARN_MORE_GEAR_CARD = "EarnMoreGearCard";

    Ref<ListView> loopGridView;

    void Show(const Item& champ, gear::GearCategory category);
    /// By what the player has set in the filter since.
    void FilterGearInventory();
    void Reset();
    const character::Items& GearList() const { return gearList_; }

    void OnDisabled() override { ForgetNews(); }

    /// The badge of a category's tab.
    static void SendNotification(gear::GearCategory category, bool show);
    static launchpad::NewNotificationId BadgeOf(gear::GearCategory category);

private:
    Ref<ListItem> CardAt(int index);
    void ForgetNews();

    Item champ_;
    gear::GearCategory category_{};
    character::Items gearList_;
};

}
