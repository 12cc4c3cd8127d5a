#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "engine/scene/World.h"
#include "game/authentication/UserService.h"
#include "game/backend/champs/Treasury.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/marketplace/Listing.h"
#include "game/marketplace/page/CharacterMarketplaceCard.h"
#include "game/wallet_and_xp/Wallet.h"

using namespace engine;
using gameContent::RewardsList;
using gameContent::RewardType;
using marketplace::CharacterMarketplaceCard;

namespace {

/// More than a simulated buyer pays.
constexpr const char* Price = "20";

std::string PlayerId() { return authentication::UserService::GetUserId().Str(); }
std::string Money() { return wallet_and_xp::Wallet::Instance()->RealBalance().ToString(); }

void Receive(ScriptedPhone& phone, const RewardsList& reward) {
    phone.Server()([&, player = PlayerId()](backend::Backend& backend) {
        backend.Get<backend::Treasury>().Pay(player, "before the trade", {reward}, "Prize");
    });
    phone.Rest(1);
}

/// Answers his name.
std::string WinAChamp(ScriptedPhone& phone) {
    Receive(phone, {.rewardType = RewardType::NFT, .amount = 1, .TemplateName = "Pim"});
    return character::CharacterModelInfo::Instance()->Revealed().back()->GetCharacterDisplayName(false).Str();
}

void Offer(ScriptedPhone& phone, const std::string& champ) {
    phone.Tap("Champs");
    phone.WaitForButton("Sell");
    while (!phone.Shows(ToUpper(champ))) phone.Tap("›"), phone.Rest(1);
    phone.Tap("Sell");
    phone.Rest(1);
    phone.Type(Price);
    phone.Tap("LIST FOR SALE");
    phone.Tap("CONFIRM");
    phone.WaitForButton("EDIT LISTING");
    phone.Picture("offer", 1);
    GoHome(phone);
}

/// Answers what he pays.
std::string Buy(ScriptedPhone& phone, const std::string& seller) {
    phone.Tap("Market");
    Ref<CharacterMarketplaceCard> card;
    phone.WaitFor("the offer", [&] {
        for (const auto& shown : FindAll<CharacterMarketplaceCard>())
            if (shown->CharacterInfoData && shown->CharacterInfoData->userId == seller) card = shown;
        return card && CanBeReached(card->buyButton);
    });
    phone.Picture("market", 1);
    std::string price = marketplace::PriceText(*marketplace::ListedPrice(*card->CharacterInfoData));
    phone.TapAt(MiddleOf(card->buyButton));
    phone.WaitForText("BUY THIS CHAMP?");
    phone.Picture("champ", 1);
    phone.Tap("BUY  " + price);
    phone.WaitForText("PURCHASE\nSUCCESSFUL");
    phone.Picture("bought", 1);
    phone.Tap("GO TO INVENTORY");
    phone.Picture("inventory", 2);
    return price;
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
    first([&] { Offer(phone, champ); });
    Tell("{} would rather have money and asks {} QEL for him.", first(PlayerName), Price);
    std::string price = second([&] { return Buy(phone, first(PlayerId)); });
    Tell("{} finds {} on the market and pays {}, with the fees. {} QEL are left.", second(PlayerName), champ, price,
         second(Money));
    first([&] {
        phone.Tap("Market");
        phone.WaitForText("SOLD!");
        phone.Picture("sold", 1);
        phone.Tap("OKAY");
        GoHome(phone);
    });
    Tell("\"SOLD!\", {}'s phone says, and he has {} QEL.", first(PlayerName), first(Money));
    second([&] {
        GoHome(phone);
        ChooseChamp(phone, champ);
        phone.Picture("home", 2);
        Tell("{} goes on with {}.", PlayerName(), ChampName());
    });
}
