#pragma once

#include "game/inventory/cards/NewNftBannerInfo.h"

namespace marketplace {

/// Marks what was listed not long ago, for everybody and each time; the remote setting "new_item_duration" says for how
/// many seconds.
class MarketplaceNewNftBannerInfo : public inventory::NewNftBannerInfo {
public:
    /// In the corner of a picture.
    static Ref<MarketplaceNewNftBannerInfo> Make(SceneObject& frame);

    void Initialize(const character::Item& record, bool additionalConditionMet) override;
    void MarkSeen() override {}
};

}
