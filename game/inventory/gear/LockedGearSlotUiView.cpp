/*
 * Shows why a gear slot is locked and leads a tap to the fitting answer: a tooltip for a grade, a
 * popup for a fee the player can pay, or the insufficiency flow for one he can't. `Initialize` has
 * to come first, because the other steps read `lockedGearSlotData_` without a null check. That
 * data is shared with the unlock popup. A slot that needs neither grade nor fee is opened from
 * here without a tap.
 */
#include "game/inventory/gear/LockedGearSlotUiView.h"

#include "engine/scene/Clone.h"
#include "engine/ui/Layout.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/FreeGearSlots.h"
#include "game/gear/GearNotificationHelper.h"
#include "game/gear/GearSlotsIconConfig.h"
#include "game/gear/GearUtility.h"
#include "game/inventory/bi/GearBi.h"
#include "game/inventory/gear/GearSlot.h"
#include "game/inventory/gear/GearSlotUnlockPopup.h"
#include "game/rewards/popups/PopupChain.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/currency/CurrencyTextSpriteData.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"
#include "game/wallet_and_xp/fees/InsufficiencyHelper.h"

namespace inventory {

using gear::GearNotificationHelper;
using wallet_and_xp::InsufficiencyHelper;
using wallet_and_xp::InsufficiencySource;

void LockedGearSlotUiView::Initialize(const Item& champ, gear::GearSubType subType,
                                      std::function<void()> onPopupClosed) {
    characterData_ = champ;
    onPopupClosed_ = std::move(onPopupClosed);
    SetText(slotToolTip,
            GearSlotsIconConfig::Shared().GetGearToolTip(gear::GearUtility::ConvertToGearCategory(subType)));
    lockedGearSlotData_ =
        std::make_shared<gear::LockedGearSlotData>(GearNotificationHelper::GearSlotData(subType, champ));
    // Both calls read the data made just above, so it must be replaced before them.
    VerifyGearLocks();
    UnlockIfFree();
}

// ---- what opens it

void LockedGearSlotUiView::VerifyGearLocks() {
    // The grade comes before the fee: a slot held back by both shows stars and no price.
    if (lockedGearSlotData_->LockedByGrade)
        GradeLockUi();
    else if (lockedGearSlotData_->IsSlotLocked)
        CurrencyLockUi();
}

void LockedGearSlotUiView::GradeLockUi() {
    SetVisible(unlockButton, false);
    InitializeGradeStars(lockedGearSlotData_->LockGrade);
}

void LockedGearSlotUiView::InitializeGradeStars(int count) {
    SetVisible(gradesParent, true);
    // The slot and the tooltip get the same number of stars: a count of 3 puts three copies in
    // each row. Either row may be absent without harm to the other.
    for (const auto& row : {gradesParent, toolTipTemplate}) {
        if (!row || !gradeTemplate) continue;
        DestroyChildren(row);
        for (int i = 0; i < count; ++i) Clone(gradeTemplate, row)->SetActive(true);
    }
}

void LockedGearSlotUiView::CurrencyLockUi() {
    SetVisible(gradesParent, false);
    SetVisible(unlockButton, true);
    const character::ItemFees::Fee& fee = lockedGearSlotData_->UnlockFeeData;
    // Without a fee there is no first entry to take an icon from, so the icon and the amount stay
    // as they are.
    if (!fee || fee->empty()) return;
    CurrencyTextSpriteData sprites;
    sprites.Initialize();
    lockedGearSlotData_->UnlockAmount = battle::BattleUtility::GetRewardText(*fee, " ", &sprites, false);
    // One icon stands for the whole fee, taken from its first entry.
    SetSprite(unlockAmountIcon, spinner::RewardsConfig::SharedIcon(fee->front().rewardType, fee->front().currencyType));
    SetText(unlockAmountText, ToText(lockedGearSlotData_->UnlockValue));
}

/// Nothing is shown of that: it counts as open already.
void LockedGearSlotUiView::UnlockIfFree() {
    const auto& slot = lockedGearSlotData_->GearSlots;
    // `openedFor_` keeps a repeated `Initialize` for the same champ from opening the slot again
    // before `slotUnlock` has arrived in the data.
    if (lockedGearSlotData_->IsSlotLocked || !slot || slot->slotUnlock || openedFor_ == characterData_->characterId)
        return;
    // Noted before the call, so a refresh that `Open` might set off already finds the champ
    // marked.
    openedFor_ = characterData_->characterId.Str();
    character::FreeGearSlots::Open(*characterData_, *slot);
}

// ---- taps

void LockedGearSlotUiView::OnSlotClicked(std::function<void()> onEnd) {
    if (lockedGearSlotData_->LockedByGrade) {
        SetVisible(blockerPanel, true);
        gearSlot->AddHighlightCanvas();
        return SetVisible(toolTip, true);
    }
    // The view may be gone by the time a popup or flow ends, and then neither the tooltip nor the
    // caller's function is touched.
    Once end(WhileAlive(this, [this, onEnd = std::move(onEnd)] {
        HideTooltip();
        onEnd();
    }));
    const character::ItemFees::Fee& fee = lockedGearSlotData_->UnlockFeeData;
    // With no slot data, or a slot opened in the meantime, there is nothing to sell and the tap
    // ends at once.
    if (!lockedGearSlotData_->GearSlots || lockedGearSlotData_->GearSlots->slotUnlock) return end();
    // Kept in the shared data, so the popup gets the result of this check along with the fee.
    lockedGearSlotData_->InsufficientFunds = !(*character::ItemFees::Current)->CanPay(fee);
    if (!lockedGearSlotData_->InsufficientFunds) return ShowUnlockPopup(end);
    // Both callbacks are the same `end`, so the tap is finished whichever way the flow turns out.
    // A missing or empty fee gives an empty currency type instead of reading a first entry.
    InsufficiencyHelper::Instance()->CheckAndStartFlow(
        {{.source = InsufficiencySource::GEAR_SLOT_UNLOCK,
          .currencyType = fee && !fee->empty() ? fee->front().currencyType.Str() : "",
          .amount = lockedGearSlotData_->UnlockValue}},
        end, end);
}

void LockedGearSlotUiView::ShowUnlockPopup(const Once& onEnd) {
    GearBi().SendGearSlotUnlockBi("popup", lockedGearSlotData_->SubType, *characterData_);
    auto popup = rewards::InstantiatePopup<GearSlotUnlockPopup>(GearSlotUnlockPopup::Template);
    // The caller waits for `onEnd`, so it is told even when no popup could be made.
    if (!popup) return onEnd();
    gearSlot->IsUnlockAnimationRunning = true;
    // Set before `Initialize`, so a close during that call isn't missed. The tap's own end runs
    // first, then the function given to the view, which may be empty.
    popup->OnPopupClosed = Once(WhileAlive(this, [this, onEnd] {
        onEnd();
        if (onPopupClosed_) onPopupClosed_();
    }));
    popup->Initialize(characterData_, lockedGearSlotData_);
}

void LockedGearSlotUiView::HideTooltip() {
    SetVisible(blockerPanel, false);
    SetVisible(toolTip, false);
}

void LockedGearSlotUiView::RefreshLayoutImmediate() {
    if (unlockHolder && Owner().ActiveInHierarchy()) StartRoutine(Refresh());
}

Routine LockedGearSlotUiView::Refresh() {
    // Waiting for the end of the frame lets texts and visibility that change later in the same
    // frame count in the rebuilt layout.
    co_await EndOfFrame();
    ForceRebuild(unlockHolder);
}

}
