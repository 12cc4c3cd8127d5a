/*
 * Lets one player sell a champ to another through the market. Both are first given what they need
 * straight from the server: one a champ, the other 50 QEL. The order then matters: the offer must
 * stand before the search for it, and the sale must be done before the seller can hear of it.
 */
#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "apps/phone/story/Trading.h"
#include "game/authentication/UserService.h"
#include "game/backend/champs/Treasury.h"

using namespace engine;
using gameContent::RewardsList;
using gameContent::RewardType;

namespace {

/// More than a simulated buyer pays.
constexpr const char* Price = "20";

std::string PlayerId() { return authentication::UserService::GetUserId().Str(); }

void Receive(ScriptedPhone& phone, const RewardsList& reward) {
    // The player's id is taken as the capture list is built, in the app that is calling, before
    // the server's work begins.
    phone.Server()([&, player = PlayerId()](backend::Backend& backend) {
        backend.Get<backend::Treasury>().Pay(player, "before the trade", {reward}, "Prize");
    });
    // Gives the app a moment to learn of the reward, which WinAChamp then reads as the newest
    // champ.
    phone.Rest(1);
}

/// Answers his name.
std::string WinAChamp(ScriptedPhone& phone) {
    Receive(phone, {.rewardType = RewardType::NFT, .amount = 1, .TemplateName = "Pim"});
    return NewestChamp();
}

}

void MeetOnTheMarket(ScriptedPhone& phone, App& first, App& second) {
    std::string champ = first([&] { return WinAChamp(phone); });
    second([&] {
        Receive(phone, {.rewardType = RewardType::DepositCurrency, .amount = 50, .currencyCode = "QEL"});
        phone.Tap("Market");
        phone.Picture("market", 1);
        GoHome(phone);
    });
    Tell("{} has won the champ {}, and {} has {} QEL.", first(PlayerName), champ, second(PlayerName), second(Money));
    // The price keeps simulated buyers away, so the champ is still there for the second player.
    first([&] { Offer(phone, champ, Price); });
    Tell("{} would rather have money and asks {} QEL for him.", first(PlayerName), Price);
    // The seller's id is fetched from the first app before the second starts. The filter then
    // accepts only his offers, whatever else is on the market.
    Bought bought = second([&, seller = first(PlayerId)] {
        return BuyAChamp(phone, [&](const auto& offered) { return offered.userId == seller; });
    });
    Tell("{} finds {} on the market and pays {}, with the fees. {} QEL are left.", second(PlayerName), bought.champ,
         bought.price, second(Money));
    first([&] { HearOfTheSale(phone); });
    Tell("\"SOLD!\", {}'s phone says, and he has {} QEL.", first(PlayerName), first(Money));
    second([&] {
        GoHome(phone);
        ChooseChamp(phone, champ);
        phone.Picture("home", 2);
        Tell("{} goes on with {}.", PlayerName(), ChampName());
    });
}
