#include "game/authentication/ReferralRewards.h"

namespace authentication {

using gameContent::RewardType;

float ReferralRewards::GetRefereeReward(RewardType type, std::string_view currencyType) const {
    bool isCash = type == RewardType::DepositCurrency || type == RewardType::BonusCurrency;
    for (const gameContent::RewardsList& reward : refereeRewards)
        if (reward.dailyRewardType == type && (isCash || reward.currencyType.Str() == currencyType))
            return reward.amount;
    return 0;
}

}
