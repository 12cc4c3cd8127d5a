#pragma once

#include <memory>
#include <string>

#include "engine/render/Sprite.h"
#include "game/wallet_and_xp/currency/WheelConfigModel.h"

namespace spinner {

/// What the popup shows of a reward that was won.
struct SpinnerRewardData {
    /// Only shown for a jackpot, the final reward, or when there is nothing to collect.
    std::string Header;
    std::string Message;
    std::shared_ptr<Sprite> Icon;
    bool IsRewardAvailable = false, IsMultiplierReward = false, IsMegaReward = false;
    std::string MultiplierText;
    std::shared_ptr<Sprite> MultiplierSprite;
    WheelConfigModel::Slot WheelSlot;
    /// The label of the button for a video, which is hidden without one, and the text below it.
    std::string watchAdCta, watchAdtext;
};

}
