/*
 * Shows a piece of gear with the rewards it promises, and brings the player's store up to date
 * once it is scrapped. Show fills the popup; on confirmation ScrapPopup takes the function from
 * Keeper and runs it when the answer isn't null. That function works on its arguments and the
 * store, not on the popup, so it can still run when the popup is gone.
 */
#include "game/inventory/champ/scrap/GearScrapPopup.h"

#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/ItemFees.h"
#include "game/character/ScrapResponseModel.h"
#include "game/inventory/bi/GearBi.h"
#include "game/inventory/gear/GearEvents.h"
#include "game/inventory/gear/GearReward.h"
#include "game/inventory/gear/popups/GearPicture.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace character {

namespace {

void KeepScrappedGear(const Item& gear, const std::string& triggerSource, const ScrapResponseModel& answer) {
    inventory::GearBi(inventory::ItemPopup::EventNameOf(triggerSource))
        .SendGearScrapBi("confirm_scrap", "scrap_pop_up", triggerSource, *gear);
    CharacterModelInfo& store = *CharacterModelInfo::Instance();
    // The removal and the wearer's new slots come before OnGearScrapConfirm, so its listeners find
    // the store up to date.
    std::erase(store.GearModelInfoDatas, store.FindGear(gear->characterId));
    store.ClearGearScrap(gear);
    // Without a champ in the answer, or when the store doesn't find him, there is no wearer to
    // update.
    Item wearer = answer.champ ? store.FindRevealed(answer.champ->characterId) : nullptr;
    if (wearer) {
        wearer->gearSlots = answer.champ->gearSlots;
        CharacterDataHandler::UpdateCharacter(wearer, true, true);
    }
    (*inventory::GearEvents::OnGearScrapConfirm)();
}

}

void GearScrapPopup::Show(const Item& gear, const std::string& triggerSource) {
    Prepare(gear, triggerSource);
    inventory::ShowGearPicture(gearImage, *gear);
    // The pointer is used during this call only; null brings up the text for no rewards.
    InitializeRewards((*ItemFees::Current)->GetGearScrapRewardsLists(*gear).get());
    Show(0);
}

void GearScrapPopup::AddReward(const ScrapReward& reward, const Ref<SceneObject>& row) {
    auto card = Clone(gearRewardTemplate, row);
    card->Owner().SetActive(true);
    card->Initialize(spinner::RewardsConfig::SharedIcon(reward.type, reward.currencyType), reward.amount, "", false);
}

ScrapPopup::Keep GearScrapPopup::Keeper() const { return &KeepScrappedGear; }

}
