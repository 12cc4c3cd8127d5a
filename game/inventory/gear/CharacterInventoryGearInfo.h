#pragma once

#include <optional>

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "game/core/device/IDeviceBackListener.h"
#include "game/inventory/champ/cards/Toast.h"
#include "game/inventory/filter/FilterBi.h"
#include "game/inventory/gear/GearInfoList.h"
#include "game/ui/tabs/ITabInfoChanger.h"
#include "game/ui/tabs/TabController.h"

namespace inventory {

/// The gear that the player holds, by category, for one champ: a page of the inventory and the market, and a panel on
/// the champ's screen. Only the panel has a close button.
class CharacterInventoryGearInfo : public Component, public launchpad::ITabInfo, public IDeviceBackListener {
public:
    static inline Global<Event<>> OnGearInventoryClose;

    /// Its tabs are named after the categories.
    Ref<TabController> tabController;
    Ref<GearInfoList> list;
    Ref<CanvasGroup> listLook;
    /// In the list's place while the champ can't wear what it shows.
    Ref<SceneObject> lockedSlotBlocker;
    Ref<Button> filterButton;
    // These may be absent.
    Ref<Button> closeButton;
    Ref<character::Toast> toast;

    /// Fills the rest of a column.
    static Ref<CharacterInventoryGearInfo> Make(SceneObject& column);
    /// With a close button, and with cards that put gear on the champ. The blocker, which may be absent, lies under the
    /// tooltips of locked categories.
    static Ref<CharacterInventoryGearInfo> MakePanel(SceneObject& column, const Ref<SceneObject>& blocker);

    /// Without a champ it is about the selected one.
    void Initialize(const character::Item& champ, gear::GearCategory category);
    void Reset() override;
    void CloseGearInventory();
    void GoToShop();
    /// That of a locked tab.
    void HideToolTip();
    bool OnDeviceBack() override;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void RegisterEvents();
    void UnregisterEvents();
    void OnTabSelected(int index, Text name, bool available);
    void OnGearUpgradeConfirm(const character::Item& gear);
    void OnGearScrapConfirm();
    void ShowBlocker(bool show);
    void LoadFilterView();
    void OnFilterViewClosed(const std::optional<FilterBiData>& filterBiData);
    void ShowCategoryBadges();

    character::Item currentCharacterModelData_;
    gear::GearCategory currentTab_ = gear::GearCategory::RACKET;
    Ref<character::Toast> toastInstance_;
};

}
