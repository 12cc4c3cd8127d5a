/*
 * Shows the player's champs, passes and gear as sub-tabs of one lobby page, and takes
 * notifications for that page's badge. The tab controller it derives from supplies the common
 * behaviour, which the overrides extend with the inventory's own events and analytics. The
 * references to contents, toast and spawner are public because they are set from outside, before
 * the page is used.
 */
#pragma once

#include "game/inventory/champ/cards/Toast.h"
#include "game/ui/badges/INotification.h"
#include "game/ui/tabs/LaunchpadTabControllerBase.h"

namespace character {
class CharacterSpawner;
}

namespace inventory {

// Declared without their headers, as only references to them are held here; the source file
// includes the full types.
class CharacterInventoryGearInfo;
class CharacterInventoryChampsInfo;
class CharacterInventoryPassesInfo;

/// The lobby's page of what the player owns. A champ's card leads to his screen, and that back to the cards.
class CharacterInventoryTab : public launchpad::LaunchpadTabControllerBase, public launchpad::INotification {
public:
    Ref<CharacterInventoryChampsInfo> champsInfo;
    Ref<CharacterInventoryPassesInfo> passesInfo;
    // Must be set before the gear tab opens, since its initializer calls it without a check for
    // null.
    Ref<CharacterInventoryGearInfo> gearInfo;
    Ref<character::Toast> toast;
    Ref<SceneObject> comingSoonParent;
    // Takes the name of the champ whose screen opens, and updates its list when that screen
    // closes.
    Ref<character::CharacterSpawner> characterSpawner;

    launchpad::LaunchpadTabType GetLaunchpadTabType() const override { return launchpad::LaunchpadTabType::Tab3; }
    UiPage GetUiPage() const override { return UiPage::CharacterInventory; }
    void ShowTab(const std::string& triggerSource) override;
    void HideTab() override;
    void OnTabSelected(int index, const Text& name, bool available) override;
    void InitializeTab(bool available, const std::function<void()>& initializer) override;
    std::function<void()> GetTabInitializer(const Text& name) override;

    /// Only of the inventory's own badge.
    void SendNotification(launchpad::NewNotificationId id, bool show, const std::string& text, int value,
                          launchpad::NewNotificationType type, bool animate) override;

protected:
    // The flag is the reverse of the panel's own: it is true when the player left by any way but
    // back.
    virtual void OnInfoPanelClose(UiPage page, bool gotoHome);
    virtual void OnHomeButtonClicked() {}

private:
    void RegisterEvents() override;
    void UnregisterEvents() override;
    void HandleOnManageButtonClicked(const std::string& characterName);

    // Handed to ShowOnce with each "Coming Soon", and deleted when an available tab is
    // initialized.
    Ref<character::Toast> toastInstance_;
};

}
