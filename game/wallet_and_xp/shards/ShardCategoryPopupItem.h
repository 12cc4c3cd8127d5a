#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/core/time/TimerStatusDisplay.h"
#include "game/wallet_and_xp/shards/ShardsConfig.h"

namespace wallet_and_xp {

/// One category in the shard tooltip: its kinds of shards or, when it is dynamic, the time until the season ends.
class ShardCategoryPopupItem : public Component {
public:
    static constexpr const char *EXPIRED = "Expired", *EXPIRES_IN_FORMAT = "Expires in {0}";
    static constexpr float DISABLED_ALPHA = 0.5f;

    Ref<Label> titleText;
    /// The countdown's text; may be absent.
    Ref<Label> secondaryTitleText;
    Color secondaryTitleTextColor{0, 0, 1, 1};
    /// An object with a `ShardTypePopupItem`, which is copied into `parent`.
    Ref<SceneObject> shardTypeItemTemplate, parent;
    Ref<TimerStatusDisplay> timerStatusDisplay;
    /// May be absent.
    Ref<CanvasGroup> canvasGroup;

    void Initialize(const ShardCategoryData& category);
    /// Removes its kinds of shards.
    void Reset();
    const ShardCategoryData& CategoryData() const { return categoryData; }

    void OnCreated() override;

private:
    void SetUpSecondaryTitle();
    void OnCountdownEnded();
    Routine SetUpAgain();
    void EndSeason();

    std::vector<Ref<SceneObject>> currentShardTypeItems;
    ShardCategoryData categoryData;
    Running settingUp_;
};

}
