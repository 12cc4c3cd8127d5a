#pragma once

#include "engine/ui/Image.h"
#include "game/inventory/champ/scrap/ScrapPopup.h"

namespace inventory {
class GearReward;
}

namespace character {

/// Asks whether a piece of gear is to be scrapped. Then `GearEvents::OnGearScrapConfirm` tells.
class GearScrapPopup : public ScrapPopup {
public:
    static constexpr const char* Template = "popups/gear_scrap";

    Ref<Image> gearImage;
    Ref<inventory::GearReward> gearRewardTemplate;

    using ScrapPopup::Show;
    void Show(const Item& gear, const std::string& triggerSource);

protected:
    void AddReward(const ScrapReward& reward, const Ref<SceneObject>& row) override;
    Keep Keeper() const override;
};

}
