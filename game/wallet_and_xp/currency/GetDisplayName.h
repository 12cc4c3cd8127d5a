#pragma once

#include <string>
#include <string_view>

#include "engine/data/Enum.h"
#include "engine/text/Strings.h"
#include "game/Namespaces.h"

namespace wallet_and_xp {

/// What a loot box is called: "MYSTERY Gold" for "Gold", "Gear Silver" for "Gear_Silver".
struct GetDisplayName {
    static std::string GetLootBoxDisplayName(ListedEnum auto value) {
        return GetLootBoxDisplayNameFromString(EnumName(value));
    }
    static std::string GetLootBoxDisplayNameFromString(std::string_view value) {
        bool isPlain = value == "Bronze" || value == "Silver" || value == "Gold";
        return isPlain ? "MYSTERY " + std::string(value) : Replace(value, "_", " ");
    }
};

}
