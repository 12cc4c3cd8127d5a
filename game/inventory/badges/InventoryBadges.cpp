/*
 * Works out which badges the inventory and its tabs show. Some classes raise or withdraw a badge
 * themselves, while others just answer whether their condition is met. The badge of the whole
 * inventory sums up gear, upgrades and champs, and its check waits until all champs have loaded.
 */
#include "game/inventory/badges/InventoryBadges.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/gear/GearNotificationHelper.h"
#include "game/ui/badges/NewNotificationHandler.h"
#include "game/ui/badges/StaticBadge.h"

namespace inventory {

using character::CharacterModelInfo;
using gear::GearNotificationHelper;
using launchpad::StaticBadge;
using enum launchpad::NewNotificationId;
using enum launchpad::NewNotificationType;

namespace {

bool IsAnythingToSee() {
    return GearNotificationHelper::ShouldShowNewGearNotification() ||
           CharacterModelInfo::Instance()->AnyCharacterIsAvailableToUpgrade() || StaticBadge::IsShown(INVENTORY_CHAMP);
}

/// It ends also when the badge that asked is gone: others may carry the same id.
Routine CheckAndSendNotification() {
    // Waits one frame even when the champs are already there, then looks again on each frame.
    do co_await NextFrame();
    while (!*character::CharacterDataHandler::AreAllCharactersLoaded);
    GearNotificationHelper::HasRewardedNftEquipable();
    // Goes straight to the handler rather than through the badge, which may be gone by now. It
    // also sends a negative answer.
    launchpad::NewNotificationHandler::Instance()->Notify(INVENTORY, IsAnythingToSee(), "", 0, NOTIFICATION_ALERT);
}

}

void CharacterInventoryTabNotification::checkAndShowNotification() { StartPersistent(CheckAndSendNotification()); }

void CharacterInventoryChampTabNotification::checkAndShowNotification() {
    // There are three outcomes: shown when the static badge is on, withdrawn when no saved ids are
    // left, and otherwise left as it was.
    if (StaticBadge::IsShown(INVENTORY_CHAMP))
        Raise(INVENTORY_CHAMP, NOTIFICATION_ALERT);
    else if (GearNotificationHelper::GetSavedNftIds().empty())
        Withdraw(INVENTORY_CHAMP);
}

bool CharacterInventoryPassesTabNotification::NotificationConditionsMet() {
    const CharacterModelInfo& store = *CharacterModelInfo::Instance();
    return std::ranges::any_of(store.mintPassesInfo, [&](const auto& pass) { return store.IsNewPass(*pass); });
}

void CharacterInventoryGearTabNotification::checkAndShowNotification() {
    // Sends one or the other on each check, so the badge also goes away once there is no new gear.
    GearNotificationHelper::ShouldShowNewGearNotification() ? Raise(INVENTORY_GEAR, NOTIFICATION_ALERT)
                                                            : Withdraw(INVENTORY_GEAR, NOTIFICATION_ALERT);
}

bool CharacterInfoPanelHomeButtonNotification::NotificationConditionsMet() {
    return challenges::ChallengeFlowCoordinator::Instance()->DoesClaimRewardExist();
}

}
