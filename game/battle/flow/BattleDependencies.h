#pragma once

#include "game/Game.h"

namespace gameContent {
struct BattleEvent;
struct GameData;
}
namespace messaging {
class IMessageService;
}
namespace wallet_and_xp {
class IUserWalletService;
}

namespace battle {

/// What the lobby hands to a battle flow, which keeps it to its end.
struct BattleDependencies {
    std::shared_ptr<gameContent::BattleEvent> battleEvent;
    std::shared_ptr<gameContent::GameData> gameData;
    Ref<messaging::IMessageService> messageService;
    std::shared_ptr<wallet_and_xp::IUserWalletService> userWalletService;
};

/// From where, and when, a battle flow was started.
struct TriggerInfo {
    /// "playground", "contest" or "fue".
    std::string trigger;
    /// The event's first placement.
    std::string sectionName;
    /// Server time.
    int64_t flowInitiationTime = 0;
};

/// What all analytics events of a tutorial say.
struct CommonBiInfo {
    OrderedMap<std::string, std::string> commonBiString;
    OrderedMap<std::string, float> commonBiFloat;
    OrderedMap<std::string, int32_t> commonBiInt;
};

}
