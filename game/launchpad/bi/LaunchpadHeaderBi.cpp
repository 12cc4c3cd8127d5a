/*
 * Sends the header's click, open and balance events and the opening of the shards screen. The
 * first three start from the wallet snapshot, add their own words and put the real currency's code
 * in Str10. The shards screen needs Str6 to Str13 and Int3 to Int10 for its table, so it takes
 * just the snapshot's floats. Shard amounts are read from the Wallet at the moment of sending.
 */
#include "game/launchpad/bi/LaunchpadHeaderBi.h"

#include "game/bi/StrellBiConstants.h"
#include "game/character/EnumExtensions.h"
#include "game/launchpad/bi/WalletSnapshot.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/fees/UserWalletService.h"
#include "game/wallet_and_xp/shards/ShardsBalanceData.h"

namespace launchpad {

using wallet_and_xp::ShardType;
using wallet_and_xp::Wallet;

namespace {

using enum ShardType;
using Balances = wallet_and_xp::ShardsBalanceData;

// One row ties a shard to its name slot, its balance slot and its JSON member: SERVE_S goes out in
// Str8 and Int5 and in the JSON's SERVE_S. A new row needs slots that nothing else in the event
// uses.
constexpr struct {
    ShardType type;
    StrField name;
    IntField balance;
    int32_t Balances::* member;
} Shards[] = {{PUSH_S, Str6, Int3, &Balances::PUSH_S},
              {BASELINE_S, Str7, Int4, &Balances::BASELINE_S},
              {SERVE_S, Str8, Int5, &Balances::SERVE_S},
              {BALANCE_S, Str9, Int6, &Balances::BALANCE_S},
              {SEASONAL_FALL, Str10, Int7, &Balances::SEASONAL_FALL},
              {SEASONAL_SPRING, Str11, Int8, &Balances::SEASONAL_SPRING},
              {SEASONAL_SUMMER, Str12, Int9, &Balances::SEASONAL_SUMMER},
              {SEASONAL_WINTER, Str13, Int10, &Balances::SEASONAL_WINTER}};

Text CurrentView() { return EnumExtensions::ToBiString(*UiManager::CurrentUiPage); }

BiSlots WithWallet(const StrParams& words) {
    BiSlots slots = WalletSnapshot();
    slots.texts = Merged(words, slots.texts);
    slots.texts[Str10] = wallet_and_xp::UserWalletService::GetUserRealCurrencyCode();
    return slots;
}

}

void LaunchpadHeaderBi::SendEventOnClick(const std::string& actionName) {
    SendWith(*this, WithWallet({{Str0, StrellBiConstants::BI_CLICK}, {Str1, actionName}, {Str2, CurrentView()}}));
}

void LaunchpadHeaderBi::SendHeaderViewOpen() {
    SendWith(*this, WithWallet({{Str0, StrellBiConstants::BI_VIEW_OPEN}, {Str1, "loading_complete"}}));
}

void LaunchpadHeaderBi::SendHeaderStatusChange(int32_t walletBalance) {
    BiSlots slots = WithWallet({{Str0, StrellBiConstants::BI_LPSTATUS_CHANGE}, {Str1, "loading_complete"}});
    // The floats are the object's own floatParams, not those just read into slots.
    SendWith(*this, {slots.texts, Merged(slots.integers, {{Int2, walletBalance}}), floatParams});
}

void LaunchpadHeaderBi::SendShardsScreenViewOpen() {
    BiSlots slots{{{Str0, StrellBiConstants::BI_VIEW_OPEN},
                   {Str1, "shards_screen"},
                   {Str2, CurrentView()},
                   {Str5, GetShardsJson()}},
                  {{Int2, static_cast<int32_t>(Wallet::Instance()->GetTotalShardsBalance())}},
                  WalletSnapshot().floats};
    for (const auto& shard : Shards) {
        slots.texts[shard.name] = EnumName(shard.type);
        slots.integers[shard.balance] = GetShardBalance(shard.type);
    }
    SendWith(*this, slots);
}

int32_t LaunchpadHeaderBi::GetShardBalance(ShardType shardType) {
    // The enumerator's name is the wallet's key, so renaming one changes which balance is looked
    // up.
    return Wallet::Instance()->AmountOf(EnumName(shardType));
}

std::string LaunchpadHeaderBi::GetShardsJson() {
    Balances balances;
    for (const auto& shard : Shards) balances.*shard.member = GetShardBalance(shard.type);
    return WriteJson(balances);
}

}
