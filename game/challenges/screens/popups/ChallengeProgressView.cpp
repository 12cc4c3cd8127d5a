/*
 * Shows one total of the season as a row: an icon, a line with the amounts and the name, a bar,
 * and a tick when the bar is full. Make builds an inactive row that can serve as a template, and
 * Initialize fills a row and activates it. The icon, the name and the money sign follow the same
 * kind, after NFT has been replaced.
 */
#include "game/challenges/screens/popups/ChallengeProgressView.h"

#include "game/challenges/screens/QuestProgress.h"
#include "game/challenges/screens/rewards/RewardLooks.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace challenges {

using gameContent::RewardType;
using spinner::RewardsConfig;

namespace {

std::string NameOf(RewardType kind) {
    const GameConfigData& config = *GameConfigManager::Instance->configData;
    switch (kind) {
        case RewardType::Boosters:
            return "Boosters";
        case RewardType::MintPass:
            return config.MintPassDisplayName;
        case RewardType::Coin:
            return config.VirtualCurrencyName;
        case RewardType::Ticket:
            return config.TicketCurrencyName;
        case RewardType::LootBox:
            return "Boxes";
        default:
            break;
    }
    // The remaining kinds take their name from the rewards catalogue. Without one the name is
    // empty and the row shows just the amounts.
    auto catalogue = RewardsConfig::Shared();
    return catalogue ? catalogue->GetRewardDisplayName(kind).Str() : "";
}

}

Ref<ChallengeProgressView> ChallengeProgressView::Make(SceneObject& parent) {
    SceneObject& row = Row(parent, {.gap = 16});
    row.name = "Total";
    row.SetActive(false);
    return row.Add<ChallengeProgressView>([&](ChallengeProgressView& view) {
        view.rewardIcon = Icon(FixSize(Row(row), Vec2(56)), "", 56);
        view.rewardMultiplier =
            &Pin(Write(view.rewardIcon->Owner(), "x", Small, Tone::Gold())->Owner(), {1, 0}, {16, 30}, {8, -6});
        SceneObject& column = Share(Column(row, {.gap = 4}));
        view.progressDesc = WriteLine(column, "", Small + 2);
        view.progressSlider = ProgressBar(column, Tone::Good(), 20);
        view.completeIcon = Icon(FixSize(Row(row), Vec2(40)), "tick", 40);
        // In a crypto app the amounts go without the "$".
        view.showRewardDenomination = !GameConfigManager::Instance->IsCryptoApp();
    });
}

void ChallengeProgressView::Initialize(const ChallengeProgressData& data) {
    // NFT rewards appear as gear, in the icon as well as in the name.
    RewardType kind = data.rewardType == RewardType::NFT ? RewardType::Gear : data.rewardType;
    rewardIcon->sprite = RewardsConfig::SharedIcon(kind);
    // A kind without a sprite loses its icon and the "x" on it, but the rest of the row still
    // shows.
    SetVisible(rewardIcon, rewardIcon->sprite != nullptr);
    SetVisible(rewardMultiplier, rewardIcon->sprite && kind == RewardType::Boosters);

    float part = VisiblePartOf(data.currentValue, data.maxValue);
    progressSlider->Set(part);
    const char* sign = showRewardDenomination && IsMoney(kind) ? "$" : "";
    // The casts drop fractions: 12.9 of 50 reads "12/50" and then the name, or "$12/$50" where the
    // sign applies.
    progressDesc->text = Fill("{0}{1}/{0}{2} {3}", sign, static_cast<int64_t>(data.currentValue),
                              static_cast<int64_t>(data.maxValue), NameOf(kind));
    // The tick follows the bar and not the rounded text. The small tolerance allows for float
    // rounding, while a part of 0.999 still shows no tick.
    SetVisible(completeIcon, std::abs(part - 1) < 1e-6f);
    Owner().SetActive(true);
}

}
