#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/character/ItemFees.h"
#include "game/character/ItemList.h"
#include "game/character/attributes/CharacterInfoAttributeView.h"
#include "game/inventory/champ/cards/Toast.h"
#include "game/inventory/gear/GearReward.h"
#include "game/inventory/gear/popups/ItemPopup.h"

namespace inventory {

class GearGradeInfo;

/// Shows a piece of gear in full, and leads to its upgrade and to its end. There is one, which is used again.
class GearDetailsPopup : public ItemPopup {
public:
    using Item = character::Item;

    static constexpr const char* Template = "popups/gear_details";

    static inline Global<Event<>> onCloseGearDetailsPopup;

    /// Worn by the champ on display, and by another one.
    Ref<SceneObject> equippedObject, equippedByNonActiveObject;
    Ref<Label> gearNameText, collectionNameText, gearDescriptionText, rarityText, seasonText, fullyUpgradedText;
    Ref<character::CharacterInfoAttributeView> playStyleView;
    Ref<GearGradeInfo> gearGradesInfo;
    Ref<Image> gearImage;
    std::vector<Ref<GearReward>> gearAbilityStats;
    Ref<Button> upgradeButton, scrapButton, mintButton, abilitiesButton;
    Ref<Label> upgradeButtonText, scrapButtonText;
    Ref<SceneObject> confirmParticleEffect;
    Ref<character::Toast> toastTemplate;
    Color insufficientCurrencyTextColor, updateButtonTextDefaultColor;
    float toastDisplayDuration = 1.5f, onFullyUpgradeConfettiFXDelay = 3;

    static void Open(const Item& gear, const Item& champ, const std::string& triggerSource);

    void Initialize(const Item& gear, const Item& champ, const std::string& triggerSource);
    using ItemPopup::Show;
    void Show();
    void ClosePopUp();
    /// Null before the first.
    const Item& Gear() const { return gearInfoData_; }
    bool OnDeviceBack() override;
    void OnHideCompleted() override;

private:
    void PopulateData();
    void PopulateUpgradeFeeList();
    void CheckForSufficientFunds();
    void CheckAndUpdateGearUpgradeStatus(bool shouldPlayVFX);
    void SetGearAbilityStats();
    Routine PlayConfetti();

    /// An upgrade popup that is leaving still plays its effect, and hinders nobody.
    bool IsCovered() const { return opened_ && !opened_->IsLeaving(); }
    void OnUpgradeButtonClick();
    void OnScrapButtonClick();
    void OnMintButtonClick();
    void ShowGearAbilitiesPopup();
    void OnGearUpgradeConfirm(const Item& updated);
    void SendClick(const char* button) const;

    static inline Global<Ref<GearDetailsPopup>> shared_;

    Item gearInfoData_, currentCharacterModelData_;
    character::ItemFees::Fee upgradeFeeList_;
    std::string triggerSource_, eventName_;
    Ref<character::Toast> toast_;
    /// What was opened from here.
    Ref<ItemPopup> opened_;
    Running confetti_;
};

}
