/*
 * Shows up to two rewards of a gift box in a bubble, each as icon, factor and amount. Populate
 * fills the entries through ShowEntry and can run while the bubble is hidden; Show then activates
 * it and asks for a new layout. While it is up, OnFrame watches for a press and hides it.
 */
#include "game/challenges/screens/rewards/ChallengeRewardToolTip.h"

#include "engine/input/Input.h"
#include "game/challenges/screens/rewards/RewardLooks.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/Tooltip.h"
#include "game/ui/layout/RebuildAtEndOfFrame.h"

namespace challenges {

using namespace gameContent;

namespace {

// Gear is counted by the nested Reward, and just when the caller asks for it; other rewards use
// their own amount. A multiplier of 900 seconds gives "15m".
std::string AmountText(const RewardsList& reward, bool knowsGear) {
    RewardType type = reward.dailyRewardType;
    if (IsMoney(type)) return MoneyText(reward.amount);
    if (type == RewardType::PercentXP) return Fill("{0}%", reward.amount);
    if (IsMultiplier(type)) return Fill("{0}m", MinutesOf(reward));
    bool isGear = knowsGear && reward.Reward && reward.Reward->CharacterType == RewardCharacterType::GEAR;
    return isGear ? ToText(reward.Reward->Amount) : ToText(reward.amount);
}

void ShowEntry(const RewardsList& reward, bool knowsGear, const Ref<Image>& icon, const Ref<Label>& amount,
               const Ref<Label>& multiplier) {
    RewardType type = reward.dailyRewardType;
    SetText(amount, AmountText(reward, knowsGear));
    SetText(multiplier, IsMultiplier(type) ? Fill("{0}x", reward.amount) : "");
    // The texts are already set at this point, so an entry without an icon still gets its labels.
    if (!icon) return;
    if (knowsGear && type == RewardType::NFT && reward.CharacterType == RewardCharacterType::GEAR)
        type = RewardType::Gear;
    // The loader is handed the icon itself, so this has to return before the line that sets a
    // sprite.
    if (type == RewardType::VirtualCurrency &&
        reward.currencyType == GameConfigManager::Instance->GetSeasonalCurrencyKey())
        return StaticDataUseCase::Instance()->LoadSeasonalCurrencyIcon(icon);
    icon->sprite = RewardSprite(type, reward.currencyType);
}

}

Ref<ChallengeRewardToolTip> ChallengeRewardToolTip::Make(SceneObject& widget) {
    Ref<Label> heading = MakeBubble(widget, 400);
    heading->text = "Inside";
    // MakeBubble returns the heading, so the bubble is reached as its parent.
    SceneObject& bubble = *heading->Owner().Parent();
    bubble.Add<Canvas>([](Canvas& above) {
        above.overrideSorting = true;
        above.sortingOrder = SortingOrder::Overlay;
    });
    return bubble.Add<ChallengeRewardToolTip>([&](ChallengeRewardToolTip& tip) {
        SceneObject& row = Row(bubble, {.gap = 6, .align = Align::Center});
        auto text = [&] { return WriteLine(row, "", Normal, Tone::Ink()); };
        tip.layoutParent = &bubble;
        tip.rewardIcon1 = Icon(row, "gift", 52);
        tip.rewardMultiplier1 = text();
        tip.rewardAmt1 = text();
        tip.plusSign = &Write(row, "+", Normal, Tone::Ink())->Owner();
        tip.rewardIcon2 = Icon(row, "gift", 52);
        tip.rewardMultiplier2 = text();
        tip.rewardAmt2 = text();
    });
}

void ChallengeRewardToolTip::Populate(const std::vector<RewardsList>& rewards) {
    bool hasTwo = rewards.size() > 1;
    // The ui:: is needed: inside this class the member SetVisible(bool) hides the free function of
    // that name.
    ui::SetVisible(rewardIcon2, hasTwo);
    ui::SetVisible(rewardAmt2, hasTwo);
    ui::SetVisible(plusSign, hasTwo);
    // ShowEntry runs for the second entry only if there are two rewards, so an old factor has to
    // be cleared here.
    SetText(rewardMultiplier2, "");
    if (!rewards.empty()) ShowEntry(rewards[0], true, rewardIcon1, rewardAmt1, rewardMultiplier1);
    if (hasTwo) ShowEntry(rewards[1], false, rewardIcon2, rewardAmt2, rewardMultiplier2);
}

void ChallengeRewardToolTip::Show() {
    SetVisible(true);
    RebuildAtEndOfFrame(*this, {layoutParent});
}

void ChallengeRewardToolTip::SetVisible(bool show) {
    Owner().SetActive(show);
    Trigger(animator, show ? "Show" : "Hide");
}

void ChallengeRewardToolTip::OnFrame() {
    if (Input::Current->Pressed()) SetVisible(false);
}

}
