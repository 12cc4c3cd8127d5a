#pragma once

#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ui/popup/HeaderTooltip.h"

namespace wallet_and_xp {

/// The texts of the tooltip's second page, from the remote settings.
struct ShardToolTipData {
    std::string shardSummary;
    std::vector<std::string> shardUsage;
    std::string shardLockTipsTitle;
    std::vector<std::string> shardsLockTips;
};
RECORD(ShardToolTipData, shardSummary, shardUsage, shardLockTipsTitle, shardsLockTips)

ENUM(ShardTooltipState, Closing, Shards, Info)

/// Lists the player's shards below their counter; a second page tells what they are for.
class ShardCurrencyTooltip : public HeaderTooltip {
public:
    /// The page of texts and the page of balances.
    Ref<SceneObject> descriptionGroupParent, shardsGroupParent;
    Ref<Label> descriptionSummaryText, descriptionUsageText, descriptionHowToGetText;
    /// An object with a `ShardCategoryPopupItem`, which is copied into `dynamicShardsParent`. That is shown only when
    /// one of the categories is dynamic.
    Ref<SceneObject> shardCategoryItemTemplate, dynamicShardsParent;
    Ref<Button> infoButton, viewShardsButton;

    /// Inactive, below a counter; `side` is that of `MakeHeaderTooltipCard`.
    static Ref<ShardCurrencyTooltip> Make(SceneObject& counter, float side = 1);

    void Show();
    /// Does nothing while the page changes.
    void Hide();
    bool IsTransitioningState() const { return transitioningState; }

    void OnCreated() override;

private:
    void TurnTo(ShardTooltipState state);
    void TurnToInfo() { TurnTo(ShardTooltipState::Info); }
    void TurnToShards() { TurnTo(ShardTooltipState::Shards); }
    void ShowPage();
    void BuildCategoryItems();
    void ClearCategoryItems();

    ShardTooltipState currentState = ShardTooltipState::Closing;
    bool transitioningState = false;
    std::vector<Ref<SceneObject>> currentShardCategoryItems;
};

}
