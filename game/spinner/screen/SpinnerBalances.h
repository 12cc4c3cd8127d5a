#pragma once

#include "engine/ui/Label.h"
#include "game/rewards/flight/RewardCurrencyDestinations.h"

namespace spinner {

/// The player's coins and tickets beside the wheel, since the lobby's header is out of sight.
class SpinnerBalances : public Component {
public:
    Ref<Label> coins, tickets;

    static Ref<SpinnerBalances> Make(SceneObject& row);
    RewardCurrencyDestinations Destinations() const;

    void OnLateFrame() override;
};

}
