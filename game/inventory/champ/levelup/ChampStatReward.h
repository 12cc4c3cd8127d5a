#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/rewards/pages/MarqueeRewardBase.h"

namespace character {

/// How much stronger a champ has become in one respect. Any part may be absent.
class ChampStatReward : public rewards::MarqueeRewardBase {
public:
    Ref<Image> statIcon;
    Ref<Label> statNameText, effectedStatText;

    void UpdateStatData();

protected:
    void PopulateRewardData() override { UpdateStatData(); }
};

/// Another place for a recruit. It shows what its template holds.
class ChampUpgradeRecruitSlotReward : public rewards::MarqueeRewardBase {};

}
