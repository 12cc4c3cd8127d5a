#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/character/ItemFees.h"
#include "game/character/ItemList.h"
#include "game/inventory/gear/GearReward.h"
#include "game/inventory/gear/popups/ItemPopup.h"
#include "game/rewards/RewardRows.h"

namespace rewards {
class UpgradeRewardsUITemplate;
}
namespace wallet_and_xp {
struct CostRow;
}

namespace inventory {

class GearGradeInfo;

/// Asks whether the player pays for the next grade of a piece of gear, and shows what that changes. When it is done,
/// `GearEvents::OnGearUpgradeConfirm` tells.
class GearUpgradePopup : public ItemPopup {
public:
    using Item = character::Item;

    static constexpr const char* Template = "popups/gear_upgrade";

    static inline Global<Event<>> onParticleVfxFinished;
    /// The player leaves for the shop.
    static inline Global<Event<>> HideDetailsPopup;

    Ref<Button> confirmButton, closeButton;
    Ref<Image> gearImage;
    Ref<GearGradeInfo> gearGradesInfo;
    /// Copied for each cost.
    Ref<rewards::UpgradeRewardsUITemplate> upgradeCostCurrencyTemplate;
    rewards::RewardRows costRows;
    Color insufficientCurrencyTextColor, insufficientCurrencyBGColor;
    Ref<SceneObject> confirmParticleEffect;
    Ref<Label> popupHeader, confirmButtonText;
    std::vector<Ref<GearReward>> gearAbilityStats;
    float onConfirmHideDelay = 1, onConfirmHideCompletedDelay = 2.5f;

    void Initialize(const Item& gear, character::ItemFees::Fee upgradeFeeList, const std::string& triggerSource);
    void OnConfirmButtonClick();
    bool OnDeviceBack() override;
    void OnHideCompleted() override;

private:
    void SetGearAbilityStats();
    void InitializeCostCurrencies();
    void AddCost(const wallet_and_xp::CostRow& cost, const Ref<SceneObject>& row);
    void SetUpInsufficientCurrencyUI();
    void StartInsufficiencyFlow();
    void HandleGearUpgradeResponse(bool success);
    Routine PlayGearUpgradeParticleFX();
    void ClosePopUp(float delay, float onHideDelay);
    void SetButtons(bool interactable);

    Item gearInfoData_;
    /// The record may rise while the popup is open.
    int shownGrade_ = 0;
    character::ItemFees::Fee upgradeFeeList_;
    std::string triggerSource_;
    bool isInsufficientCurrency_ = false;
    float onHideCompletedDelay_ = 0;
};

}
