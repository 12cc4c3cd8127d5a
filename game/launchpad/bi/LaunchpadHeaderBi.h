#pragma once

#include <string>

#include "game/bi/BiTables.h"
#include "game/wallet_and_xp/data/ShardType.h"

namespace launchpad {

/// What the lobby's header shows, and what the player taps there.
class LaunchpadHeaderBi : public BiEvent {
public:
    LaunchpadHeaderBi() : BiEvent("top_menu") {}

    void SendEventOnClick(const std::string& actionName);
    void SendHeaderViewOpen();
    /// It carries the real balance of the event before it.
    void SendHeaderStatusChange(int32_t walletBalance);
    void SendShardsScreenViewOpen();

    static int32_t GetShardBalance(wallet_and_xp::ShardType shardType);
    static std::string GetShardsJson();
};

}
