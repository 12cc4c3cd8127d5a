/*
 * Shows the fee of a paid spin on its button and decides whether the button can be tapped. The fee
 * is drawn in one of two ways: SetAmount writes what its caller passes as text with an inline
 * sprite, while SetView reads PaidSpinModel and fills a pattern beside a separate currency image.
 * SetInteractable works apart from both: it compares the fee in the model with the player's wallet
 * each time the button is enabled, so a change of fee or funds in between needs another call.
 */
#include "game/spinner/presenters/PaidSpinButtonPresenter.h"

#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/WalletUtility.h"
#include "game/wallet_and_xp/currency/LoadCurrencyIcon.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace spinner {

namespace {

using wallet_and_xp::WalletUtility;

/// Of real money only the winnings count. None without such a wallet.
std::optional<Decimal> FundsIn(const Text& currencyType) {
    const auto& config = *GameConfigManager::Instance;
    const auto* wallets = wallet_and_xp::Wallet::Instance();
    for (const std::string& currency : {config->GetVirtualCurrency(), config->GetTicketCurrency()}) {
        if (!EqualsIgnoreCase(currencyType, currency)) continue;
        auto wallet = wallets->GetVirtualWallet(currency);
        return wallet ? std::optional<Decimal>(wallet->Amount) : std::nullopt;
    }
    // A currency that is neither the coins nor the tickets of the game ends up here, so an unknown
    // name is measured against the winnings.
    auto money = wallets->GetWallet();
    return money ? std::optional(money->winningsAmount) : std::nullopt;
}

}

Ref<PaidSpinButtonPresenter> PaidSpinButtonPresenter::Make(SceneObject& row) {
    auto button = Share(Tappable(row, "SPIN"));
    return button->Owner().Add<PaidSpinButtonPresenter>(
        [&](PaidSpinButtonPresenter& presenter) { presenter.displayText = LabelOf(button); });
}

void PaidSpinButtonPresenter::SetInteractable() {
    auto fee = ModelLocator::Above(*this).GetOrCreate<PaidSpinModel>();
    std::optional<Decimal> funds = fee->currencyType.IsEmpty() ? std::nullopt : FundsIn(fee->currencyType);
    // An unknown fee or a missing wallet leaves the button, its shine and insufficientCurrency as
    // they were.
    if (!funds) return;
    insufficientCurrency = *funds < fee->amount;
    // With funds of 60 and a fee of 100 the button still responds if ENABLE_INSUFFICIENCY_FLOW is
    // on. Only insufficientCurrency then tells it from a button whose fee can be paid.
    bool responds =
        !insufficientCurrency || GameServices::RemoteConfig().GetBool(RemoteConfig::ENABLE_INSUFFICIENCY_FLOW);
    Get<Button>()->interactable = responds;
    SetVisible(PaidButtonShineMover, responds);
}

void PaidSpinButtonPresenter::SetAmount(const std::string& currencyType, int amount) {
    bool isReal = currencyType == GameConfigManager::Instance->GetRealCurrencyDisplayName(false);
    displayText->text =
        Fill("SPIN {0} {1}", spriteData.ConvertStringToFormat(currencyType),
             WalletUtility::ConvertPrizeToString(amount, isReal, WalletUtility::USD_CURRENCY, false, false));
}

void PaidSpinButtonPresenter::SetView() {
    auto fee = ModelLocator::Above(*this).GetOrCreate<PaidSpinModel>();
    auto catalogue = RewardsConfig::Shared();
    bool isVirtual = fee->IsVirtualCurrency.Value();
    bool isCoins = fee->currencyType == GameConfigManager::Instance->GetVirtualCurrency();
    // Matters only for a virtual fee: whatever isn't coins gets the ticket icon.
    CurrencyType ofTheGame = isCoins ? CurrencyType::VirtualCurrency : CurrencyType::TicketCurrency;
    // The layout group stays off while icon and text change. The routine started at the end
    // switches it on again after half a second.
    SetPartEnabled(layoutGroup, false);
    if (loadCurrency) loadCurrency->LoadIcon(isVirtual ? ofTheGame : CurrencyType::RealCurrency);
    std::string code = isVirtual ? "" : catalogue->CurrencyCodeToDisplayString(fee->currencyCode).Str();
    _text->SetText(
        Replace(Replace(catalogue->paidSpinAmountFormat, "{CURRENCYCODE}", code), "{AMOUNT}", ToText(fee->amount)));
    StartPersistent(spacing_, UpdateSpacingForPaidButton());
}

Routine PaidSpinButtonPresenter::UpdateSpacingForPaidButton() {
    co_await Seconds(0.5);
    SetPartEnabled(layoutGroup, true);
}

}
