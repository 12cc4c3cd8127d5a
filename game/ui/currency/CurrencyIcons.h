#pragma once

#include <string>

#include "engine/app/Global.h"
#include "engine/data/Text.h"
#include "engine/event/Event.h"
#include "engine/ui/Image.h"
#include "game/core/data/RewardsList.h"

namespace ui {

/// Where widgets ask for the icon of a reward or currency.
struct CurrencyIcons {
    /// Reward type, currency, a loot box's name or none, and the image that gets it. The wallet listens; without it the
    /// image keeps its picture.
    static inline Global<Event<gameContent::RewardType, const std::string&, const Text&, Ref<Image>>> LoadCurrencyIcon;
};

}
