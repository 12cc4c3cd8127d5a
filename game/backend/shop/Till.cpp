/*
 * Trades a price for goods under one reason. The treasury books both sides, while the seasons keep
 * the pass, so a pass is checked for before the booking and granted after it.
 */
#include "game/backend/shop/Till.h"

#include "game/backend/champs/Treasury.h"
#include "game/backend/seasons/Seasons.h"

namespace backend {

Till::Till(Backend& backend) : treasury_(backend.Get<Treasury>()), seasons_(backend.Get<Seasons>()) {}

bool Till::HasSold(const std::string& userId, const std::string& reason) const {
    return treasury_.HasPaid(userId, reason);
}

bool Till::Sell(const std::string& userId, const std::string& reason, const Rewards& price, const Rewards& goods) {
    if (HasSold(userId, reason)) return false;
    bool isPass = std::ranges::count(goods, gameContent::RewardType::BattlePass, &gameContent::Reward::RewardType) > 0;
    // Thrown before the treasury is asked, so a refusal leaves the price unbooked.
    if (isPass && seasons_.HasPass(userId)) throw Refusal{409, "pass_owned", "You have this season's pass already."};
    if (!treasury_.Sell(userId, reason, Treasury::LinesOf(price), Treasury::LinesOf(goods)))
        throw Treasury::TooLittle();
    if (isPass) seasons_.GrantPass(userId);
    return true;
}

}
