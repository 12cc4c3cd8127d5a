/*
 * Adapts the shared header to the game's lobby: taps on profile and settings are dropped while the
 * current tab moves, and the settings button is off for the length of a tween transition. Enabling
 * subscribes to the transition events and frees the counters, at once or after the popup has
 * closed; disabling drops both subscriptions.
 */
#include "game/launchpad/header/LaunchpadHeader.h"

#include "game/core/utilities/Utility.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/settings/token/QELWallet.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/widgets/UiTransitionHelper.h"
#include "game/wallet_and_xp/energy/EnergyService.h"

namespace launchpad {

void LaunchpadHeader::OnEnabled() {
    // Comes before the base call, which records the sibling index: closing an open tooltip puts
    // the header back to its old index, and the base must record that one, not the last place a
    // tooltip gives it.
    HideHeaderTooltipsIfShown();
    LaunchpadHeaderBase::OnEnabled();
    moveBegins_ = UiTransitionHelper::OnTweenAnimationStartedEvent->Add([this] { SetSettingsInteractability(false); });
    moveEnds_ = UiTransitionHelper::OnTweenAnimationCompletedEvent->Add([this] { SetSettingsInteractability(true); });
    wallet_and_xp::EnergyService::Instance()->UpdateEnergy();
    bool isFree = *UiManager::CurrentUiPage == UiPage::SeasonalShop || !*UiManager::IsPopupActive;
    SetCountersFree(isFree);
    if (!isFree) StartRoutine(FreeCountersAfterPopup());
}

void LaunchpadHeader::SetCountersFree(bool isFree) {
    if (currencyHeader) currencyHeader->SetCurrencyInteractability(Utility::IsFueMatchCompleted() && isFree);
    // Has to come second, since it only switches single counters off and freeing them all could
    // turn those on again.
    CheckCurrencyInteractability();
}

/// A link may have led here from below one.
Routine LaunchpadHeader::FreeCountersAfterPopup() {
    co_await Until([] { return !*UiManager::IsPopupActive; });
    SetCountersFree(true);
}

void LaunchpadHeader::OnDisabled() {
    LaunchpadHeaderBase::OnDisabled();
    moveBegins_ = {};
    moveEnds_ = {};
    // It wouldn't hear the end of a move that is under way.
    if (*UiTransitionHelper::IsInTransition) SetSettingsInteractability(true);
}

bool LaunchpadHeader::IsPageMoving() const {
    Ref<LaunchpadtabBase> tab = LaunchpadPanelInstance ? LaunchpadPanelInstance->CurrentTab() : nullptr;
    return tab && tab->IsInTransition;
}

void LaunchpadHeader::OnProfileClick() {
    if (IsPageMoving()) return;
    SendClick("profile");
    OpenProfile();
}

void LaunchpadHeader::OnSettingsClick() {
    if (!IsPageMoving()) LaunchpadHeaderBase::OnSettingsClick();
}

void LaunchpadHeader::ShowQELQWallet() {
    // Asked first, so that a refused tap sends no shop event either.
    if (!PanelManager::CanOpen(PanelType::QELWallet)) return;
    LaunchpadHeaderBase::ShowQELQWallet();
    auto initialize = [](Ref<settings::QELWallet> wallet) { wallet->Initialize(*UiManager::CurrentUiPage); };
    PanelManager::ShowContentPanel<settings::QELWallet>(PanelType::QELWallet, false, {}, PanelManager::LastSibling,
                                                        initialize, true);
}

}
