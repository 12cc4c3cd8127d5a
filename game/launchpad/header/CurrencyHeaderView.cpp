/*
 * Runs one counter's button, text, background and icon, and finds the wallet that belongs to its
 * currency. The number isn't read from the wallet here; callers write it with SetText(). Of the
 * two wallet getters, at most one has a value for a given currency type.
 */
#include "game/launchpad/header/CurrencyHeaderView.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/Wallet.h"

namespace launchpad {

using wallet_and_xp::Wallet;

void CurrencyHeaderView::SetCurrencyButtonEnabled(bool enabled) {
    // The icon isn't loaded either, so a counter that was inactive needs another call once it
    // shows.
    if (!Owner().ActiveInHierarchy()) return;
    // The counter's own flag has the last word: enabling has no effect while
    // allowCurrencyClickAction is false.
    SetPartEnabled(currencyButton, enabled && allowCurrencyClickAction);
    SetIcon();
}

void CurrencyHeaderView::SetText(const std::string& text, bool append) {
    // With append, "5" and "/10" become "5/10".
    if (currencyText) currencyText->text = append ? currencyText->text + text : text;
}

void CurrencyHeaderView::SetCurrencyBackgroundAlpha(float alpha) {
    if (Ref<Image> ground = currencyButton ? currencyButton->Get<Image>() : nullptr) ground->color.a = alpha;
}

void CurrencyHeaderView::SetIcon() {
    if (!IsIconDynamic) return;
    // Both the icon and its mask follow currencyType, and either loader may be missing.
    for (const auto& loader : {loadCurrencyIcon, loadCurrencyIcon_Mask})
        if (loader) loader->LoadIcon(currencyType);
}

// Empty for real money and any other type not handled here. The keys of the ticket and seasonal
// currencies come from the game's configuration.
std::optional<wallet_and_xp::VirtualWallet> CurrencyHeaderView::VirtualWallet() const {
    const Wallet& wallet = *Wallet::Instance();
    const GameConfigManager& config = **GameConfigManager::Instance;
    if (currencyType == CurrencyType::VirtualCurrency) return wallet.GetVirtualWallet();
    if (currencyType == CurrencyType::TicketCurrency) return wallet.GetVirtualWallet(config.GetTicketCurrency());
    if (currencyType == CurrencyType::SeasonalCurrency) return wallet.GetVirtualWallet(config.GetSeasonalCurrencyKey());
    return std::nullopt;
}

std::optional<core::RealWallet> CurrencyHeaderView::RealWallet() const {
    return currencyType == CurrencyType::RealCurrency ? Wallet::Instance()->GetWallet() : std::nullopt;
}

}
