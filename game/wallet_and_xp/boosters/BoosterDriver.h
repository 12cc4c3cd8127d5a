#pragma once

#include "engine/scene/SceneObject.h"
#include "game/wallet_and_xp/boosters/IBoosterDriver.h"

namespace wallet_and_xp {

/// Makes the purchase for the booster card on its object.
class BoosterDriver : public Component, public IBoosterDriver {
public:
    Routine BuyBooster(BoosterData boosterData) override;
};

}
