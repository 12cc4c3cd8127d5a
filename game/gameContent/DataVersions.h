#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/app/Global.h"
#include "engine/data/Enum.h"
#include "game/Namespaces.h"

namespace gameContent {

/// The tables that the server publishes, each with a version of its own.
ENUM(StaticDataTypes, EVENTS, CHARACTER_FEE_REWARD_CONFIG, NFT_TEMPLATE, STATIC_DATA_VERSION, CASH_PRODUCT, TOURNAMENTS,
     GAME_DATA, APP_PARAMS, BATTLES, LEVEL_REWARDS, SALE, CHALLENGES, LEVEL_REWARDS_V2, NFT_OWNED_EVENT,
     CHALLENGELEADERBOARD, REMOTE_CONFIG_KEY_VALUE_PAIRS, UI_THEME, SUBSCRIPTIONS, ADS_PLACEMENTS, TRANSLATION,
     SHOP_PLACEMENTS, CURRENCY_METADATA, SHOP_ITEM, AB_TEST_VARIANT_DATA, STORY_MODE)

/// Which version of each table is on the device, and which one the server has. `VersionDataUseCase` takes the place of
/// this one, with which nothing needs fetching.
class DataVersions {
public:
    static inline Global<std::shared_ptr<DataVersions>> Current{[] { return std::make_shared<DataVersions>(); }};

    virtual ~DataVersions() = default;
    virtual bool ShouldFetchFromRemote(StaticDataTypes) const { return false; }
    virtual std::string GetLocalVersion(StaticDataTypes) { return "-1"; }
    virtual std::string GetRemoteVersion(StaticDataTypes) const { return "0"; }
    virtual void SaveVersionToDisk(StaticDataTypes, int64_t) {}
};

}
