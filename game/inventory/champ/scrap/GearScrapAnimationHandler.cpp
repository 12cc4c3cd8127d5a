/*
 * Supplies the gear steps of the break-up that ScrapAnimationHandler runs: it copies the reward
 * icons into two rows, then grows and spreads them at the same time. The base switches the layouts
 * off through DisableShardLayouts before the icons fly.
 */
#include "game/inventory/champ/scrap/GearScrapAnimationHandler.h"

#include "engine/tween/Tween.h"
#include "game/ui/OptionalParts.h"

namespace character {

void GearScrapAnimationHandler::OnScrapItemImageScaleAnimComplete() {
    ScrapAnimationHandler::OnScrapItemImageScaleAnimComplete();
    SetVisible(scrapItemImageAnimHolder, false);
}

// Row 1 goes before row 2 because the base pairs icons and cards by index, and its list of cards
// has the same order. With 3 and 2 cards, icon 3 belongs to the first card of row 2.
void GearScrapAnimationHandler::InstantiateRewardShardIconsToAnimate() {
    for (const auto& row : {shardsRow1Layout, shardsRow2Layout}) DestroyChildren(&row->Owner());
    AddShardIcons(scrapRewardHolderRow1, &shardsRow1Layout->Owner());
    AddShardIcons(scrapRewardHolderRow2, &shardsRow2Layout->Owner());
}

void GearScrapAnimationHandler::StartDisplayShardSizeTween() {
    for (const Ref<Image>& icon : listOfDisplayShards) Tween::Size(icon, Vec2(shardsTargetSize), shardAnimDuration);
}

// All three start at 0 and last shardAnimDuration, like the size tween, so the icons are fully
// grown when the base goes on.
TweenSequence GearScrapAnimationHandler::GetShardSpacingAnimSequence() {
    auto spread = [&](const auto& layout, float spacing) {
        return Tween::To(layout, &LinearLayout::spacing, spacing, shardAnimDuration);
    };
    return TweenSequence()
        .Insert(0, spread(shardsLayout, shardAnimTargetVerticalSpacing))
        .Insert(0, spread(shardsRow1Layout, shardAnimTargetHorizontalSpacing))
        .Insert(0, spread(shardsRow2Layout, shardAnimTargetHorizontalSpacing));
}

void GearScrapAnimationHandler::DisableShardLayouts() {
    SetPartEnabled(shardsLayout, false);
    SetPartEnabled(shardsRow1Layout, false);
    SetPartEnabled(shardsRow2Layout, false);
}

}
