#pragma once

#include <optional>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/animation/Gradient.h"
#include "engine/data/Enum.h"
#include "engine/data/JsonType.h"
#include "engine/math/Color.h"
#include "game/Namespaces.h"

namespace ui {

using ThemeEntry = std::variant<Color, std::vector<Color>, Gradient>;

/// What stands for an entry that the theme lacks: transparent black, no colours, a gradient that changes nothing.
template <class T>
T NoEntry() {
    if constexpr (std::is_same_v<T, Color>)
        return {0, 0, 0, 0};
    else
        return {};
}

/// The entries of a theme, by the names of its fields.
ENUM(ThemeColor, generalTextColor, generalTextColor02, generalTextColor03, subTitleTextColor, errorTextColor,
     commonBGGradient, plainBGColor, bgGradient01, bgGradient02, bgPopupColor, dotsColor, dotsColorLight,
     profileBlocksColor, updatedTextColor)

/// The colours that screens name instead of having their own.
class Theme {
public:
    Color generalTextColor;
    Color generalTextColor02;
    Color generalTextColor03;
    Color subTitleTextColor;
    Color errorTextColor;
    Color updatedTextColor;
    std::vector<Color> commonBGGradient;
    Color plainBGColor;
    Gradient bgGradient01;
    std::vector<Color> bgGradient02;
    Color bgPopupColor;
    Color dotsColor;
    Color dotsColorLight;
    Color profileBlocksColor;

    /// By the exact name of its field.
    std::optional<ThemeEntry> Find(std::string_view name) const;
};

}

/// In the settings a colour is "#RRGGBB" or "#RRGGBBAA", and a gradient a list of them at even distances.
template <>
struct engine::JsonTypeOf<ui::Theme> {
    static void Read(void* theme, const Json& json);
    static void Write(const void* theme, JsonWriter& writer, FieldOptions options);
    static constexpr JsonType value{Read, Write};
};
