/*
 * Converts payloads for GetData<U>. A payload without a suitable form gives an empty result, which
 * GetData replaces with the caller's default.
 */
#include "game/common/gameInteraction/IPellmarGameState.h"

#include "engine/text/Parse.h"
#include "engine/text/ToText.h"

namespace gameInteraction::detail {

std::optional<bool> ToFlag(const StateData& data) {
    if (auto* text = std::get_if<Text>(&data)) return Parse<bool>(text->Str());
    auto number = ToWhole(data);
    // Numbers other than 0 count as true, so 2 gives true.
    return number ? std::optional(*number != 0) : std::nullopt;
}

std::optional<int64_t> ToWhole(const StateData& data) {
    if (auto* number = std::get_if<int>(&data)) return *number;
    if (auto* flag = std::get_if<bool>(&data)) return *flag;
    auto* text = std::get_if<Text>(&data);
    return text ? Parse<int64_t>(text->Str()) : std::nullopt;
}

std::optional<double> ToFraction(const StateData& data) {
    // Parsed here and not by ToWhole, which reads whole numbers, so that "2.5" keeps its fraction.
    if (auto* text = std::get_if<Text>(&data)) return Parse<double>(text->Str());
    return ToWhole(data);
}

Text ToPlainText(const StateData& data) {
    if (auto* number = std::get_if<int>(&data)) return std::to_string(*number);
    if (auto* flag = std::get_if<bool>(&data)) return ToText(*flag);
    // Texts end here too; GetData returns those itself before calling this.
    return Text::None();
}

}
