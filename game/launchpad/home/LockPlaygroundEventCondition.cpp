/*
 * Dims a button and shows its lock icon while the player's level is below the one the season's
 * progress asks for, and answers taps on the locked button with a tooltip.
 */
#include "game/launchpad/home/LockPlaygroundEventCondition.h"

#include "engine/ui/CanvasGroup.h"
#include "game/challenges/ISeasonCalendar.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/wallet_and_xp/XP.h"

namespace launchpad {

void LockPlaygroundEventCondition::OnEnabled() {
    const auto& calendar = *challenges::ISeasonCalendar::Current;
    auto progress = calendar ? calendar->UserProgress() : std::nullopt;
    // Without a calendar or progress the button stays open. With an unlock level of 5, level 4 is
    // locked and level 5 is not.
    bool isLocked = progress && wallet_and_xp::XP::Level() < progress->dailyQuestUnlockLevel;
    Owner().GetOrAdd<CanvasGroup>()->alpha = isLocked ? 0.7f : 1;
    lockIconImage->SetActive(isLocked);
    if (isLocked) button->onClick.Add(this, &LockPlaygroundEventCondition::ShowTooltip);
}

void LockPlaygroundEventCondition::ShowTooltip() {
    tooltip.toolTipText->text = GameServices::RemoteConfig().GetString(RemoteConfig::PLAYGROUND_EVENT_UNLOCK_FORMAT);
    tooltip.toolTip->SetActive(true);
}

}
