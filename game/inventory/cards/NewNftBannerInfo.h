#pragma once

#include "game/character/ItemList.h"
#include "game/ui/widgets/NewBannerInfo.h"

namespace inventory {

/// Marks the card of a champ, pass or gear item that the player hasn't looked at yet.
class NewNftBannerInfo : public NewBannerInfo {
public:
    character::Item nftInfoData;

    using NewBannerInfo::Initialize;
    virtual void Initialize(const character::Item& record, bool additionalConditionMet);
    /// What is for sale stays marked.
    void MarkSeen() override;
};

}
