#pragma once

#include <optional>
#include <vector>

#include "game/gameContent/data/BotConfig.h"

namespace gameContent {

ENUM(GameMode, BATTLE)
ENUM(ReleaseState, LIVE, BETA, ADMIN, DISABLED)

struct ImageData {
    /// "img_5x4" is the banner.
    Text type;
    Text url;
    Text aspectRatio;
};
RECORD(ImageData, type, url, aspectRatio)

struct TextAttribute {
    int32_t prefixView = 0;
    Text text;
    bool isHtmlString = false;
};
RECORD(TextAttribute, prefixView, text, isHtmlString)

struct BannerRulesText {
    Text title, subtitle, subtitleColor, backgroundColor;
    int32_t spaceGap = 0;
    std::vector<TextAttribute> textAttributes;
    Text buttonText, textColor, smallDescription;
    std::optional<float> messageTextSize;

    /// The attributes as paragraphs, each behind its dot, dash or number.
    std::string ListRules() const;
};
RECORD(BannerRulesText, title, subtitle, subtitleColor, backgroundColor, spaceGap, textAttributes, buttonText,
       textColor, smallDescription, messageTextSize)

/// What a mode, or an event for its matches, says otherwise than the game.
struct OverridablePlatformGameModeData {
    Text displayName;
    std::optional<std::vector<ImageData>> imageDataList;
    /// JSON text for the game's own features.
    Text gameSpecificParams;
    Text gameColor;
    std::optional<int32_t> roundCount;
    std::optional<int32_t> duration;
    std::optional<std::vector<int32_t>> playerCountPreferences;
    Text rulesText;
    std::optional<BannerRulesText> bannerRulesText;
    Text winQualificationJson;
    Text socialConfig;
    std::optional<bool> botsEnabled;
    std::optional<BotConfig> botConfig;
    std::optional<int32_t> difficultyMinLevel;
    std::optional<int32_t> difficultyMaxLevel;

    /// Takes what the other one has, but for the rules banner and the win qualification.
    void Copy(const OverridablePlatformGameModeData& other);
};
RECORD(OverridablePlatformGameModeData, displayName, imageDataList, gameSpecificParams, gameColor, roundCount, duration,
       playerCountPreferences, rulesText, bannerRulesText, winQualificationJson, socialConfig, botsEnabled, botConfig,
       difficultyMinLevel, difficultyMaxLevel)

/// One way to play a game.
struct GameModeData {
    GameMode gameMode = GameMode::BATTLE;
    ReleaseState releaseState = ReleaseState::LIVE;
    std::optional<OverridablePlatformGameModeData> overridablePlatformGameModeData;

    /// Stays for later matches, too.
    void PopulateEventOverride(const OverridablePlatformGameModeData& eventOverride);
};
RECORD(GameModeData, (gameMode, ByName), (releaseState, ByName), overridablePlatformGameModeData)

}
