#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Color.h"

namespace engine {

/// A text with tags, taken apart. Only tags that labels know are taken out; "<3" stays.
struct RichText {
    struct Style {
        bool bold = false, italic = false, underlined = false;
        bool operator==(const Style&) const = default;
    };
    struct Character {
        char32_t code;
        /// Of the link that it belongs to, or -1.
        int link = -1;
        /// In place of the label's.
        std::optional<Color> color;
        Style style;
        /// Of a small picture: its name or number.
        std::string sprite;
    };
    /// Stands for a small picture inside the text.
    static constexpr char32_t Picture = 0xFFFC;

    std::vector<Character> characters;
    std::vector<std::string> linkIds;

    static RichText Parse(std::string_view text);
    /// Without tags and pictures.
    std::string Plain() const;
};

}
