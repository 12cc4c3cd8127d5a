/*
 * Makes a fixed number of places once and reuses them for whatever bundle the card shows. `Show`
 * fills as many as there are rewards and hides the others, so nothing remains of a former item.
 */
#include "game/shop/cards/ContentsRow.h"

#include "game/rewards/RewardHelper.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"

namespace shop {

Ref<ContentsRow> ContentsRow::Make(SceneObject& parent) {
    SceneObject& row = Row(parent, {.gap = 16});
    return row.Add<ContentsRow>([&](ContentsRow& contents) {
        for (size_t i = 0; i < Places; ++i) {
            SceneObject& place = Row(row, {.gap = 4});
            contents.places.push_back({Icon(place, "", 48), WriteLine(place, "", Normal)});
        }
    });
}

void ContentsRow::Show(const std::vector<gameContent::Reward>& rewards) {
    Owner().SetActive(rewards.size() > 1);
    for (size_t i = 0; i < Places; ++i) {
        bool isUsed = i < rewards.size();
        // The icon and its amount share a row, so hiding the icon's parent hides both. With three
        // rewards, places 0 to 2 show and place 3 hides.
        places[i].icon->Owner().Parent()->SetActive(isUsed);
        if (!isUsed) continue;
        gameContent::Reward reward = rewards[i];
        places[i].amount->text = rewards::RewardHelper::AmountText(static_cast<float>(reward.Amount));
        wallet_and_xp::CurrencyIconConfig::Instance()->LoadCurrencyIcon(reward, places[i].icon);
    }
}

}
