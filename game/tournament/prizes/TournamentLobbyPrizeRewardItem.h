#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/data/RewardsList.h"

namespace tournament {

/// One prize: a picture above its amount.
class TournamentLobbyPrizeRewardItem : public Component {
public:
    Ref<Image> icon;
    Ref<SceneObject> rewardValueRoot;
    Ref<Label> rewardValueText;

    /// Inactive until it is given a prize, so it also serves as a template to `Clone`.
    static Ref<TournamentLobbyPrizeRewardItem> Make(SceneObject& parent, Vec2 size = {112, 76});

    /// A loot box shows no amount.
    virtual void Initialize(const std::string& rewardValue, gameContent::RewardType type,
                            const std::string& currencyType, const std::string& lootBoxName);
    void SetGearReward(const std::string& url);
    Ref<Image> Icon() const { return icon; }
};

}
