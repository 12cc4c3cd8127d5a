/*
 * Keeps the balances that the server reports, real and virtual ones in separate maps, and gives
 * them out as copies, sums and JSON. Both setters compare with the held balance, store the new one
 * and only then raise events, so listeners that read the wallet find the new figures. A currency
 * seen for the first time is mostly stored in silence. The last two methods record what follows a
 * purchase and leave the balances alone.
 */
#include "game/wallet_and_xp/Wallet.h"

#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/data/SaleEvent.h"
#include "game/wallet_and_xp/cash/ProductCashUseCase.h"
#include "game/wallet_and_xp/data/CurrencyBalanceData.h"
#include "game/wallet_and_xp/data/ShardType.h"

namespace wallet_and_xp {

// Returns a copy, which later updates don't reach. Empty means that the server has told of no
// wallet in this currency.
std::optional<RealWallet> Wallet::GetWallet() const {
    const RealWallet* found = realWalletData.Find(GameConfigManager::Instance->GetRealCurrencyCode());
    return found ? std::optional(*found) : std::nullopt;
}

std::optional<VirtualWallet> Wallet::GetVirtualWallet() const {
    return GetVirtualWallet(GameConfigManager::Instance->GetVirtualCurrency());
}

std::optional<VirtualWallet> Wallet::GetVirtualWallet(std::string_view currencyType) const {
    const VirtualWallet* found = virtualWalletsData.Find(currencyType);
    return found ? std::optional(*found) : std::nullopt;
}

void Wallet::SetWallet(const RealWallet& realWallet, bool shouldUpdateWallet) {
    if (realWallet.currencyCode.IsEmpty()) return;
    Decimal balance = realWallet.Balance(); // throws for amounts that can't be added up, before they are kept
    // Must be looked up before the write below, which would create the entry. After that write
    // only whether `held` is null still counts.
    const RealWallet* held = realWalletData.Find(realWallet.currencyCode);
    if (held && held->Balance() == balance) return;
    realWalletData[realWallet.currencyCode] = realWallet;
    // A new currency raises no event and saves no rule data here;
    // `UserWalletUseCase::SaveToWallet` makes up for it once, after the first summary.
    if (!held) return;

    if (shouldUpdateWallet) (*OnWalletUpdatedEvent)(realWallet);
    // Comes before `OnCurrencyDataChanged`, so the rule data is saved by the time the listeners
    // run. Both happen whatever `shouldUpdateWallet` says, which rules only the wallet's own
    // event.
    authentication::UserService::SaveUserJsonLogicData();
    (*OnCurrencyDataChanged)();
}

void Wallet::SetVirtualWallet(const VirtualWallet& virtualWallet, bool shouldUpdateWallet) {
    if (virtualWallet.CurrencyType.IsEmpty()) return;
    const VirtualWallet* held = virtualWalletsData.Find(virtualWallet.CurrencyType);
    if (held && held->Amount == virtualWallet.Amount) return;
    // The first summary changes nothing. Later a currency that the player never had counts from 0.
    bool isChange = held || (shouldUpdateWallet && virtualWallet.Amount != 0);
    // Stored in either case; `isChange` decides only about the events. A currency never held
    // before that comes with 50 and `true` is announced; with `false`, or with an amount of 0, it
    // is kept silently.
    virtualWalletsData[virtualWallet.CurrencyType] = virtualWallet;
    if (!isChange) return;

    if (shouldUpdateWallet) (*OnVirtualWalletUpdatedEvent)(virtualWallet);
    (*OnCurrencyDataChanged)();
}

std::vector<VirtualWallet> Wallet::GetAllVirtualWallets() const {
    std::vector<VirtualWallet> wallets;
    for (const auto& [type, wallet] : virtualWalletsData) wallets.push_back(wallet);
    return wallets;
}

// The order is that of the types listed below, not that of the map. Shards without a wallet are
// left out and not shown as 0.
std::vector<VirtualWallet> Wallet::GetAllShardsWalletList() const {
    using enum ShardType;
    std::vector<VirtualWallet> wallets;
    for (ShardType type : {PUSH_S, BASELINE_S, BALANCE_S, SERVE_S, SPECIAL_NFT1, SPECIAL_NFT2, SPECIAL_NFT3,
                           SPECIAL_NFT4, SEASONAL_FALL, SEASONAL_SPRING, SEASONAL_SUMMER, SEASONAL_WINTER})
        if (auto wallet = GetVirtualWallet(EnumName(type))) wallets.push_back(*wallet);
    return wallets;
}

int64_t Wallet::GetTotalShardsBalance() const {
    // Amounts have 32 bits, their sum 64: two wallets of 1,500,000,000 make 3,000,000,000, which
    // 32 bits with a sign can't hold.
    int64_t total = 0;
    for (const VirtualWallet& wallet : GetAllShardsWalletList()) total += wallet.Amount;
    return total;
}

int64_t Wallet::GetTotalCollectableBalance(const std::vector<VirtualWallet>& list) {
    int64_t total = 0;
    for (const VirtualWallet& wallet : list)
        if (wallet.IsCollectible()) total += wallet.Amount;
    return total;
}

Json Wallet::GetAllCurrencyDataForJsonLogic() const {
    Json data;
    for (const auto& [code, wallet] : realWalletData) data.Set(code, wallet.Balance());
    for (const auto& [type, wallet] : virtualWalletsData) data.Set(type, wallet.Amount);
    // The two totals are there even when they are 0, while a currency that the player never had
    // has no key at all.
    return data.Set("TOTAL_SHARDS", GetTotalShardsBalance()).Set("TOTAL_COLLECT", GetTotalCollectableBalance());
}

std::string Wallet::GetAllCurrencyBalanceDataJson() const {
    std::vector<CurrencyBalanceData> balances;
    for (const auto& [code, wallet] : realWalletData) balances.push_back({code, wallet.Balance()});
    for (const auto& [type, wallet] : virtualWalletsData) balances.push_back({type, wallet.Amount});
    // Runs after both loops, so one test covers real and virtual balances. Negative amounts go as
    // well as zeros.
    std::erase_if(balances, [](const CurrencyBalanceData& balance) { return balance.Amount <= 0; });
    return WriteJson(balances);
}

void Wallet::OnPaymentSuccessful() {
    // The flag works once for each opened purchase: the first success clears it, and a second call
    // changes nothing until it is set again.
    if (!ReaderWriter::GetBool(Constant::OPENED_PURCHASE)) return;
    ReaderWriter::SetBool(Constant::OPENED_PURCHASE, false);
    ReaderWriter::SetBool(Constant::REDEEMED_STARTER_OFFER, true);
}

void Wallet::SaveConsumedPack(const ProductCashItem& productCashItem) {
    ProductCashUseCase& products = *ProductCashUseCase::Instance();
    // Only a dynamic item is looked up, and nothing is written if no sale is found. The id is both
    // key and value: sale 42 is stored as 42 under "42".
    if (auto sale = productCashItem.isDynamic ? products.GetDynamicSaleEvent(productCashItem) : nullptr)
        ReaderWriter::SetInt(ToText(sale->id), sale->id);
    products.SetConsumedNudgeCoolDownTime();
    // Both display counts start again from 0 after a purchase.
    ReaderWriter::SetInt(Constant::NUDGE_DISPLAY_COUNT_KEY, 0);
    ReaderWriter::SetInt(Constant::NUDGE_SESSION_DISPLAY_COUNT_KEY, 0);
}

}
