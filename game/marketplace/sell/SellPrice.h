#pragma once

#include <string>
#include <string_view>

#include "engine/data/Decimal.h"
#include "game/Namespaces.h"

namespace character {
struct CharacterModelInfoData;
}

namespace marketplace {

/// What a seller types as his price.
struct SellPrice {
    static constexpr int Decimals = 6;
    /// With the fees on top, still within a `Decimal`.
    static constexpr int MostCharacters = 15;

    Decimal amount;
    /// What the entry shows of it.
    std::string text;

    /// More decimals are cut off. What is no number counts as 0.
    static SellPrice Read(std::string_view typed);
    static SellPrice Of(const Decimal& amount);

    /// What the buyer pays; "N/A" without a price.
    static std::string SaleText(const character::CharacterModelInfoData& item, const Decimal& amount);
    static std::string FeeText(const character::CharacterModelInfoData& item);
};

}
