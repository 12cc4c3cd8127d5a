#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"
#include "game/common/gameInteraction/PellmarGameData.h"

namespace gameContent {

/// Only an `ENGINE` game has content to download.
ENUM(EngineType, WEB, ENGINE)

/// Where a game's content lies for apps from one version on.
struct PlatformAssetData {
    /// Of the catalogue.
    Text url;
    /// Of the main scene.
    Text addressableName;
    std::optional<std::vector<std::string>> addressableLabels;
    Text minAppVersion;

    gameInteraction::PellmarGameData GetPayloadForMessaging() const {
        return {url, addressableName, addressableLabels};
    }
};
RECORD(PlatformAssetData, url, addressableName, addressableLabels, minAppVersion)

/// Where it lies for all other apps.
struct AssetData {
    Text iosUrl;
    Text androidUrl;
    int32_t version = 0;
    Text addressableName;
    std::optional<std::vector<std::string>> addressableLabels;

    gameInteraction::PellmarGameData GetPayloadForMessaging() const {
        return {androidUrl, addressableName, addressableLabels};
    }
};
RECORD(AssetData, iosUrl, androidUrl, version, addressableName, addressableLabels)

/// How a game's content is found.
struct EngineData {
    EngineType engineType = EngineType::WEB;
    std::vector<PlatformAssetData> iosData;
    std::vector<PlatformAssetData> androidData;
    std::optional<gameContent::AssetData> assetData;
    /// What `AssetData` has chosen.
    mutable std::optional<PlatformAssetData> platformAssetData;

    /// The place for this app, chosen at the first call; null when there is none. The first place that any game
    /// chooses becomes the remote load path.
    const PlatformAssetData* AssetData() const;
    /// The first of `androidData` that this app may use.
    std::optional<PlatformAssetData> GetAssetData() const;
    static bool IsValidVersion(std::string_view minAppVersion);
};
RECORD(EngineData, engineType, iosData, androidData, assetData, platformAssetData)

}
