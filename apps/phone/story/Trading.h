#pragma once

#include "apps/phone/Steps.h"
#include "game/character/CharacterModelInfoData.h"

/// In real money, which is paid in tokens.
std::string Money();
/// From the home page and back: puts one of his champs on the market.
void Offer(ScriptedPhone& phone, const std::string& champ, const std::string& price);
struct Bought {
    std::string champ, price;
};
/// From the home page to the inventory: scrolls through the market until a champ fits, and buys him.
Bought BuyAChamp(ScriptedPhone& phone, const std::function<bool(const character::CharacterModelInfoData&)>& fits);
/// From the home page and back: reads on the market that one of his was sold.
void HearOfTheSale(ScriptedPhone& phone);
