/*
 * Ties the names of theme entries to the fields of Theme through one table, which Find, Read and
 * Write all walk. Since a field is held as a variant of member pointers, std::visit picks the
 * ReadEntry or EntryJson overload for its type.
 */
#include "game/ui/theme/Theme.h"

namespace ui {

namespace {

using Field = std::variant<Color Theme::*, std::vector<Color> Theme::*, Gradient Theme::*>;

// Each name is both the JSON key and the look-up name, so changing one affects settings and
// callers alike. A field without a line here is neither found, read nor written.
constexpr std::pair<std::string_view, Field> Fields[] = {
    {"generalTextColor", &Theme::generalTextColor},
    {"generalTextColor02", &Theme::generalTextColor02},
    {"generalTextColor03", &Theme::generalTextColor03},
    {"subTitleTextColor", &Theme::subTitleTextColor},
    {"errorTextColor", &Theme::errorTextColor},
    {"updatedTextColor", &Theme::updatedTextColor},
    {"commonBGGradient", &Theme::commonBGGradient},
    {"plainBGColor", &Theme::plainBGColor},
    {"bgGradient01", &Theme::bgGradient01},
    {"bgGradient02", &Theme::bgGradient02},
    {"bgPopupColor", &Theme::bgPopupColor},
    {"dotsColor", &Theme::dotsColor},
    {"dotsColorLight", &Theme::dotsColorLight},
    {"profileBlocksColor", &Theme::profileBlocksColor},
};

void ReadEntry(const Json& json, Color& color) {
    // Only logged, so one bad colour doesn't keep the others from being read.
    if (!Color::FromHtml(json.AsText(), color))
        CustomLogger::LogError("Theme", fmt::format("{} is no colour", json.ToString()));
}

void ReadEntry(const Json& json, std::vector<Color>& colors) {
    colors.clear();
    // The item is added before it is parsed, so a bad one keeps its place and later colours don't
    // shift.
    for (const Json& item : json.Items()) ReadEntry(item, colors.emplace_back());
}

void ReadEntry(const Json& json, Gradient& gradient) {
    std::vector<Color> colors;
    ReadEntry(json, colors);
    gradient = {{}, {}};
    for (size_t i = 0; i < colors.size(); ++i) {
        // Three colours get the times 0, 0.5 and 1. The max keeps a single colour from dividing by
        // zero and puts it at 0.
        float time = static_cast<float>(i) / static_cast<float>(std::max<size_t>(1, colors.size() - 1));
        gradient.colorKeys.push_back({colors[i].WithAlpha(1), time});
        gradient.alphaKeys.push_back({colors[i].a, time});
    }
}

Json EntryJson(Color color) { return "#" + color.ToHtmlRgba(); }

Json EntryJson(const std::vector<Color>& colors) {
    Json::Array items;
    for (Color color : colors) items.push_back(EntryJson(color));
    return items;
}

Json EntryJson(const Gradient& gradient) {
    std::vector<Color> colors;
    // At joins colour and opacity again. The times themselves aren't written, so unevenly spaced
    // keys come back evenly spaced.
    for (const auto& key : gradient.colorKeys) colors.push_back(gradient.At(key.time));
    return EntryJson(colors);
}

}

std::optional<ThemeEntry> Theme::Find(std::string_view name) const {
    for (const auto& [fieldName, field] : Fields)
        if (fieldName == name) return std::visit([this](auto member) { return ThemeEntry(this->*member); }, field);
    return std::nullopt;
}

}

void engine::JsonTypeOf<ui::Theme>::Read(void* theme, const Json& json) {
    for (const auto& [name, field] : ui::Fields) {
        // A null entry leaves the field as it was.
        if (json[name].IsNull()) continue;
        std::visit([&](auto member) { ui::ReadEntry(json[name], static_cast<ui::Theme*>(theme)->*member); }, field);
    }
}

void engine::JsonTypeOf<ui::Theme>::Write(const void* theme, JsonWriter& writer, FieldOptions options) {
    Json json;
    for (const auto& [name, field] : ui::Fields) {
        auto entry = [&](auto member) { return ui::EntryJson(static_cast<const ui::Theme*>(theme)->*member); };
        json.Set(std::string(name), std::visit(entry, field));
    }
    JsonTypeOf<Json>::value.write(&json, writer, options);
}
