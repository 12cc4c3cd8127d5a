/*
 * Words the reward through the rewards catalogue and leaves the icon to the currency icons. As the
 * row for everything without its own kind, it has to cope with rewards that the catalogue does not
 * know.
 */
#include "game/shop/popups/drops/ShopPossibleLootBoxDropRewardCurrencyInfo.h"

#include "game/rewards/RewardHelper.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace shop {

std::string ShopPossibleLootBoxDropRewardCurrencyInfo::NameOf(const LootBoxDropsInfo& drop) const {
    const gameContent::Reward& reward = drop.Reward;
    auto catalogue = spinner::RewardsConfig::Shared();
    const auto* look = catalogue
                           ? catalogue->GetFinalRewardViewData(EnumName(reward.RewardType), reward.CurrencyType, reward)
                           : nullptr;
    // Reached without a catalogue as well as without an entry in it. The display name is
    // preferred, then the plain name.
    if (!look) return reward.DisplayName.IsEmpty() ? reward.Name.Str() : reward.DisplayName.Str();
    // The amount is put in first, so `ToString` gets a text in which this placeholder is already
    // filled.
    std::string text = Replace(look->text, "{AMOUNT}", rewards::RewardHelper::AmountText(float(reward.Amount)));
    return catalogue->ToString(text, reward.CurrencyCode, static_cast<float>(reward.Amount), 0, false,
                               reward.DisplayName, false);
}

void ShopPossibleLootBoxDropRewardCurrencyInfo::LoadImage(const LootBoxDropsInfo& drop) {
    gameContent::Reward reward = drop.Reward;
    wallet_and_xp::CurrencyIconConfig::Instance()->LoadCurrencyIcon(reward, imageToLoad);
}

}
