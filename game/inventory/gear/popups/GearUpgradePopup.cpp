/*
 * Offers the next grade of a piece of gear, takes the order and closes itself. Initialize fills
 * picture, stars, abilities and costs, and shows the popup. A cost that the wallet can't meet
 * switches the confirm button to the insufficiency flow or disables it, by remote config.
 * Otherwise a click locks the popup until the answer comes: success plays the effect while the
 * popup leaves, failure unlocks it for another try. ClosePopUp takes two delays, one before hiding
 * and one between the end of hiding and the object's destruction.
 */
#include "game/inventory/gear/popups/GearUpgradePopup.h"

#include "engine/routine/Calls.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharacterModelUtility.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/gear/GearAbilityManager.h"
#include "game/gear/GearModelInfoUseCase.h"
#include "game/gear/GearStatsUpdateBi.h"
#include "game/gear/ShownAbilities.h"
#include "game/inventory/bi/GearBi.h"
#include "game/inventory/gear/CharacterInventoryGearInfo.h"
#include "game/inventory/gear/GearEvents.h"
#include "game/inventory/gear/popups/GearGradeInfo.h"
#include "game/inventory/gear/popups/GearPicture.h"
#include "game/rewards/UpgradeRewardsUITemplate.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"
#include "game/wallet_and_xp/fees/CostRows.h"
#include "game/wallet_and_xp/fees/InsufficiencyHelper.h"

namespace inventory {

using wallet_and_xp::CostRow;

namespace {

constexpr double EffectSeconds = 2.5;

/// What the ability adds, in percent; 0 before the abilities are known.
float ValueOf(const character::CharacterModelInfoData& gear, const std::string& ability, bool isUpgrade) {
    auto kind = gear.GearModelInfo();
    auto engine = *gear::GearAbilityManager::Instance;
    return kind && engine ? engine->GetAbilityModInPercentage(*kind, ability, &gear, isUpgrade) : 0;
}

}

// Once for each popup: the click handler is added here, and nothing resets
// isInsufficientCurrency_. The popup destroys itself after hiding, so the next offer needs a new
// one.
void GearUpgradePopup::Initialize(const Item& gear, character::ItemFees::Fee upgradeFeeList,
                                  const std::string& triggerSource) {
    triggerSource_ = triggerSource;
    gearInfoData_ = gear;
    shownGrade_ = gear->grade;
    upgradeFeeList_ = std::move(upgradeFeeList);
    ShowGearPicture(gearImage, *gear);
    gearGradesInfo->Initialize(gear, true);
    SetGearAbilityStats();
    InitializeCostCurrencies();
    confirmButton->onClick.Add(this, &GearUpgradePopup::OnConfirmButtonClick);
    Show(0);
}

void GearUpgradePopup::SetGearAbilityStats() {
    auto abilities = gear::ShownAbilities(*gearInfoData_);
    float multiplier = gear::GearAbilityManager::GetRarityMultiplier(
        character::CharacterModelUtility::GetRarityAsString(*gearInfoData_), false);
    // Goes by the rows, not the abilities: with 2 rows and 1 ability the second row is hidden, and
    // abilities beyond the last row are left out.
    for (size_t i = 0; i < gearAbilityStats.size(); ++i) {
        const Ref<GearReward>& row = gearAbilityStats[i];
        SetVisible(row, i < abilities.size());
        if (i >= abilities.size()) continue;
        const std::string& id = abilities[i].id;
        row->ShowAbility(id);
        row->Initialize(GearReward::IconOf(id), gear::AbilityLevel(*gearInfoData_, id),
                        ValueOf(*gearInfoData_, id, false), gear::AbilityLevel(*gearInfoData_, id, true),
                        ValueOf(*gearInfoData_, id, true), multiplier);
    }
}

// ---- costs

void GearUpgradePopup::InitializeCostCurrencies() {
    auto costs = wallet_and_xp::CostRows(upgradeFeeList_.get(), *wallet_and_xp::Wallet::Instance());
    costRows.Begin(costs.size());
    for (size_t i = 0; i < costs.size(); ++i) AddCost(costs[i], costRows.RowOf(i));
    if (isInsufficientCurrency_) SetUpInsufficientCurrencyUI();
}

void GearUpgradePopup::AddCost(const CostRow& cost, const Ref<SceneObject>& row) {
    auto card = Clone(upgradeCostCurrencyTemplate, row);
    card->Owner().SetActive(true);
    card->InitializeView({spinner::RewardsConfig::SharedIcon(cost.type, cost.currencyType), cost.AmountText()},
                         cost.currencyType, true);
    if (cost.IsEnough()) return;
    // One short cost is enough, and a later one that can be paid doesn't undo it.
    isInsufficientCurrency_ = true;
    card->HighlightRewardText(insufficientCurrencyTextColor);
    card->HighlightBackground(insufficientCurrencyBGColor);
}

void GearUpgradePopup::SetUpInsufficientCurrencyUI() {
    popupHeader->text = "Insufficient Funds";
    // Left clickable only if the flow is enabled, so OnConfirmButtonClick needn't ask again before
    // it starts the flow.
    confirmButton->interactable = GameServices::RemoteConfig().GetBool(RemoteConfig::ENABLE_INSUFFICIENCY_FLOW);
    if (!confirmButton->interactable) confirmButtonText->SetAlpha(0.5f);
}

void GearUpgradePopup::StartInsufficiencyFlow() {
    using namespace wallet_and_xp;
    // The flow may call this later, when the popup is gone; WhileAlive ties the call to the
    // popup's life.
    auto leave = WhileAlive(this, [this] {
        ClosePopUp(0, 0);
        (*HideDetailsPopup)();
        (*CharacterInventoryGearInfo::OnGearInventoryClose)();
    });
    InsufficiencyHelper::Instance()->CheckAndStartFlow(InsufficientData{.source = InsufficiencySource::GEAR_UPGRADE},
                                                       leave);
}

// ---- the upgrade

void GearUpgradePopup::OnConfirmButtonClick() {
    // A click while an answer is awaited or the popup is leaving must not order a second upgrade.
    if (IsHeld() || IsLeaving()) return;
    GearBi bi(EventNameOf(triggerSource_));
    if (isInsufficientCurrency_) {
        StartInsufficiencyFlow();
        return bi.SendGearUpgradeBi("state_change", "insufficient_balance", triggerSource_, *gearInfoData_);
    }
    SetButtons(false);
    HoldUntilAnswer(closeButton);
    // What was paid for is told, also when the popup is gone by then.
    auto onAnswer = [gear = gearInfoData_, popup = Ref(this)](const Item& updated) {
        if (popup) popup->HandleGearUpgradeResponse(updated != nullptr);
        if (!updated) return;
        // The record that the player's list holds goes before the one in the answer, which serves
        // when the list has none.
        Item held = character::CharacterModelInfo::Instance()->FindGear(gear->characterId);
        gear::GearStatsUpdateBi().SendGearStatsBi(*gear, false);
        (*GearEvents::OnGearUpgradeConfirm)(held ? held : updated);
    };
    // The grade sent is the one from when the popup opened. If the record rises from 2 to 3
    // meanwhile, the request still says 2, the grade whose upgrade the player was shown.
    gear::GearModelInfoUseCase::Instance()->UpgradeGear(gearInfoData_->characterId, shownGrade_, onAnswer);
    bi.SendGearUpgradeBi("click", "confirm_upgrade", triggerSource_, *gearInfoData_);
}

void GearUpgradePopup::HandleGearUpgradeResponse(bool success) {
    if (success) {
        // Holds on through the effect, so that the back key does nothing until
        // PlayGearUpgradeParticleFX lets go.
        Hold();
        StartRoutine(PlayGearUpgradeParticleFX());
        // With the defaults, hiding starts after 1 second and the object goes 2.5 seconds after
        // hiding is complete, so no sooner than 3.5; the effect needs 2.5 and gets to its end.
        return ClosePopUp(onConfirmHideDelay, onConfirmHideCompletedDelay);
    }
    CustomLogger::LogError("Gear Upgrade Failed, gear upgrade response is null");
    CommonPopUps::ShowSomethingWentWrong();
    SetButtons(true);
    LetGo();
}

Routine GearUpgradePopup::PlayGearUpgradeParticleFX() {
    SetVisible(confirmParticleEffect, true);
    co_await Seconds(EffectSeconds);
    SetVisible(confirmParticleEffect, false);
    LetGo();
    (*onParticleVfxFinished)();
}

// ---- the end

void GearUpgradePopup::SetButtons(bool interactable) {
    SetInteractable(confirmButton, interactable);
    SetInteractable(closeButton, interactable);
}

bool GearUpgradePopup::OnDeviceBack() {
    // Back is answered with true even while held, so that the press goes no further.
    if (!IsHeld()) ClosePopUp(0, 0);
    return true;
}

void GearUpgradePopup::ClosePopUp(float delay, float onHideDelay) {
    // A second call would overwrite the delay that OnHideCompleted still has to read.
    if (IsLeaving()) return;
    SetButtons(false);
    onHideCompletedDelay_ = onHideDelay;
    Hide(delay);
}

/// The effect goes on for a while; what lies below can be touched again.
void GearUpgradePopup::OnHideCompleted() {
    SetVisible(transparentBGImage, false);
    StartRoutine(CallAfter(onHideCompletedDelay_, [this] { Destroy(&Owner()); }));
}

}
