/*
 * Lays one set of mode settings over another and writes out banner rules as text. A value that the
 * other set lacks leaves the present one alone.
 */
#include "game/gameContent/data/GameModeData.h"

namespace gameContent {

namespace {

void Take(Text& own, const Text& other) {
    if (!other.IsNone()) own = other;
}
template <class T>
void Take(std::optional<T>& own, const std::optional<T>& other) {
    // Presence counts, not content: 0, false or an empty list also replaces the old value, and
    // lists are replaced whole.
    if (other) own = other;
}

}

std::string BannerRulesText::ListRules() const {
    std::string body;
    for (int number = 1; const TextAttribute& rule : textAttributes) {
        body += rule.prefixView == 0 ? ". " : rule.prefixView == 1 ? "- " : Fill("{0}. ", number);
        body += rule.text.Str() + "\n\n";
        // Counts dotted and dashed rules as well, so prefixes 2, 0, 2 give "1. ", ". ", "3. ".
        ++number;
    }
    return body;
}

void OverridablePlatformGameModeData::Copy(const OverridablePlatformGameModeData& other) {
    Take(displayName, other.displayName);
    Take(imageDataList, other.imageDataList);
    Take(gameSpecificParams, other.gameSpecificParams);
    Take(gameColor, other.gameColor);
    Take(roundCount, other.roundCount);
    Take(duration, other.duration);
    Take(playerCountPreferences, other.playerCountPreferences);
    Take(rulesText, other.rulesText);
    Take(socialConfig, other.socialConfig);
    Take(botsEnabled, other.botsEnabled);
    Take(botConfig, other.botConfig);
    Take(difficultyMinLevel, other.difficultyMinLevel);
    Take(difficultyMaxLevel, other.difficultyMaxLevel);
}

void GameModeData::PopulateEventOverride(const OverridablePlatformGameModeData& eventOverride) {
    // A mode without overrides needs an empty set to copy into.
    if (!overridablePlatformGameModeData) overridablePlatformGameModeData.emplace();
    overridablePlatformGameModeData->Copy(eventOverride);
}

}
