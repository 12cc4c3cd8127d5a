/*
 * Picks the one picture that stands for a stage's rewards, by kind of reward and not by their
 * order in the list.
 */
#include "game/story/data/Stage.h"

#include "game/api/AppModule.h"
#include "game/gear/GearModelInfo.h"

namespace story {

std::string Stage::GetRewardUrl() const {
    if (const Reward* gear = FindReward(&Reward::IsNft)) {
        auto model = gear::GearModelInfo::Instance()->FindGearAnyCase(gear->Name.Or(gear->TemplateName));
        // An NFT whose model is unknown ends the search with an empty address, even if a loot box
        // follows.
        return model ? model->GetGearIconURL().Str() : "";
    }
    if (const Reward* lootBox = FindReward(&Reward::IsLootBox))
        return api::AppModule::GetAssetUrl(lootBox->LootBoxPicture());
    const Reward* currency = FindReward(&Reward::IsCurrency);
    if (!currency) return "";
    const Text& name = currency->CurrencyType.IsEmpty() ? currency->CurrencyCode : currency->CurrencyType;
    return api::AppModule::GetAssetUrl("currencies/" + name + ".png");
}

}
