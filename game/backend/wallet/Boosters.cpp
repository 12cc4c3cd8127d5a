/*
 * Sells a player a timed multiplier of experience or of coins over one POST route. The request
 * carries the terms that the phone expects; Sell compares them with the settings read at
 * construction, checks the balance, prolongs the boost in the wallet and books the price. The
 * booking is keyed by the request's ID, which keeps a repeated request from being charged or
 * prolonged twice.
 */
#include "game/backend/wallet/Boosters.h"

#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/wallet_and_xp/boosters/BoosterData.h"

namespace backend {

using gameContent::RewardType;

Boosters::Boosters(Backend& backend)
    : wallets_(backend.Get<Wallets>()),
      settings_(Backend::ReadContent(Backend::ReadContent("settings/game.json")["defaultRemoteConfig"].AsText())) {
    backend.Routes().Add("POST", "wallet/users/{user}/apps/{app}/purchaseReward",
                         std::bind_front(&Boosters::Sell, this));
}

WebResponse Boosters::Sell(const Call& call) {
    auto request = call.Body<wallet_and_xp::BoosterData>();
    const auto& wanted = request.rewardToPurchase;
    auto type = ParseEnum<RewardType>(wanted.dailyRewardType);
    if (type != RewardType::XPMultiplier && type != RewardType::VirtualCurrencyMultiplier)
        throw Refusal{400, "unknown_reward", "This isn't for sale."};

    auto setting = [this](const char* key) { return settings_[ToLower(key)]; };
    auto price = FromJson<wallet_and_xp::BoosterPrice>(setting(
        type == RewardType::XPMultiplier ? RemoteConfig::XP_MULTIPLIER_PRICE : RemoteConfig::COIN_MULTIPLIER_PRICE));
    if (request.rewardToSpend.amount != price.amount || request.rewardToSpend.currencyType != price.currencyType ||
        wanted.amount != setting(RemoteConfig::BOOSTER_MULTIPLIER).AsInt() ||
        wanted.duration != setting(RemoteConfig::BOOSTER_DURATION).AsInt64())
        throw Refusal{400, "offer_changed", "This offer has changed."};

    const std::string& userId = call.session.userId;
    std::string reason = "boost " + call.RequestId();
    Wallet& wallet = wallets_.Of(userId);
    // Stands before the balance check: the first try may have spent the last coins, and its repeat
    // must still be answered with the boost.
    if (wallets_.HasBooked(userId, reason)) return Reply(wallet.boosts.Get(wanted.dailyRewardType));
    // Book takes what it is given without a look at the balance, so a wallet that is too small has
    // to be refused here.
    if (wallet.Virtual(price.currencyType).Amount < price.amount)
        throw Refusal{400, "insufficient_balance", "You don't have enough for this."};
    wallet_and_xp::Boost longer = wallet.Extend(wanted.dailyRewardType, wanted.amount, wanted.duration);
    wallets_.Book(userId, reason, {.virtuals = {{price.currencyType, -price.amount}}}, "Booster");
    return Reply(longer);
}

}
