/*
 * Connects the rewards to the rest of the game. Register stores the templates for the chest, the
 * pages and the popups, and then listens for loot box messages, which are parsed and passed to the
 * flow manager. The other two functions only say which templates to use, so those must be
 * registered before anything is made from them.
 */
#include "game/inventory/rewards/Register.h"

#include "game/inventory/champ/recruit/NewRecruitSlotRewardPopup.h"
#include "game/inventory/gear/popups/GearRewardPopup.h"
#include "game/inventory/rewards/PageTemplates.h"
#include "game/rewards/CurrencyRewardPopup.h"
#include "game/rewards/CurrencyRewardTemplates.h"
#include "game/rewards/RewardsFlowManager.h"
#include "game/rewards/chest/ChestTemplate.h"
#include "game/rewards/chest/LootBoxObject.h"
#include "game/rewards/levelup/LevelUpPopup.h"
#include "game/rewards/pages/LootboxRewardsHandler.h"
#include "game/rewards/popups/MintPassRewardPopup.h"
#include "game/rewards/popups/NewGearSlotRewardPopup.h"
#include "game/rewards/popups/RewardPopupManager.h"
#include "game/rewards/popups/RewardPopupTemplates.h"
#include "game/wallet_and_xp/GlobalResource.h"

namespace rewards {

namespace {

// A message that can't be read is logged and dropped, so the flow manager gets only parsed
// responses.
void OnLootBoxPush(const Json& data) {
    LootboxRewardLSResponseV2 response;
    if (!TryReadJson(data, response))
        return CustomLogger::Log("Lootbox Reward", "LootBox Response wasn't parsed properly");
    RewardsFlowManager::OnLootBoxLSMessageReceived(response);
}

}

// Meant to be called once, since each call adds the push handler.
void Register() {
    RegisterCurrencyRewardTemplates();
    RegisterChestTemplate();
    RegisterPageTemplates();
    RegisterRewardPopupTemplates();
    profile::LevelUpPopup::Register();
    // Comes last, so that the templates are in place before a message can arrive.
    wallet_and_xp::GlobalResource::OnLootBoxReward->Add(&OnLootBoxPush);
}

// The order counts, as the values go to the config's fields by position: the chest first, then the
// pager.
character::LootBoxConfig ChestTemplates() { return {{LootBoxObject::Template}, {LootboxRewardsHandler::Template}}; }

void SetPopupTemplates(RewardPopupManager& manager) {
    manager.currencyRewardPopup = CurrencyRewardPopup::Template;
    manager.gearRewardPopup = inventory::GearRewardPopup::Template;
    manager.mintPassRewardPopup = MintPassRewardPopup::Template;
    manager.newGearSlotRewardPopup = NewGearSlotRewardPopup::Template;
    manager.newRecruitSlotRewardPopup = character::NewRecruitSlotRewardPopup::Template;
}

}
