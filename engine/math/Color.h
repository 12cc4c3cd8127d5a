#pragma once

#include <string>
#include <string_view>

namespace engine {

/// A colour with its opacity, each channel 0..1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    bool operator==(const Color&) const = default;
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    /// From "#RRGGBB", "#RRGGBBAA", "#RGB" or a basic colour name; false leaves all channels 0.
    static bool FromHtml(std::string_view text, Color& out);
    /// "RRGGBB" and "RRGGBBAA", upper case.
    std::string ToHtmlRgb() const;
    std::string ToHtmlRgba() const;
};

/// t is clamped to 0..1.
Color Lerp(Color a, Color b, float t);

}
