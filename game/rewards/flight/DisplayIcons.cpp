/*
 * Sums up what a battle event pays out and shows such a list as a row of icons. `RewardsOf` builds
 * the list with one entry per currency, and `SetRewardIcons` fills the image slots from it in
 * order. `UpdateVisibility` then shows either the icons or a dash and has the layout rebuilt,
 * since the number of visible slots may have changed.
 */
#include "game/rewards/flight/DisplayIcons.h"

#include "engine/ui/Layout.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace ui {

using gameContent::RangedReward;
using gameContent::RewardCharacterType;
using gameContent::RewardsList;
using gameContent::RewardType;
using spinner::RewardsConfig;

namespace {

// Adds up winnings and bonuses of all ranges into a single entry: 10 with a bonus of 2 in one
// range and 5 in another give 17. An amount that is absent counts as a default `RealAmount`.
void AddRealMoney(const std::vector<RangedReward>& ranges, std::vector<RewardsList>& list) {
    Decimal total;
    std::optional<Text> currency;
    for (const RangedReward& range : ranges) {
        if (!range.realReward) continue;
        auto winning = range.realReward->winningAmount.value_or(tournament::RealAmount());
        total += winning.Amount() + range.realReward->bonusAmount.value_or(tournament::RealAmount()).Amount();
        if (!currency) currency.emplace(winning.currency);
    }
    // Also guards the `*currency` below: a total above zero means that some range had a real
    // reward, which set the currency.
    if (total.ToFloat() <= 0) return;
    list.push_back({.rewardType = RewardType::DepositCurrency,
                    .amount = total.ToFloat(),
                    .currencyCode = GameConfigManager::Instance->GetRealCurrencyCode(),
                    .currencyType = *currency});
}

// Keeps one entry per currency, so 100 and 50 of the same one become a single 150 and take one
// slot.
void AddCurrency(const gameContent::VirtualEntryFee& reward, std::vector<RewardsList>& list) {
    auto listed = std::ranges::find(list, reward.CurrencyType, &RewardsList::currencyType);
    if (listed != list.end())
        listed->amount += reward.AmountNoDecimal();
    else
        list.push_back({.rewardType = RewardType::VirtualCurrency,
                        .amount = reward.AmountNoDecimal(),
                        .currencyCode = "",
                        .currencyType = reward.CurrencyType});
}

// A champ has no icon: its image keeps what it shows.
void ShowIcon(const RewardsList& entry, Ref<Image> image) {
    auto is = [&](RewardType type) { return entry.rewardType == type || entry.dailyRewardType == type; };
    auto isItem = [&](RewardCharacterType type) {
        return (is(RewardType::NFT) && entry.CharacterType == type) ||
               (entry.Reward && entry.Reward->CharacterType == type);
    };
    // Tested first, because the seasonal currency is also a `VirtualCurrency` and would otherwise
    // get its icon from the general branch below. Mint passes likewise come before the test for
    // `NFT`, since an entry of that type can be one.
    bool isSeasonal = entry.rewardType == RewardType::VirtualCurrency &&
                      entry.currencyType == GameConfigManager::Instance->GetSeasonalCurrencyKey();
    if (isSeasonal || entry.dailyRewardType == RewardType::VirtualCurrency)
        gameContent::StaticDataUseCase::Instance()->LoadSeasonalCurrencyIcon(image);
    else if (is(RewardType::MintPass) || isItem(RewardCharacterType::MINT_PASS))
        SetSprite(image, RewardsConfig::SharedIcon(RewardType::MintPass));
    else if (!is(RewardType::NFT))
        SetSprite(image, RewardsConfig::SharedIcon(entry.rewardType, entry.currencyType, entry.DisplayName));
    else if (isItem(RewardCharacterType::GEAR))
        SetSprite(image, RewardsConfig::SharedIcon(RewardType::Gear));
}

}

std::vector<RewardsList> DisplayIcons::RewardsOf(const gameContent::BattleEvent& battleEvent) {
    std::vector<RewardsList> list;
    if (battleEvent.playerCountToRewardList.IsEmpty()) return list;
    // Only the first player count's rewards are listed; those for other counts aren't looked at.
    const std::vector<RangedReward>& ranges = battleEvent.playerCountToRewardList.begin()->second;
    // Real money goes in first and so gets the first slot, which matters when there are more
    // rewards than images.
    AddRealMoney(ranges, list);
    for (const RangedReward& range : ranges)
        for (const gameContent::VirtualEntryFee& reward : range.virtualRewards) AddCurrency(reward, list);
    return list;
}

void DisplayIcons::SetRewardIcons(const std::vector<RewardsList>& rewardList) {
    // Rewards beyond the number of images are left out: five rewards and three images show the
    // first three. An empty list gives 0 and so the dash.
    int shown = static_cast<int>(std::min(rewardList.size(), images.size()));
    for (int slot = 0; slot < shown; ++slot) ShowIcon(rewardList[slot], images[slot]);
    UpdateVisibility(shown > 0, shown);
}

void DisplayIcons::UpdateVisibility(bool isVisible, int counter) {
    if (counter == 0) SetText(rewardText, "-");
    SetVisible(rewardText, !isVisible);
    SetVisible(imagesParent, isVisible);
    // Slots past the counter are hidden, as they may still show icons from an earlier list.
    for (int slot = 0; slot < std::ssize(images); ++slot) SetVisible(images[slot], slot < counter);
    if (isVisible && Owner().ActiveInHierarchy()) StartRoutine(RebuildLayouts());
}

Routine DisplayIcons::RebuildLayouts() {
    if (!Owner().ActiveInHierarchy()) co_return;
    // Waits until the frame's changes of visibility are done, so that the rebuild measures the
    // final set of icons.
    co_await EndOfFrame();
    ForceRebuild(parentToRefresh);
}

// Hides the common parent only; the dash and the state of each slot stay as they are.
void DisplayIcons::HideImages() { SetVisible(imagesParent, false); }

}
