/*
 * Fits the general scrap animation to a champ, whose shards lie in a single grid. The overrides
 * are steps for ScrapAnimationHandler: they gather the icons of both reward rows in the grid,
 * change its cell size and spacing, and switch the layout off.
 */
#include "game/inventory/champ/scrap/ChampScrapAnimationHandler.h"

#include "engine/tween/Tween.h"
#include "game/ui/OptionalParts.h"

namespace character {

void ChampScrapAnimationHandler::Initialize() {
    // Either background may be absent. The copy takes the look of the original before the base
    // sets up.
    if (champAnimBg && champBg) {
        champAnimBg->color = champBg->color;
        SetPartEnabled(champAnimBg, champBg->Enabled());
    }
    ScrapAnimationHandler::Initialize();
}

void ChampScrapAnimationHandler::SetRewardsHolderVisibility(bool enable) {
    ScrapAnimationHandler::SetRewardsHolderVisibility(enable);
    // Stays at 0 whatever the argument, so showing the rewards doesn't show the shards as well.
    shardsHolderCanvasGroup->alpha = 0;
}

void ChampScrapAnimationHandler::InstantiateRewardShardIconsToAnimate() {
    // Icons left from an earlier run would otherwise be added to.
    DestroyChildren(&shardsGridLayout->Owner());
    AddShardIcons(scrapRewardHolderRow1, &shardsGridLayout->Owner());
    AddShardIcons(scrapRewardHolderRow2, &shardsGridLayout->Owner());
}

void ChampScrapAnimationHandler::StartDisplayShardSizeTween() {
    Tween::To(shardsGridLayout, &GridLayout::cellSize, Vec2(shardsTargetSize), shardAnimDuration);
}

TweenSequence ChampScrapAnimationHandler::GetShardSpacingAnimSequence() {
    // The one value goes for both directions, and the tween lasts as long as the one of the cell
    // size.
    return TweenSequence().Insert(0, Tween::To(shardsGridLayout, &GridLayout::spacing,
                                               Vec2(shardAnimTargetHorizontalSpacing), shardAnimDuration));
}

// A layout that is on would keep setting the icons back into their cells.
void ChampScrapAnimationHandler::DisableShardLayouts() { SetPartEnabled(shardsGridLayout, false); }

}
