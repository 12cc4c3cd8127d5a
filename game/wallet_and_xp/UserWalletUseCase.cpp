/*
 * Talks to the wallet and character services and passes the answers on to `Wallet`, the ledger
 * page and the shared fee table. A summary goes through `SaveToWallet`, which stores the single
 * balances and announces them in bulk; `ForgetWallet` takes that state back for the next user. The
 * fee table is built from local data first and built again once the server's delta has gone into
 * that data. The two debug credits share one posting path that needs a service token. Answers come
 * in later through callbacks, so state may have changed between sending and receiving.
 */
#include "game/wallet_and_xp/UserWalletUseCase.h"

#include "engine/crypto/SecureRandom.h"
#include "game/api/AppModule.h"
#include "game/api/CallServer.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/configuration/Config.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/DeviceUtils.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/boosters/StoredBoost.h"
#include "game/wallet_and_xp/data/WalletTransactions.h"

namespace wallet_and_xp {

using api::AppModule;
using api::CallServer;
using api::UserCall;
using authentication::UserService;
using character::CharacterRewardFeeConfig;
using gameContent::StaticDataUseCase;

namespace {

// The user id is read when the call is built, so a call that is built again after a change of user
// gets the new id.
UserCall WalletCall(const char* path) {
    return UserCall::At(AppModule::GetBaseAPIUrl(Fill(path, UserService::GetUserId())), Constant::API_SOURCE_WALLET);
}

// Each credit draws a fresh transaction id, so two credits of the same amount are still two
// transactions.
WalletTransaction DebugCredit(Decimal amount) {
    return {.appId = AppModule::GetAppId(),
            .userId = UserService::GetUserId(),
            .amount = amount,
            .action = "CREDIT",
            .transactionId = NewGuid(),
            .description = "App Debug",
            .deviceId = DeviceUtils::GetDeviceID()};
}

template <class Transaction>
void PostAsService(const char* path, const Transaction& transaction, std::function<void(bool)> callback) {
    // Calling an empty `std::function` throws. With this default the early exit and the answer can
    // both call it unchecked.
    if (!callback) callback = [](bool) {};
    const std::string& token = GameConfigManager::Instance->configData->serviceAuthToken;
    // Nothing is sent in this case, and the callback runs before the method returns.
    if (!Config::IsDebugEnabled() || token.empty()) return callback(false);
    WalletCall(path)
        .WithHeader("QEL-SERVICE-AUTH-TOKEN", token)
        .Sensitive()
        .Post([callback](const api::NetworkResponse& response) { callback(response.isSuccess); }, transaction);
}

}

void UserWalletUseCase::FetchUserWalletSummary(Callback callback) {
    // `before` holds the push count at the time of sending. If it was 4 and a pushed balance makes
    // it 5 before the answer comes, the answer is dropped and the summary requested anew, with 5
    // as the next `before`. The callback goes along and runs only for the answer that is kept.
    CallServer<WalletSummaryResponse>(WalletCall(WALLET_SUMMARY_API),
                                      [this, callback, before = pushes](int64_t code, const auto& summary) {
                                          // A failed answer isn't requested again, even if a push
                                          // came in between: it has no summary that could
                                          // overwrite anything, and its code goes to the callback.
                                          if (summary && pushes != before) return FetchUserWalletSummary(callback);
                                          // If saving doesn't go through, the HTTP status gives
                                          // way to another code, so the caller can't take a 200
                                          // for a stored summary.
                                          if (summary && !Guarded("Wallet summary", [&] { SaveToWallet(*summary); }))
                                              code = api::UnreadableAnswer;
                                          if (callback) callback(code);
                                      });
}

// Balances are set with `false`, which keeps their single update events quiet; listeners get one
// bulk event for each kind of wallet instead. `OnCurrencyDataChanged` still goes out for a balance
// that was held before and is different now.
void UserWalletUseCase::SaveToWallet(const WalletSummaryResponse& summary) {
    Wallet& wallet = *Wallet::Instance();
    // A summary without boosts leaves the stored ones alone.
    if (summary.boosts) StoredBoost::Take(*summary.boosts);
    for (const VirtualWallet& one : summary.virtualWallets) wallet.SetVirtualWallet(one, false);
    // Goes out before the real wallets are stored, so a listener that reads real balances here
    // still sees the earlier ones.
    wallet.BulkVirtualWalletUpdate(summary.virtualWallets);
    for (const RealWallet& one : summary.realWallets) wallet.SetWallet(one, false);
    // New wallets are kept silently, and the start-up has filtered the events without them.
    if (!std::exchange(hadSummary_, true)) {
        // `std::exchange` reads and sets the flag in one step, so this runs for the first summary
        // after the start or after `ForgetWallet`, and not for later ones. It has to follow both
        // loops, which store the balances it depends on.
        UserService::SaveUserJsonLogicData();
        StaticDataUseCase::Instance()->DropFilteredLists();
    }
    wallet.BulkRealWalletUpdate(summary.realWallets);
}

// With `hadSummary_` back to false, the next user's first summary saves the rule data and drops
// the filtered lists again. With the maps empty, that user's balances count as new and not as
// changes to the last user's.
void UserWalletUseCase::ForgetWallet() {
    Wallet::Instance()->realWalletData.Clear();
    Wallet::Instance()->virtualWalletsData.Clear();
    walletLedgerEntries.clear();
    hadSummary_ = false;
}

Json UserWalletUseCase::GetWalletJsonLogicData() {
    // A player without a wallet in the real currency gets the figures of a default one, so both
    // keys are there in either case.
    RealWallet wallet = Wallet::Instance()->GetWallet().value_or(RealWallet());
    return Json().Set("wallet", wallet.Balance()).Set("depositWinAmount", wallet.depositAmount + wallet.winningsAmount);
}

void UserWalletUseCase::FetchLedgerData(int numPage, int entriesPerPage,
                                        std::function<void(const std::vector<WalletLedgerEntry>&)> callback,
                                        std::function<void()> onFailure) {
    using Page = std::vector<WalletLedgerEntry>;
    UserCall call = WalletCall(WALLET_LEDGER_API)
                        .With("pn", ToText(numPage))
                        .With("ps", ToText(entriesPerPage))
                        .With("filterForCurrency", GameConfigManager::Instance->GetRealCurrencyCode());
    CallServer<Page>(call, [this, callback, onFailure](int64_t, const auto& page) {
        // `void()` gives the conditional a second arm of the same type, so an empty `onFailure` is
        // just skipped. The page fetched earlier stays.
        if (!page) return onFailure ? onFailure() : void();
        // Replaces the earlier page and doesn't append to it. It is stored before the callback
        // runs, which can therefore read the field too.
        walletLedgerEntries = *page;
        if (callback) callback(*page);
    });
}

void UserWalletUseCase::FetchCharacterFeeRewardConfigs(Callback callback) {
    constexpr auto category = gameContent::StaticDataTypes::CHARACTER_FEE_REWARD_CONFIG;
    if (!callback) callback = [](int64_t) {};
    // Loading the local data first lets the fee lookups work while the request is under way, and
    // also when none is sent or it fails.
    LoadRewardFeeConfig();
    // 200 reports success although nothing was sent; the callback runs before this method returns.
    if (!(*gameContent::DataVersions::Current)->ShouldFetchFromRemote(category)) return callback(200);

    UserCall call = UserCall::At(AppModule::GetBaseStaticAPIUrl(Fill(CHARACTER_REWARD_FEE_API, AppModule::GetAppId())),
                                 Constant::API_SOURCE_CHARACTER_FEE_REWARD_CONFIG)
                        .With(StaticDataUseCase::GetQueryParams(category, true))
                        .WithEconomyVariant();
    CallServer<character::CharacterRewardDeltaConfigDto>(call, [this, callback](int64_t code, const auto& delta) {
        if (delta)
            Guarded(Constant::API_SOURCE_CHARACTER_FEE_REWARD_CONFIG, [&] {
                // The order matters: the delta goes into the local data, and only the reload after
                // it brings the new entries into the table that the lookups read.
                CharacterRewardFeeConfig::UpdateLocalRewardConfigData(*delta);
                LoadRewardFeeConfig();
            });
        callback(code);
    });
}

void UserWalletUseCase::LoadRewardFeeConfig() {
    // Puts a new table in place of the old one and doesn't alter the old. A `Fee` handed out
    // earlier shares ownership of its table, so its items stay valid across a reload.
    RewardFeeConfigData = std::make_shared<Table>(CharacterRewardFeeConfig::LoadRewardFeeConfig());
}

void UserWalletUseCase::FetchCharacterScrapFeeRewardConfigs(
    character::CharacterRewardConfigData configData,
    std::function<void(int64_t, const std::optional<gameContent::Costs>&)> callback) {
    // `configData` was passed by value, so the caller's own object keeps its app id.
    configData.appId = AppModule::GetAppId();
    UserCall call("character", "getFeeRewardConfig", Constant::API_SOURCE_CHARACTER_FEE_REWARD_CONFIG);
    // The answer goes straight to the caller; `RewardFeeConfigData` is neither read nor changed.
    CallServer<gameContent::Costs>(call, configData, [callback](int64_t code, const auto& rewards) {
        if (callback) callback(code, rewards);
    });
}

// Success means that the server accepted the credit. The balance in `Wallet` isn't raised here; it
// follows with a later summary or push.
void UserWalletUseCase::DebugAddVirtualCurrency(int amount, const std::string& virtualCurrency,
                                                std::function<void(bool)> callback) {
    PostAsService(VIRTUAL_WALLET_TRANSACTION, VirtualWalletTransactionObject{DebugCredit(amount), virtualCurrency},
                  std::move(callback));
}

void UserWalletUseCase::DebugAddRealCurrency(Decimal amount, std::function<void(bool)> callback) {
    PostAsService(REAL_WALLET_TRANSACTION,
                  RealWalletTransactionObject{DebugCredit(amount), GameConfigManager::Instance->GetRealCurrencyCode()},
                  std::move(callback));
}

}
