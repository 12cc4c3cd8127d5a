#pragma once

#include "engine/ui/HorizontalLayout.h"
#include "engine/ui/VerticalLayout.h"
#include "game/inventory/champ/scrap/ScrapAnimationHandler.h"

namespace character {

/// The rewards of a piece of gear spread out in the two rows in which they will stand.
class GearScrapAnimationHandler : public ScrapAnimationHandler {
public:
    Ref<VerticalLayout> shardsLayout;
    Ref<HorizontalLayout> shardsRow1Layout, shardsRow2Layout;

protected:
    void OnScrapItemImageScaleAnimComplete() override;
    void InstantiateRewardShardIconsToAnimate() override;
    void StartDisplayShardSizeTween() override;
    TweenSequence GetShardSpacingAnimSequence() override;
    void DisableShardLayouts() override;
};

}
