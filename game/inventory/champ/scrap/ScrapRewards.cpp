/*
 * Turns the rewards given for an item into the ranges of amounts that a scrap popup promises.
 * FromSettings reads the percentages for the lower and the upper end, TextOf makes a range from an
 * amount, and PromisedRewards does so for each reward. Since the percentages are drawn at random,
 * the same reward can show another range next time.
 */
#include "game/inventory/champ/scrap/ScrapRewards.h"

#include "engine/app/Random.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/text/IntExtensions.h"

namespace character {

namespace {

constexpr int64_t AbbreviatedFrom = 1000;
constexpr const char* AnyShard = "ANY_S";
constexpr const char* PlayStyleShards[] = {"PUSH_S", "BASELINE_S", "BALANCE_S", "SERVE_S"};

int64_t ShareOf(int64_t amount, const PreScrapRewardPercentageData& range) {
    return amount * Chance().Range(range.minPercentage, range.maxPercentage) / 100;
}

// Pads to two digits, so 5 becomes "05"; from 1000 on the amount is abbreviated.
std::string AmountText(int64_t amount) {
    return amount < AbbreviatedFrom ? fmt::format("{:02}", amount)
                                    : IntExtensions::FormatUsingAbbrevation(amount, AbbreviatedFrom);
}

}

ScrapRange ScrapRange::FromSettings() {
    auto read = [](const char* key) {
        PreScrapRewardPercentageData share;
        Guarded(key, [&] { share = GameServices::RemoteConfig().GetData<PreScrapRewardPercentageData>(key); });
        return share;
    };
    return {read(RemoteConfig::PRE_SCRAP_MIN_REWARD_PERCENTAGE), read(RemoteConfig::PRE_SCRAP_MAX_REWARD_PERCENTAGE)};
}

// The two ends are drawn separately, so the range needn't be even. If both draws give 10, an
// amount of 500 becomes "450-550", or "00-550" with fromZero.
std::string ScrapRange::TextOf(float amount, bool fromZero) const {
    int64_t whole = std::llrint(amount);
    int64_t low = fromZero ? 0 : whole - ShareOf(whole, min);
    return AmountText(low) + "-" + AmountText(whole + ShareOf(whole, max));
}

// An ANY_S entry isn't listed itself but replaced by the play-style shards that the list doesn't
// name, each from zero. For ANY_S and PUSH_S, PUSH_S keeps place 1 and the other three get 2, 3
// and 4.
std::vector<ScrapReward> PromisedRewards(const gameContent::Costs& rewards, const ScrapRange& range) {
    std::vector<ScrapReward> promised;
    const gameContent::RewardsList* any = nullptr;
    for (size_t i = 0; i < rewards.size(); ++i) {
        const gameContent::RewardsList& reward = rewards[i];
        if (reward.currencyType == AnyShard)
            any = &reward;
        else
            promised.push_back({i, reward.rewardType, reward.currencyType, range.TextOf(reward.amount, false)});
    }
    if (!any) return promised;
    size_t place = rewards.size();
    for (const char* shard : PlayStyleShards)
        if (std::ranges::find(rewards, shard, &gameContent::RewardsList::currencyType) == rewards.end())
            promised.push_back(
                {place++, gameContent::RewardType::VirtualCurrency, shard, range.TextOf(any->amount, true), true});
    return promised;
}

}
