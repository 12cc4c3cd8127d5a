/*
 * Fills the row for one raised stat from the reward data: icon, name and a gain such as "+12", cut
 * to a whole number.
 */
#include "game/inventory/champ/levelup/ChampStatReward.h"

#include "game/inventory/champ/stats/CharacterStatType.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Style.h"

namespace character {

void ChampStatReward::UpdateStatData() {
    if (auto strength = ParseEnum<CharacterStatType>(rewardData.DisplayName.Str()))
        SetSprite(statIcon, NamedPicture(PictureOf(*strength)));
    // Both texts are written or neither.
    if (!statNameText || !effectedStatText) return;
    statNameText->text = rewardData.DisplayName.Str();
    effectedStatText->text = Fill("+{0}", static_cast<int>(rewardData.amount));
}

}
