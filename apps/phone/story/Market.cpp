/*
 * Sells the newest champ to a simulated buyer and spends the proceeds on another, with whom the
 * player goes on. CanPay is asked during the purchase, so it sees the balance that the sale has
 * left.
 */
#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "apps/phone/story/Trading.h"
#include "game/marketplace/Listing.h"
#include "game/wallet_and_xp/Wallet.h"

namespace {

/// What a simulated buyer still pays for him.
constexpr const char* Price = "12";

bool CanPay(const character::CharacterModelInfoData& champ) {
    auto price = marketplace::ListedPrice(champ);
    // A champ without a listed price is refused before the price is read. One that costs just what
    // he has will do.
    return price && *price <= wallet_and_xp::Wallet::Instance()->RealBalance();
}

}

void TradeChamps(ScriptedPhone& phone) {
    std::string won = NewestChamp();
    Offer(phone, won, Price);
    Tell("{} is worth something, so he offers him on the market for {} QEL.", won, Price);
    // Each check first lets time pass to the next ten-second mark. Any balance other than "0"
    // counts as the sale, so his wallet must be empty when he offers the champ.
    phone.WaitFor("a buyer", [&] {
        phone.PassTimeUntil(10, 0);
        return Money() != "0";
    });
    HearOfTheSale(phone);
    Tell("Within a minute somebody has bought him. For his {} QEL the player looks around.", Money());
    auto [champ, price] = BuyAChamp(phone, &CanPay);
    Tell("He finds {} for {}, with the fees, and has {} QEL left.", champ, price, Money());
    GoHome(phone);
    ChooseChamp(phone, champ);
    phone.Picture("new-champ", 2);
    Tell("From now on he plays with {}.", ChampName());
}
