/*
 * Fills one prize card from a level reward. The reward's own title and subtitle go in first, then
 * the item and the currency it may carry can each replace them and choose a picture. A card still
 * without a sprite after that takes the reward's remote image or, failing that, a shared icon. The
 * steps run from general to specific, so a later one overwrites an earlier one.
 */
#include "game/rewards/levelup/LevelUpRewardEntity.h"

#include "game/common/images/Pixvane.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Boxes.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/currency/GetDisplayName.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"
#include "game/wallet_and_xp/data/ShardType.h"

namespace profile {

using gameContent::RewardType;
using spinner::RewardsConfig;
using wallet_and_xp::LevelReward;

void LevelUpRewardEntity::UpdateUI(const LevelReward& levelReward, std::shared_ptr<Texture> placeHolder) {
    // The size is set back first because tickets and loot boxes change it further down.
    FixSize(icon, defaultIconSize);
    if (!levelReward.title.IsEmpty()) SetTitle(levelReward.title.Str());
    SetSubtitle(showSubTitle ? levelReward.subTitle.Str() : "");
    if (levelReward.reward) ShowItem(levelReward);
    if (!levelReward.currencyType.IsEmpty()) ShowCurrency(levelReward);
    // A sprite that is already there wins over the remote image and the gift. This also holds for
    // one left from an earlier call, so filling a card twice can keep the old picture.
    if (icon->sprite) return;
    if (!levelReward.image.IsEmpty())
        return Pixvane::Get()
            .load(levelReward.image.Str())
            .setLoadingPlaceholder(placeHolder)
            .setCached(false)
            .into(icon)
            .start();
    auto known = RewardsConfig::SharedIcon(RewardType::VirtualCurrency, levelReward.currencyType);
    icon->sprite = known ? known : NamedPicture("gift");
}

void LevelUpRewardEntity::ShowItem(const LevelReward& levelReward) {
    const gameContent::Reward& item = *levelReward.reward;
    if (item.CharacterType == gameContent::RewardCharacterType::GEAR) {
        std::string header = GameServices::RemoteConfig().GetString("new_gear_header");
        // An amount of 3 with the header "NEW ITEM" gives "3 NEW ITEMS", while an amount of 1
        // gives the header alone.
        SetTitle(item.Amount > 1 ? Fill("{0} {1}S", item.Amount, header) : header);
        icon->sprite = RewardsConfig::SharedIcon(RewardType::Gear);
    }
    if (levelReward.rewardType != EnumName(RewardType::LootBox)) return;
    std::string name = wallet_and_xp::GetDisplayName::GetLootBoxDisplayNameFromString(item.DisplayName.Str());
    SetTitle(Fill("{0} Lootbox", name));
    SetSubtitle(showSubTitle ? Fill("You've earned {0} Lootbox", name) : "");
    FixSize(icon, lootBoxIconSize);
    icon->sprite = RewardsConfig::SharedIcon(RewardType::LootBox, {}, item.DisplayName);
}

void LevelUpRewardEntity::ShowCurrency(const LevelReward& levelReward) {
    const std::string& currency = levelReward.currencyType.Str();
    // The ticket currency need only occur somewhere in the type, in upper or lower case.
    bool isTicket = ContainsIgnoreCase(currency, GameConfigManager::Instance->GetTicketCurrency());
    if (isTicket) FixSize(icon, ticketIconSize);
    if (isTicket || ParseEnum<wallet_and_xp::ShardType>(currency))
        icon->sprite = RewardsConfig::SharedIcon(RewardType::VirtualCurrency, currency);

    const auto& icons = *wallet_and_xp::CurrencyIconConfig::Instance();
    if (!icons.IsCurrencyTypeCollectible(currency)) return;
    icons.SetRemoteCurrencyIcon(currency, icon);
    // Replaces the reward's own title with the amount and display name, and leaves the name blank
    // while there is no currency data.
    SetTitle(Fill("{0} {1}", levelReward.virtualAmount,
                  icons.CurrencyData ? icons.CurrencyData->GetDisplayName(currency) : ""));
}

void LevelUpRewardEntity::SetSubtitle(std::string text) {
    SetVisible(subTitle, !text.empty());
    SetText(subTitle, std::move(text));
}

}
