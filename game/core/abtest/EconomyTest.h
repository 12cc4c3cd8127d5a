#pragma once

#include <optional>
#include <string>

#include "engine/app/Global.h"
#include "engine/event/Query.h"
#include "game/Namespaces.h"

namespace core {

/// The server tries different prices and rewards on its players. Each variant has tables of its own.
class EconomyTest {
public:
    /// The player's variant; none without a test.
    static inline Global<Query<std::optional<int>>> Variant;
    static std::optional<int> VariantNo() { return (*Variant)().value_or(std::nullopt); }

    /// Where the player's variant of a table stands. A negative variant has none of its own.
    static std::string KeyOf(std::string table) {
        std::optional<int> variant = VariantNo();
        return variant && *variant >= 0 ? table + "_" + std::to_string(*variant) : table;
    }
};

}
