#pragma once

#include <functional>
#include <memory>

namespace gameContent {
struct BattleEvent;
}

namespace tournament {

struct BattleSessionResult;

/// What a tap on Play does. It gets the standings, which may be null, the event, and whether the player can't pay.
using OnEventStart =
    std::function<void(std::shared_ptr<BattleSessionResult>, std::shared_ptr<gameContent::BattleEvent>, bool)>;

}
