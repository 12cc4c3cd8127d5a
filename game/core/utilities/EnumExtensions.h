#pragma once

#include "engine/data/Enum.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace core {

/// What analytics and the server call the members of an enumeration.
class EnumExtensions {
public:
    /// The text beside the member in its ENUM_WITH_TEXTS; none when it has none.
    template <ListedEnum E>
    static Text ToBiString(E value) {
        std::string_view text = EnumText(value);
        return text.empty() ? Text::None() : Text(text);
    }
};

}
