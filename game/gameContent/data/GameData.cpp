/*
 * Works out a game's effective settings. Mode gives the selected mode's overrides or an empty set,
 * so callers can fall back to the game's value or a fixed default without checking for a mode
 * first.
 */
#include "game/gameContent/data/GameData.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/utilities/Version.h"

namespace gameContent {

// The reference points into the selected mode and must not be kept after another one is selected.
const OverridablePlatformGameModeData& GameData::Mode() const {
    static const OverridablePlatformGameModeData none;
    bool hasOne = selectedGameModeData && selectedGameModeData->overridablePlatformGameModeData;
    return hasOne ? *selectedGameModeData->overridablePlatformGameModeData : none;
}

bool GameData::HasValidAppVersion() const {
    auto highest = Version::Parse(platformData.maxAppVersion);
    // The minimum is checked by EngineData, the maximum here.
    return EngineData::IsValidVersion(platformData.minAppVersion) &&
           Version::Parse(DeviceUtils::GetAppVersion()) <= highest;
}

Color GameData::GameColor() const {
    Color color;
    return Color::FromHtml(Mode().gameColor, color) ? color : Color{1, 1, 1};
}

std::string GameData::BannerImage() const {
    if (const auto& images = Mode().imageDataList) {
        auto banner = std::ranges::find(*images, Text("img_5x4"), &ImageData::type);
        // A banner entry without an address counts as missing and leads to the default picture.
        if (banner != images->end() && !banner->url.IsNone()) return banner->url;
    }
    return Constant::STATIC_CONTENT_URL() + "/banners/default.png";
}

gameInteraction::PellmarGameData GameData::GetPayloadForMessaging() const {
    const PlatformAssetData* place = engineData.AssetData();
    return place ? place->GetPayloadForMessaging() : gameInteraction::PellmarGameData();
}

bool GameData::IsEligibleForTutorials() const {
    return GetTutorialType() == TutorialType::InGame ||
           (GetTutorialType() == TutorialType::Slide && !gameControlParams.tutorialData.slideUrls.empty());
}

const std::vector<int32_t>& GameData::PlayerCountPreferences() const {
    // A list that the mode gives replaces the game's, even when it is empty.
    return Mode().playerCountPreferences ? *Mode().playerCountPreferences : supportedPlayerCounts;
}

std::vector<int32_t> GameData::GetBotLevelRange() const {
    // A missing configuration and a missing range both give levels 1 to 4. A range that is present
    // but empty stays empty.
    return matchMakingConfig.value_or(MatchMakingConfig()).botLevelRange.value_or(std::vector{1, 2, 3, 4});
}

std::vector<int32_t> GameData::GetDifficultyLevelRange() const {
    return matchMakingConfig.value_or(MatchMakingConfig()).difficultyLevelRange.value_or(std::vector{0, 1, 2, 3, 4});
}

}
