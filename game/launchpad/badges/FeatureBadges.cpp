/*
 * Turns the static events of other features into badge notifications. Register hooks plain
 * functions to those events, and they reach the singletons only when an event fires. News about
 * matches goes through the inherited counter, which fetches the pending matches and keeps the
 * stored count of results.
 */
#include "game/launchpad/badges/FeatureBadges.h"

#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/character/CharacterModelInfo.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/ui/badges/BadgeHooks.h"
#include "game/ui/badges/NewNotificationHandler.h"
#include "game/ui/badges/StaticBadge.h"
#include "game/wallet_and_xp/GlobalResource.h"

namespace launchpad {

using enum NewNotificationId;
using enum NewNotificationType;

namespace {

void RaiseInventoryBadge(character::InventoryTab tab) {
    switch (tab) {
        case character::InventoryTab::Inventory:
            return StaticBadge::Send(INVENTORY, true);
        case character::InventoryTab::Gear:
            return StaticBadge::Send(INVENTORY_GEAR, true, NOTIFICATION_ALERT);
        case character::InventoryTab::Champs:
            return StaticBadge::Send(INVENTORY_CHAMP, true);
        case character::InventoryTab::Passes:
            // Passes go straight to the handler, the other tabs through StaticBadge.
            return NewNotificationHandler::Instance()->Notify(INVENTORY_PASSES, true);
    }
}

void RaiseEventsBadge() {
    NewNotificationHandler::Instance()->Notify(NEW_PLAYGROUND_EVENTS, true, "", 0, NOTIFICATION_DEFAULT, true);
}
void RefreshPendingMatches() { FeatureBadges::Instance()->UpdatePendingMatchData(); }
void CountResult(const std::string& push) { FeatureBadges::Instance()->OnGameResultUpdateReceived(push); }

}

void FeatureBadges::Register() {
    character::CharacterModelInfo::OnBadge->Add(&RaiseInventoryBadge);
    gameContent::StaticDataUseCase::OnNewPlaygroundEvents->Add(&RaiseEventsBadge);
    battle::BattleFlowCoordinator::OnPendingMatchesChanged->Add(&RefreshPendingMatches);
    wallet_and_xp::GlobalResource::OnGameResultUpdate->Add(&CountResult);
    // Initialize fetches only until a first response has been compared; after that, this hook does
    // nothing.
    BadgeHooks::OnEndedMatchesWanted->Add(+[] { Instance()->Initialize(); });
}

void FeatureBadges::HideProfileNotification() {
    NewNotificationHandler::Instance()->Notify(PROFILE, false);
    // The stored count goes with the badge, or the next results would be added to those already
    // seen.
    SetResultCount(0);
}

}
