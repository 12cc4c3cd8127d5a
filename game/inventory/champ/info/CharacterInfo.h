#pragma once

#include <string>
#include <vector>

#include "engine/animation/ParticleSystem.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/character/ItemList.h"
#include "game/gear/GearSubType.h"

namespace battle {
class ICharacterLevelInfoView;
class ICharacterUpgradeInfoView;
}
namespace core {
class HourGlass;
}
namespace inventory {
class CharacterInventoryGearInfo;
class GearSlot;
class CharacterInventoryChampsInfo;
}

namespace character {

class CharacterGearStatHandler;
class CharacterSpawner;
class IChampStats;
class SlidingPanel;

/// The "Info" tab of a champ's screen: one champ of the carousel with his progress, strengths and gear. The player
/// pages from champ to champ, chooses the one that he plays with, and opens the lists of his champs and his gear.
///
/// Its parts may be absent, but for the buttons and the name.
class CharacterInfo : public Component {
public:
    static constexpr double TRANSITION_TO_UPGRADE_VIEW_DELAY = 1;

    Ref<Label> characterName;
    Ref<battle::ICharacterLevelInfoView> levelInfoView;
    Ref<battle::ICharacterUpgradeInfoView> upgradeInfoView;
    Ref<Button> equipButton, showPrevCharacter, showNextCharacter;
    Ref<SceneObject> equippedParent;
    /// For a champ who may not enter the event that the player has chosen.
    Ref<SceneObject> champIneligibleParent, champIneligibleLabel, halfBlocker;
    Ref<IChampStats> characterStatHandler;
    Ref<CharacterGearStatHandler> characterGearStatHandler;
    Ref<inventory::CharacterInventoryGearInfo> characterInventoryGearInfo;
    Ref<inventory::CharacterInventoryChampsInfo> characterInventoryChampInfo;
    Ref<SlidingPanel> gearInventoryParent, champInventoryParent;
    Ref<SceneObject> gearSlotParent;
    std::vector<Ref<inventory::GearSlot>> gearSlots;
    Ref<Label> saleBannerText;
    Ref<SceneObject> saleBanner;
    /// Bursts when the champ has a new grade.
    Ref<ParticleSystem> UpgradeConfirmStarVFX;
    Ref<SceneObject> UpgradeConfirmStarVFXParent;
    /// What makes room for the two lists, and that room.
    Ref<SceneObject> champInfoFooter, listRoom;
    /// Over the screen while the server is asked.
    Ref<SceneObject> transactionBlocker;
    Ref<HourGlass> unicornAnimation;
    /// Under the tooltips of locked slots.
    std::vector<Ref<SceneObject>> blockerPanels;

    void Initialize(Ref<CharacterSpawner> spawner, const std::string& triggerSource);
    /// Nothing happens before `Initialize`.
    void Reset(bool removeListener, bool resetEquipButtons);
    void UnregisterListeners();
    void OnCharacterLevelUpSuccess();

    const Item& GetSelectedCharacter() const { return currentCharacterModelData_; }
    /// The player plays with the champ that is shown.
    bool IsSelectedCharacterCurrentlyDisplayed() const;

    /// The list of champs.
    void HandleChampPanelUi(bool show);
    void OpenChampList() { HandleChampPanelUi(true); }
    /// Also the blockers under the tooltips of locked slots.
    void HideToolTip();
    void ShowLevelUpSuccessParticles(float delay);
    /// The champ celebrates.
    Routine PlayCharacterLevelUpAnimation();

    void OnCreated() override;
    void OnDestroyed() override { UnregisterListeners(); }

private:
    void RegisterListeners();

    // The champ.
    void ShowChamp(const Item& champ);
    Item ChooseChamp() const;
    bool IsSelectedCharacterAvailable() const;
    int GetIndexOfCharacter(const Item& champ) const;
    void ChangeDisplayedCharacter(bool nextCharacter);
    void ShowNext() { ChangeDisplayedCharacter(true); }
    void ShowPrevious() { ChangeDisplayedCharacter(false); }
    void OnCharacterSelected(const Item& champ, bool initialSnap, bool prevCharacterSold);
    void HandleEquipButtonClicked();

    // What is told of him.
    void InitializeCharacterStats(bool prepareUpgradeView);
    void ShowTierProgress(bool prepareUpgradeView);
    void UpdateMarketplaceInfo();
    void SetActiveButtonState(bool active);
    bool IsCharacterEligible() const;
    void UpdateCharacterNavigationButtons();
    void TriggerInventoryNotification();
    bool CanAnyBeUpgradedAfter(int index) const;
    void HandleCharacterDeListedOnMarketplace();

    // His gear.
    void PutListsAway();
    void UpdateGearSlotData();
    void HandleGearButtonClicked(gear::GearCategory category);
    void HandleGearPanelUI(bool show);
    void HandleGearPanelClose();
    void HandleChampPanelClose();
    void OnGearTabSelected(int index, Text filterName, bool available);
    void DescribeWornGear();
    void OnGearCardSelected(const Item& gear, bool isCardSelected, bool isDefaultGear);
    void OnGearUpgradeCompleted(const Item& gear);
    void EnableBlocker(bool show);

    // His next grade.
    void OnCharacterXpProgressCompleted();
    Routine ShowUpgradeView();
    void OnLevelProgressClicked();
    void OnCharacterUpgradePopupHide(bool success);
    void OnCharacterUpgradeFlowComplete(bool succeeded);
    Routine LevelUpSuccessVFXRoutine(float delay);

    Ref<CharacterSpawner> characterSpawner_;
    Item currentCharacterModelData_;
    int displayedCharacterIndex_ = -1;
    gear::GearCategory tabName_{};
    std::string triggerSource_;
    bool upgradeSuccessful_ = false, initialized_ = false;
    Running upgradeTransitionRoutine_, patience_;
};

}
