/*
 * Turns text into colour channels and back, and blends colours. FromHtml looks a name up in the
 * table and calls itself with the hex form found there, so names and hex text share one parser.
 */
#include "engine/math/Color.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>

namespace engine {

namespace {

constexpr std::pair<std::string_view, std::string_view> names[] = {
    {"red", "#FF0000"},       {"cyan", "#00FFFF"},    {"blue", "#0000FF"},   {"darkblue", "#0000A0"},
    {"lightblue", "#ADD8E6"}, {"purple", "#800080"},  {"yellow", "#FFFF00"}, {"lime", "#00FF00"},
    {"fuchsia", "#FF00FF"},   {"magenta", "#FF00FF"}, {"white", "#FFFFFF"},  {"silver", "#C0C0C0"},
    {"grey", "#808080"},      {"gray", "#808080"},    {"black", "#000000"},  {"orange", "#FFA500"},
    {"brown", "#A52A2A"},     {"maroon", "#800000"},  {"green", "#008000"},  {"olive", "#808000"},
    {"navy", "#000080"},      {"teal", "#008080"},    {"aqua", "#00FFFF"},
};

int HexDigit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    return -1;
}

// Clamping keeps each channel within two hex digits: 0.5 gives 127.5, rounded to 128 and written
// as 80, while 1.7 gives FF.
int ToByte(float channel) { return static_cast<int>(std::nearbyint(std::clamp(channel, 0.0f, 1.0f) * 255.0f)); }

}

bool Color::FromHtml(std::string_view text, Color& out) {
    // Cleared first, and written again only after the last digit has passed, so a failure halfway
    // leaves no partial colour.
    out = {0, 0, 0, 0};
    // The match is exact: "red" is found, "Red" is not and then fails for want of a #.
    for (auto [name, value] : names)
        if (name == text) return FromHtml(value, out);
    if (text.empty() || text[0] != '#') return false;

    text.remove_prefix(1);
    bool shortForm = text.size() == 3 || text.size() == 4;
    if (!shortForm && text.size() != 6 && text.size() != 8) return false;
    // Opacity starts at 1 for the forms that carry only three channels.
    float channels[4] = {0, 0, 0, 1};
    size_t width = shortForm ? 1 : 2;
    for (size_t i = 0; i < text.size() / width; ++i) {
        // In the short form both indices hit the same digit, which doubles it: "8" becomes 8 * 16
        // + 8 = 136, just as "88" does.
        int high = HexDigit(text[i * width]), low = HexDigit(text[i * width + width - 1]);
        if (high < 0 || low < 0) return false;
        channels[i] = static_cast<float>(high * 16 + low) / 255.0f;
    }
    out = {channels[0], channels[1], channels[2], channels[3]};
    return true;
}

std::string Color::ToHtmlRgb() const { return fmt::format("{:02X}{:02X}{:02X}", ToByte(r), ToByte(g), ToByte(b)); }
std::string Color::ToHtmlRgba() const { return ToHtmlRgb() + fmt::format("{:02X}", ToByte(a)); }

Color Lerp(Color a, Color b, float t) {
    t = std::clamp(t, 0.0f, 1.0f);
    return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}

}
