/*
 * Draws a ladder as a row of cards, one for each visible level. Show picks the window of levels,
 * and AddStep builds each card, comparing its level with the current one to choose the colours,
 * the opacity and the mark at the bottom. Cards are only added, so the row should be empty
 * beforehand.
 */
#include "game/ads/ladder/LadderSteps.h"

#include "engine/text/Strings.h"
#include "game/rewards/RewardHelper.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace ads {

namespace {

Ref<Image> RewardIcon(SceneObject& parent, const gameContent::Reward& reward, float size) {
    Ref<Image> icon = Icon(parent, "gift", size);
    // The gift stays when the config has no icon for the reward.
    if (auto sprite = spinner::RewardsConfig::SharedIcon(reward.RewardType, reward.CurrencyType, reward.Name))
        icon->sprite = sprite;
    return icon;
}

void AddStep(SceneObject& row, size_t level, size_t current, const std::vector<gameContent::Reward>& rewards) {
    bool isTaken = level < current, isNext = level == current;
    SceneObject& card = Share(
        Column(row, {.gap = 6, .inset = 12, .color = isNext ? Tone::Quiet() : Tone::Back(), .align = Align::Center}));
    WriteLine(card, fmt::format("Video {}", level + 1), Small, isNext ? Tone::Text() : Tone::Dim());
    SceneObject& pictures = FixSize(Row(card, {.gap = 0, .align = Align::Center}), {-1, 72});
    std::vector<std::string> amounts;
    for (const gameContent::Reward& reward : rewards) {
        RewardIcon(pictures, reward, rewards.size() > 1 ? 56 : 72)->SetAlpha(isTaken ? 0.4f : 1);
        amounts.push_back(rewards::RewardHelper::AmountText(static_cast<float>(reward.Amount)));
    }
    WriteLine(card, Join(amounts, " + "), Normal, isTaken ? Tone::Dim() : Tone::Gold());
    WriteLine(card, isTaken ? "<sprite=tick>" : isNext ? "NEXT" : "<sprite=lock>", Small);
}

}

void LadderSteps::Show(SceneObject& row, const gameContent::AdsABTestRewardsDto& ladder, size_t current) {
    size_t count = ladder.Rewards.size();
    // The current level comes first until the window reaches the end: of 6 levels, current 1 shows
    // 1 to 4, while current 5 gives min(5, 2) = 2 and shows 2 to 5. The check on count keeps the
    // unsigned subtraction from wrapping.
    size_t first = count > MostShown ? std::min(current, count - MostShown) : 0;
    for (size_t level = first; level < std::min(count, first + MostShown); ++level)
        AddStep(row, level, current, ladder.Rewards[level]);
}

}
