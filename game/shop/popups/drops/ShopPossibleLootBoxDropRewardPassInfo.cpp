/*
 * Picks the sprite for a pass reward: MINT_PASS as character type gives the "MINT_PASS" icon, any
 * other type "GEAR_PASS".
 */
#include "game/shop/popups/drops/ShopPossibleLootBoxDropRewardPassInfo.h"

#include "game/wallet_and_xp/currency/PassConfig.h"

namespace shop {

void ShopPossibleLootBoxDropRewardPassInfo::LoadImage(const LootBoxDropsInfo& drop) {
    bool isMintPass = drop.Reward.CharacterType == gameContent::RewardCharacterType::MINT_PASS;
    imageToLoad->sprite = wallet_and_xp::PassConfig::SharedIcon(isMintPass ? "MINT_PASS" : "GEAR_PASS");
}

}
