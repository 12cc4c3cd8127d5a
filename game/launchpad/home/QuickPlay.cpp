/*
 * Shows the fee and prize of the event it was last given and starts that event's match on a tap.
 * UpdateQuickPlayView stores the event that StartMatch later uses, so a tap before the first
 * update, or after a null one, only logs.
 */
#include "game/launchpad/home/QuickPlay.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Layout.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/core/text/StringExtensions.h"
#include "game/gameContent/data/BattleEvent.h"

namespace launchpad {

using battle::BattleUtility;

void QuickPlay::OnCreated() {
    // The scene's position is read and replaced in one step, before any tween; read later, it
    // would be (0, 0) and there would be no slide.
    initialAnchoredPosition_ = std::exchange(battleDetailsHolder->anchoredPosition, {0, 0});
    battleDetailsHolder->Owner().SetActive(false);
}

bool QuickPlay::HasEvent() const {
    if (!currentBattleEvent_) CustomLogger::Log("QuickPlay", "Battle data is null");
    return currentBattleEvent_ != nullptr;
}

void QuickPlay::UpdateQuickPlayView(std::shared_ptr<gameContent::BattleEvent> currentBattleData) {
    currentBattleEvent_ = std::move(currentBattleData);
    if (!HasEvent()) return;
    // Only a hidden holder slides in, so a refresh while it shows changes the text without moving
    // it.
    if (!battleDetailsHolder->Owner().ActiveInHierarchy()) {
        battleDetailsHolder->Owner().SetActive(true);
        Tween::MoveAnchored(battleDetailsHolder, initialAnchoredPosition_, BATTLE_DETAILS_SHOW_TWEEN_DURATION);
    }
    // With no attempts left, this sprite takes the place of the whole line of fee and prize.
    if (currentBattleEvent_->MaxAttemptExpired()) {
        battleDetailsText->text = maxAttemptsSpriteData.GetFormat();
        return;
    }
    tooltip.toolTipText->text = LockTooltip::LevelText(currentBattleEvent_->GetUnlockLevel());
    lockIcon->SetActive(!currentBattleEvent_->IsUnlocked);
    battleDetailsText->text = DetailsLine();
    ForceRebuild(rectTransformToRebuild);
}

std::string QuickPlay::DetailsLine() {
    std::string winningAmount = BattleUtility::GetRewardIcons(*currentBattleEvent_, "", &currencySpriteData);
    std::string entryFee = BattleUtility::GetEntryFeeText(*currentBattleEvent_, &currencySpriteData);
    return entryIconSpriteData.GetFormat() + entryFee + StringExtensions::ToColor(SEPARATOR, separatorColor) +
           rewardsIconSpriteData.GetFormat() + winningAmount;
}

void QuickPlay::StartMatch() {
    if (!HasEvent()) return;
    if (!currentBattleEvent_->IsUnlocked) return SetToolTip();
    BattleUtility::StartBattle(currentBattleEvent_);
}

}
