#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/wallet_and_xp/shards/ShardsConfig.h"

namespace wallet_and_xp {

/// How many shards of one kind the player has.
class ShardTypePopupItem : public Component {
public:
    Ref<Label> valueText;
    Ref<Image> icon;
    Ref<SceneObject> timerIcon;

    void Initialize(const ShardCategoryData& category, const ShardTypeData& type);
};

}
