#pragma once

#include "game/character/CharacterModelInfo.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/TestPhone.h"

using namespace engine;

/// A player with 1,000 tokens at a market whose offers the test writes.
class MarketTest : public testing::Test {
protected:
    struct Offer {
        int number = 100;
        const char *name = "Mirelo", *price = "12.5", *rarity = "RARE", *userId = "seller";
        const char* type = "NFT";
    };

    static Json Write(const Offer& offer) {
        std::string id = "item-" + std::to_string(offer.number);
        auto trait = [](const char* name, const char* value) { return Json().Set("name", name).Set("value", value); };
        Json config =
            Json()
                .Set("nftIndex", offer.number)
                .Set("nftId", std::to_string(offer.number))
                .Set("rarity", offer.rarity)
                .Set("generation", 1)
                .Set("ownerAddress", "0x7a31c04be1f5528d90aa64c1")
                .Set("traits", Json().Add(trait("Character", "Korva")).Add(trait("Style", "Server")))
                .Set("display", Json().Set("name", offer.name).Set("thumbnail", "https://a.test/K_Profile.png"));
        Json listing = Json().Set("id", 7000 + offer.number).Set("marketplace", "PELLMAR").Set("listedAt", 1);
        return Json()
            .Set("id", offer.number)
            .Set("characterId", id)
            .Set("characterType", offer.type)
            .Set("userId", offer.userId)
            .Set("maxGradeCount", 5)
            .Set("grade", 2)
            .Set("nft", config)
            .Set("listed", true)
            .Set("userMarketplaceListingDto", listing)
            .Set("marketplaceListingParamsList",
                 Json().Add(Json().Set("currency", "QEL").Set("price", Decimal::Parse(offer.price))));
    }

    /// On the first page; the others are empty.
    void Serve(const std::vector<Offer>& offers) {
        Json list = Json::Parse("[]");
        for (const Offer& offer : offers) list.Add(Write(offer));
        phone.Web().On("GET", "*/listings?*", {.status = 200, .body = "[]"});
        phone.Web().On("GET", "*/listings?*startId=0&*", {.status = 200, .body = list.ToString()});
    }
    void EnterMarket() {
        phone.LaunchSignedIn();
        wallet_and_xp::Wallet::Instance()->SetWallet({.currencyCode = "QEL", .depositAmount = 1000}, true);
        phone.Tap("Market");
        phone.Run(1);
    }

    TestPhone phone;
};
