#pragma once

#include <string>
#include <vector>

#include "game/character/attributes/CharacterInfoAttributeView.h"
#include "game/character/grades/CharacterGradesInfo.h"
#include "game/gear/GearSubType.h"
#include "game/inventory/cards/NewNftBannerInfo.h"
#include "game/inventory/champ/cards/ExpandableInfoCard.h"
#include "game/inventory/gear/CharacterGearCollection.h"
#include "game/inventory/gear/GearRewardsInfo.h"
#include "game/ui/badges/NewNotificationUI.h"

namespace character {
struct GearSlots;
}

namespace inventory {

/// The card of a gear item, or of the look that a champ has without gear of that kind, which holds the champ. It tells
/// who wears the item.
class GearInfoCard : public character::ExpandableInfoCard {
public:
    using Item = character::Item;

    // Each of these may be absent.
    Ref<Image> gearImage;
    /// The category's own picture, on a card without an item.
    Ref<Image> gearDefaultIconImage;
    /// Lies greyly over the picture.
    Ref<SceneObject> disabledGearImageSceneObject;
    Ref<character::CharacterGradesInfo> gradesInfo;
    std::vector<Ref<character::CharacterInfoAttributeView>> characterAttributeViews;
    Ref<NewNftBannerInfo> newNftBannerInfo;
    Ref<launchpad::NewNotificationUI> newNotificationUI;
    Ref<SceneObject> equippedCheckmark, equippedByInactiveChampCheckmark;
    Ref<GearRewardsInfo> gearRewardsInfo;
    Ref<SceneObject> gearDataParent, defaultGearDataParent;
    Ref<CharacterGearCollection> collection;

    bool IsDefaultGear = false;
    gear::GearCategory GearCategory{};
    /// By the champ on display, and by another one of the player's.
    bool IsEquipped = false, IsEquippedByInactiveChamp = false;
    /// What the details popup is told that it was opened from.
    std::string triggerSource;

    using ExpandableInfoCard::Initialize;
    /// For the champ that was set, else for the selected one.
    void Initialize(const Item& record) override;
    void Initialize(const Item& record, bool disableGearCard);
    void SetSelectedCharacterData(const Item& champ) { currentCharacterModelData_ = champ; }
    void OnCardButtonClicked() override;
    virtual void UpdateEquippedStateUI();
    void ShowGearPopup();

protected:
    const Item& Champ() const { return currentCharacterModelData_; }
    /// The champ's slot for this category; null when it has none.
    const character::GearSlots* Slot() const;
    bool IsCategorySlotEmpty() const;
    void UpdateEquippedState();
    void SetEquippedState(bool enable);
    void SetEquippedByInactiveChampState(bool enable);
    void SetNewBanner();

private:
    void ShowTemplateData();
    void SetGearImage();
    void AnimateIfUpgradeable();

    Item currentCharacterModelData_;
    std::string loadedGearImage_;
};

}
