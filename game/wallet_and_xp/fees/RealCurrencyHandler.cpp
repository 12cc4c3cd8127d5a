/*
 * Decides whether the real wallet covers a fee by splitting the fee over bonus, deposit and
 * winnings money. That split drives the rest: what it leaves unpaid is the shortfall, a request
 * passes when there is none, and the popup rows list its parts. The wallet is only read here.
 */
#include "game/wallet_and_xp/fees/RealCurrencyHandler.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/core/payment/CurrencyUtility.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/wallet_and_xp/WalletUtility.h"

namespace wallet_and_xp {

namespace {

constexpr const char* TokenSpriteNumber = "12";
constexpr const char* CashSpriteNumber = "17";

}

void RealCurrencyHandler::CheckDeductionRequest(DeductResourceRequest& deductRequest,
                                                const DeductionCallbacks& callbacks) {
    if (!ShouldAllowMatchForRequest(deductRequest)) {
        bool isToken = GameConfigManager::Instance->GetRealCurrencyCode() == "QEL";
        return Refuse(deductRequest, Shortfall(deductRequest), isToken ? TokenSpriteNumber : CashSpriteNumber,
                      callbacks);
    }
    // Set only for a request that passes, and before the completion, so code run from there
    // already finds it.
    ReaderWriter::SetBool("SHOWN_STARTER_POPUP", true);
    if (callbacks.completion) callbacks.completion();
}

WalletBreakDown RealCurrencyHandler::GetWalletBreakdownForDeduction(Decimal amount, float bonusPercent,
                                                                    float winningPercent) const {
    auto share = [&](float percent) { return WalletUtility::GetPercentageOfNSDecimalNumber(amount, percent); };
    WalletBreakDown split;
    // Take a fee of 10 whose shares come to 1 for bonus and 5 for winnings, with wallets of 3, 2
    // and 20. Bonus pays 1, deposits pay 2, 7 remain and winnings pay 5, so the total is 8 and the
    // shortfall 2.
    split.bonusWallet = std::min(share(bonusPercent), realWallet_.bonusAmount);
    split.depositWallet = std::min(amount - split.bonusWallet, realWallet_.depositAmount);
    // The cap on winnings is a share of the whole fee, not of the rest. When nothing is left,
    // winnings stay untouched.
    if (Decimal rest = amount - split.GetTotal(); rest > 0)
        split.winningWallet = std::min({rest, share(winningPercent), realWallet_.winningsAmount});
    return split;
}

Decimal RealCurrencyHandler::Shortfall(const DeductResourceRequest& request) const {
    return request.deductAmount -
           TotalAllWalletContribution(request.deductAmount, request.bonusWalletPercent, request.winningWalletPercent);
}

std::vector<DeductData> RealCurrencyHandler::GetDataForDeductionPopup(Decimal amount, float bonusPercent,
                                                                      float winningPercent,
                                                                      const std::string& currencyCode) const {
    std::vector<DeductData> rows;
    auto add = [&](const char* title, Decimal part, bool asToken) {
        rows.push_back({title, CurrencyUtility::GetCurrencyFormattedString(part, currencyCode, !asToken),
                        asToken ? ResourceType::qelCoin : ResourceType::money});
    };
    // Only winnings and the fee itself are shown as tokens in a token app; bonus and deposit rows
    // are shown as money.
    bool isTokenApp = GameConfigManager::Instance->IsCryptoApp();
    WalletBreakDown split = GetWalletBreakdownForDeduction(amount, bonusPercent, winningPercent);
    if (split.bonusWallet != 0) add("Bonus", split.bonusWallet, false);
    if (split.depositWallet != 0) add("Deposit", split.depositWallet, false);
    if (split.winningWallet != 0) add("Winnings", split.winningWallet, isTokenApp);
    add("Entry Fee", amount, isTokenApp);
    return rows;
}

}
