/*
 * Keeps the boosts in device storage, as a start and a length whose sum is the end. The server's
 * word in `Take` and the additions in `Extend` both go through `Keep`, and `Check` compares the
 * end with the server's clock. The objects hold nothing but key names, so const methods can still
 * change what is stored.
 */
#include "game/wallet_and_xp/boosters/StoredBoost.h"

#include "engine/text/Parse.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"

namespace wallet_and_xp {

const StoredBoost& StoredBoost::Of(gameContent::RewardType type) {
    static constexpr StoredBoost xp{Constant::XP_BOOSTER_REMAINING_TIME,        Constant::XP_ACTIVE_DURATION,
                                    Constant::XP_BOOSTER_REWARD_COLLECTED_TIME, Constant::IS_XP_MULTI_READY,
                                    Constant::IS_DAILY_XP_BOOSTER_ACTIVE,       Constant::XP_BOOSTER_MULTIPLIER};
    static constexpr StoredBoost coins{
        Constant::COIN_BOOSTER_REMAINING_TIME,           Constant::COIN_ACTIVE_DURATION,
        Constant::XP_BOOSTER_COIN_REWARD_COLLECTED_TIME, Constant::IS_COIN_MULTI_READY,
        Constant::IS_DAILY_COIN_BOOSTER_ACTIVE,          Constant::COIN_BOOSTER_MULTIPLIER};
    return type == gameContent::RewardType::XPMultiplier ? xp : coins;
}

void StoredBoost::Take(const Boosts& told) {
    using enum gameContent::RewardType;
    for (auto type : {XPMultiplier, VirtualCurrencyMultiplier}) {
        const StoredBoost& stored = Of(type);
        // With the daily key set, the larger multiplier and the later end win separately: 2 until
        // 5000 on the device and 3 until 4000 from the server become 3 until 5000.
        Boost boost = told.Get(EnumName(type)), known = stored.Known();
        // The server knows nothing of the free daily window.
        if (ReaderWriter::GetInt(stored.dailyKey) == 1)
            boost = {std::max(boost.multiplier, known.multiplier), std::max(boost.until, known.until)};
        stored.Keep(boost);
    }
}

// A missing or unreadable part counts as 0, so with nothing stored the end is 0 and the boost is
// long over.
int64_t StoredBoost::End() const {
    auto read = [](const char* key) { return Parse<int64_t>(ReaderWriter::GetData(key)).value_or(0); };
    return read(claimTimeKey) + read(lengthKey);
}

Boost StoredBoost::Known() const { return {ReaderWriter::GetInt(multiplierKey), End()}; }

void StoredBoost::Keep(const Boost& boost) const {
    int64_t now = TimeUtility::GetServerTime();
    bool isRunning = boost.until > now;
    ReaderWriter::SetInt(activeKey, isRunning);
    ReaderWriter::SetInt(multiplierKey, boost.multiplier);
    // An unchanged end keeps the first start and length. At 1000, an end of 1600 is stored as 1000
    // and 600; told again at 1200, it stays so instead of becoming 1200 and 400.
    if (isRunning && boost.until == End()) return;
    ReaderWriter::SaveData(claimTimeKey, ToText(isRunning ? now : 0));
    ReaderWriter::SaveData(lengthKey, ToText(isRunning ? boost.until - now : 0));
}

bool StoredBoost::Check() const {
    int64_t left = End() - TimeUtility::GetServerTime();
    ReaderWriter::SaveData(remainingKey, ToText(left));
    if (left >= 1) return true;
    // Lets the card apply the next free window, since it does so only while this key is 0.
    ReaderWriter::SetInt(dailyKey, 0);
    Keep({});
    return false;
}

void StoredBoost::Extend(int32_t multiplier, int64_t seconds) const {
    Keep(Known().Extended(multiplier, seconds, TimeUtility::GetServerTime()));
}

// Deletes the keys themselves, whereas `Check` leaves them in place with cleared values.
void StoredBoost::Forget() const {
    using Keys = std::initializer_list<std::string_view>;
    for (auto key : Keys{remainingKey, lengthKey, claimTimeKey, activeKey, dailyKey, multiplierKey})
        ReaderWriter::DeleteData(key);
}

}
