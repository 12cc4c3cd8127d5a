#pragma once

#include "engine/text/Fill.h"
#include "game/bi/BiEvent.h"

// For events that are written as tables of their parameters.
namespace bi {

/// The three maps of an analytics event.
struct BiSlots {
    StrParams texts = {};
    IntParams integers = {};
    FloatParams floats = {};
};

/// Where both have a key, the second one's value holds.
template <class Field, class Value>
OrderedMap<Field, Value> Merged(OrderedMap<Field, Value> into,
                                const std::type_identity_t<OrderedMap<Field, Value>>& from) {
    for (const auto& [field, value] : from) into[field] = value;
    return into;
}

/// Those that aren't empty.
inline StrParams NonEmpty(const StrParams& texts) {
    StrParams given;
    for (const auto& [field, text] : texts)
        if (!text.IsEmpty()) given[field] = text;
    return given;
}

/// "true" or "false"; `ToText` has the form with a capital.
inline const char* LowerText(bool value) { return value ? "true" : "false"; }

/// "{str_field0=click,str_field1=back}"
template <class Field, class Value>
std::string DebugText(const OrderedMap<Field, Value>& params) {
    std::string text;
    for (const auto& [field, value] : params)
        text += (text.empty() ? "" : ",") + FieldName(field) + "=" + ToText(value);
    return "{" + text + "}";
}
void LogParams(std::string_view tag, std::string_view eventName, const BiEvent& event);

/// In place of what the event had.
inline void SendWith(BiEvent& event, BiSlots slots) {
    event.strParams = std::move(slots.texts);
    event.intParams = std::move(slots.integers);
    event.floatParams = std::move(slots.floats);
    event.Send();
}

}
