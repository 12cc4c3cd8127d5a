#include "game/marketplace/sell/SellPrice.h"

#include "game/marketplace/SaleFees.h"

namespace marketplace {

SellPrice SellPrice::Read(std::string_view typed) {
    // Decimals are to come: the text stays as it is.
    if (typed.ends_with('.')) return {Read(typed.substr(0, typed.size() - 1)).amount, std::string(typed)};
    return Of(Decimal::TryParse(typed).value_or(0));
}

SellPrice SellPrice::Of(const Decimal& amount) {
    std::string text = amount.ToString();
    if (amount.Scale() > Decimals) text.resize(text.size() - static_cast<size_t>(amount.Scale() - Decimals));
    Decimal kept = Decimal::Parse(text);
    return {kept, kept > 0 || Contains(text, ".") ? text : ""};
}

std::string SellPrice::SaleText(const character::CharacterModelInfoData& item, const Decimal& amount) {
    return amount > 0 ? SaleFees::Of(item).BuyerPays(amount).ToString() : "N/A";
}

std::string SellPrice::FeeText(const character::CharacterModelInfoData& item) {
    SaleFees fees = SaleFees::Of(item);
    bool hasBoth = fees.marketplace > 0 && fees.creator > 0;
    return Fill("Includes {0}% Marketplace fee and {1}% Royalty fee", hasBoth ? fees.marketplace.ToString() : "N/A",
                hasBoth ? fees.creator.ToString() : "N/A");
}

}
