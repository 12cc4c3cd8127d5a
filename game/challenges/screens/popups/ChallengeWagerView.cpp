/*
 * Builds and fills the row for one quest level. Make lays out the parts and leaves the row
 * inactive. Initialize sets the marks and the target, hands one reward to ShowReward and activates
 * the row last, once its texts are in place.
 */
#include "game/challenges/screens/popups/ChallengeWagerView.h"

#include "engine/ui/Widgets.h"
#include "game/challenges/screens/rewards/RewardLooks.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace challenges {

using namespace gameContent;

namespace {

// A parameter of 50 reads "$50" for a cash wager or deposit, and "50" for other tasks, other cash
// flags and the crypto edition.
bool CountsDollars(const ChallengeKey& key) {
    return !GameConfigManager::Instance->IsCryptoApp() && key.cashFlag == "cash" &&
           (key.challengeTask == "wager" || key.challengeTask == "deposit");
}

// Multipliers give their time here, because ShowReward puts the factor in a label of its own: 1800
// seconds become "30 min".
std::string ValueText(const RewardsList& reward) {
    switch (reward.dailyRewardType) {
        case RewardType::NoReward:
            return "No Reward";
        case RewardType::DepositCurrency:
            return MoneyText(reward.amount);
        case RewardType::BonusCurrency:
            return Fill("${0}", reward.amount);
        case RewardType::PercentXP:
            return Fill("{0}%", reward.amount);
        default:
            return IsMultiplier(reward.dailyRewardType) ? Fill("{0} min", MinutesOf(reward)) : ToText(reward.amount);
    }
}

}

Ref<ChallengeWagerView> ChallengeWagerView::Make(SceneObject& parent, float height) {
    SceneObject& row = FixSize(Row(parent, {.gap = 10, .inset = 12}), {-1, height});
    row.name = "Level";
    row.SetActive(false);
    return row.Add<ChallengeWagerView>([&](ChallengeWagerView& view) {
        view.borderIcon = &Stretch(MakeWidget<Rect>("Current", row)->Owner());
        RoundGround(*view.borderIcon, Tone::Quiet())->catchesTouches = false;
        // The icon sits in a slot of its own, so hiding it keeps the gap and the targets stay
        // aligned.
        view.tickIcon = &Icon(FixSize(Row(row), Vec2(40)), "tick", 36)->Owner();
        view.keyLabel = Share(WriteLine(row, ""));
        view.rewardLabel = WriteLine(row, "", Small, Tone::Dim());
        view.multiplierValue = WriteLine(row, "", Normal, Tone::Gold());
        view.rewardIcon = Icon(row, "");
        view.valueLabel = FixSize(WriteLine(row, ""), {150, 44});
    });
}

void ChallengeWagerView::Initialize(const ChallengeLevelsList& levelsList, const ChallengeKey& challengeKey,
                                    bool isRedeemed, bool isCurrentWager) {
    SetVisible(tickIcon, isRedeemed);
    SetVisible(borderIcon, isCurrentWager && !isRedeemed);
    keyLabel->text = Fill(CountsDollars(challengeKey) ? "${0}" : "{0}", levelsList.parameter);
    // A level without rewards passes on a default RewardsList, so front() is not called on an
    // empty vector.
    ShowReward(levelsList.rewardsList.empty() ? RewardsList() : levelsList.rewardsList.front());
    Owner().SetActive(true);
}

void ChallengeWagerView::ShowReward(const RewardsList& reward) {
    RewardType type = reward.dailyRewardType;
    bool isBonus = type == RewardType::BonusCurrency;
    valueLabel->text = ValueText(reward);
    multiplierValue->text = IsMultiplier(type) ? Fill("{0}x", reward.amount) : "";
    rewardLabel->text = isBonus ? "Bonus Cash" : "";
    SetVisible(rewardLabel, isBonus);
    // Bonus cash is named in words instead of by a sprite. A null sprite, whatever its cause,
    // hides the icon.
    rewardIcon->sprite = isBonus || type == RewardType::NoReward ? nullptr : RewardSprite(type, reward.currencyType);
    SetVisible(rewardIcon, rewardIcon->sprite != nullptr);
}

}
