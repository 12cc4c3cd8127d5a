/*
 * Picks the one reward that stands for a stage and builds the path of its picture. GetRewardUrl
 * searches the whole list once for each kind, so the kind counts before the position.
 */
#include "game/gameContent/data/Stage.h"

#include "engine/text/Strings.h"
#include "game/api/AppModule.h"
#include "game/gear/GearModelInfo.h"

namespace gameContent {

std::string Stage::GetRewardUrl() const {
    auto find = [this](auto isWanted) {
        auto found = std::ranges::find_if(Rewards, isWanted);
        return found == Rewards.end() ? nullptr : &*found;
    };
    if (auto* gear = find([](const StageReward& reward) { return EqualsIgnoreCase(reward.RewardType, "NFT"); })) {
        auto model = gear::GearModelInfo::Instance()->FindGearAnyCase(gear->Name.Or(gear->TemplateName));
        // Gear without a known model gives an empty text; the loot boxes and currencies aren't
        // tried then.
        return model ? model->GetGearIconURL().Str() : "";
    }
    if (auto* lootBox = find([](const StageReward& reward) { return reward.RewardType == "LootBox"; }))
        return api::AppModule::GetAssetUrl("lootboxes/" + lootBox->DisplayName + ".png");
    auto* currency = find([](const StageReward& reward) {
        return reward.RewardType == "VirtualCurrency" || reward.RewardType == "DepositCurrency";
    });
    if (!currency) return "";
    // The code stands in only when the type is empty.
    const Text& name = currency->CurrencyType.IsEmpty() ? currency->CurrencyCode : currency->CurrencyType;
    return api::AppModule::GetAssetUrl("currencies/" + name + ".png");
}

}
