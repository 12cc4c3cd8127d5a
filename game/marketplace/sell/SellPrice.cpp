#include "game/marketplace/sell/SellPrice.h"

#include "game/marketplace/SaleFees.h"

namespace marketplace {

namespace {

/// Many keyboards have only a comma for the decimals. But before three digits it parts the thousands, as the market
/// writes them: an offer that is too dear can be changed, and one that is too cheap is sold.
std::string WithPoint(std::string_view typed) {
    size_t comma = typed.rfind(',');
    if (comma == typed.npos) return std::string(typed);
    std::string whole(typed.substr(0, comma)), rest(typed.substr(comma + 1));
    std::erase_if(whole, [](char c) { return c == ',' || c == '.'; });
    bool isThousands = Contains(rest, ".") || (rest.size() == 3 && whole.find_first_not_of('0') != whole.npos);
    return whole + (isThousands ? "" : ".") + rest;
}

}

SellPrice SellPrice::Read(std::string_view typed) {
    std::string number = WithPoint(typed);
    SellPrice price = Of(Decimal::TryParse(number).value_or(0));
    // Decimals are to come, or a thousand's last digits: the text stays as it is.
    size_t comma = typed.rfind(',');
    bool isNewComma = comma != typed.npos && typed.size() - comma <= 3;
    if (isNewComma && price.amount >= 1)
        price.text = typed;
    else if (number.ends_with('.'))
        price.text = number;
    return price;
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
