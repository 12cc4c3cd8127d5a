#pragma once

#include "game/bi/BiEvent.h"

namespace gameContent {
struct BattleEvent;
}

namespace battle {

/// The three maps of an analytics event.
struct BiSlots {
    StrParams texts;
    IntParams integers;
    FloatParams floats;
};

/// Where both have a key, the second one's value holds.
template <class Field, class Value>
OrderedMap<Field, Value> Merged(OrderedMap<Field, Value> into,
                                const std::type_identity_t<OrderedMap<Field, Value>>& from) {
    for (const auto& [field, value] : from) into[field] = value;
    return into;
}

/// In place of what the event had.
void SendWith(BiEvent& event, BiSlots slots);

// Slots that battles and tournaments fill alike.

/// Id, name, kind and currencies.
StrParams EventTexts(const gameContent::BattleEvent& event);
/// Whether it costs and brings real or virtual money.
IntParams MoneyFlags(const gameContent::BattleEvent& event);
/// Start and end of the first repetition.
IntParams ScheduleTimes(const gameContent::BattleEvent& event);

}
