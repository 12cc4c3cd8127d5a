#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/data/Text.h"
#include "engine/text/Strings.h"
#include "game/Namespaces.h"

namespace character {
struct Attribute;
struct CharacterModelInfoData;
}
namespace gameContent {
enum class EventSelectModeType;
enum class EventTier;
enum class GameResult;
enum class PlacementLocation;
enum class SelectModeType;
}

namespace core {

/// What screens, analytics and the server call modes, results and champs.
class EnumExtensions {
public:
    /// The text beside the member in its ENUM_WITH_TEXTS; none when it has none.
    template <ListedEnum E>
    static Text ToBiString(E value) {
        std::string_view text = EnumText(value);
        return text.empty() ? Text::None() : Text(text);
    }

    // Modes. A value without an answer throws std::out_of_range.

    static std::string GetDisplayName(gameContent::SelectModeType modeType);
    static std::string GetDisplayName(gameContent::EventSelectModeType modeType);
    static std::string GetDisplayName(gameContent::EventTier tier);
    static gameContent::PlacementLocation GetPlacementLocation(gameContent::SelectModeType modeType);
    static gameContent::PlacementLocation GetPlacementLocation(gameContent::EventSelectModeType modeType);
    static gameContent::SelectModeType GetGameMode(gameContent::PlacementLocation location);
    static gameContent::EventSelectModeType GetEventGameMode(gameContent::PlacementLocation location);

    // For analytics. A champ without what is asked for reads "-1".

    static std::string GetResultState(gameContent::GameResult gameResult);
    /// "racket:id,feet:id"
    static std::string GetEquippedGearIds(const character::CharacterModelInfoData& characterModel);
    static int GetEquippedGearCount(const character::CharacterModelInfoData& characterModel);
    /// "id:grade,id:grade"
    static std::string GetGearGrades(const character::CharacterModelInfoData& modelInfoData);
    /// What is always on: "player power : 4%,player crit : 2%"
    static std::string GetGearStatsConfig(const character::CharacterModelInfoData& gearInfoData);
    /// A JSON array, as long as the values are numbers.
    static std::string GetCharacterStatsString(const character::CharacterModelInfoData& characterModelInfoData);
    /// "Style : Server,Mood : Sunny,"
    static std::string GetAttributesString(const std::vector<character::Attribute>& attributes);

    static std::string RemoveHTMLTags(std::string_view text) { return StripTags(text); }
};

}
