#include "game/wallet_and_xp/boosters/StoredBoost.h"

#include "engine/text/Parse.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"

namespace wallet_and_xp {

const StoredBoost& StoredBoost::Of(gameContent::RewardType type) {
    static constexpr StoredBoost xp{Constant::XP_BOOSTER_REMAINING_TIME, Constant::XP_ACTIVE_DURATION,
                                    Constant::XP_BOOSTER_REWARD_COLLECTED_TIME, Constant::IS_XP_MULTI_READY,
                                    Constant::IS_DAILY_XP_BOOSTER_ACTIVE};
    static constexpr StoredBoost coins{Constant::COIN_BOOSTER_REMAINING_TIME, Constant::COIN_ACTIVE_DURATION,
                                       Constant::XP_BOOSTER_COIN_REWARD_COLLECTED_TIME, Constant::IS_COIN_MULTI_READY,
                                       Constant::IS_DAILY_COIN_BOOSTER_ACTIVE};
    return type == gameContent::RewardType::XPMultiplier ? xp : coins;
}

void StoredBoost::Take(const gameContent::Costs& rewards) {
    using enum gameContent::RewardType;
    for (const gameContent::RewardsList& reward : rewards)
        if (reward.dailyRewardType == XPMultiplier || reward.dailyRewardType == VirtualCurrencyMultiplier)
            Of(reward.dailyRewardType).Extend(reward.duration);
}

int64_t StoredBoost::End() const {
    auto read = [](const char* key) { return Parse<int64_t>(ReaderWriter::GetData(key)).value_or(0); };
    return read(claimTimeKey) + read(lengthKey);
}

bool StoredBoost::Check() const {
    int64_t left = End() - TimeUtility::GetServerTime();
    ReaderWriter::SaveData(remainingKey, ToText(left));
    if (left >= 1) return true;
    ReaderWriter::SetInt(activeKey, 0);
    ReaderWriter::SetInt(dailyKey, 0);
    ReaderWriter::SaveData(claimTimeKey, "0");
    ReaderWriter::SaveData(lengthKey, "0");
    return false;
}

void StoredBoost::Extend(int64_t seconds) const {
    int64_t now = TimeUtility::GetServerTime(), left = std::max<int64_t>(End() - now, 0);
    ReaderWriter::SetInt(activeKey, 1);
    ReaderWriter::SaveData(claimTimeKey, ToText(now));
    ReaderWriter::SaveData(lengthKey, ToText(left + seconds));
}

void StoredBoost::Forget() const {
    using Keys = std::initializer_list<std::string_view>;
    for (auto key : Keys{remainingKey, lengthKey, claimTimeKey, activeKey, dailyKey}) ReaderWriter::DeleteData(key);
}

}
