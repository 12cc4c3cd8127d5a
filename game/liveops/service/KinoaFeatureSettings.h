#pragma once

#include "engine/data/Json.h"
#include "game/Namespaces.h"

namespace liveops {

/// One entry of the settings that the live-ops network holds for the game.
struct KinoaFeatureSettings {
    OrderedMap<std::string, Json> AdditionalData;
    Text CurrencyType;
    int64_t CurrencyAmount = 0;

    void AddOrUpdateAdditionalData(const std::string& key, Json value) { AdditionalData[key] = std::move(value); }
    /// Whether it was there.
    bool RemoveAdditionalData(const std::string& key) { return AdditionalData.Erase(key); }
};

}
