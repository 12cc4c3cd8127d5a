/*
 * Sets up a signed-in player on a test phone and writes the market's answers for him. A test
 * describes its offers briefly as Offer, Write turns each into the full JSON of the back end, and
 * Serve and Sell wrap that as listings and as the answer to a purchase. Serve is called before
 * EnterMarket, which opens the page and so sends the request.
 */
#pragma once

#include "game/authentication/UserService.h"
#include "game/backend/Backend.h"
#include "game/character/CharacterModelInfo.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/TestPhone.h"

using namespace engine;

/// A player with 1,000 tokens at a market whose offers the test writes.
class MarketTest : public testing::Test {
protected:
    /// In an offer, the player's own.
    static constexpr const char* OwnId = "me";
    // Tests name just the fields they care about. They must keep this order, as C++ demands of
    // designated initializers.
    struct Offer {
        int number = 100;
        /// One of the back end's.
        const char* champ = "Pim";
        const char *price = "12.5", *userId = "seller", *type = "NFT";
        /// In place of his own.
        const char* name = nullptr;
    };

    // Starts from the back end's own content and overwrites what belongs to one offer. Number 1
    // gives the id 1, the characterId item-1 and the listing id 7001, and tests look for these
    // values.
    static Json Write(const Offer& offer) {
        bool isPass = offer.type == std::string("MINT_PASS");
        Json items = backend::Backend::ReadContent("backend/Items.json");
        // For a pass the champ is ignored.
        Json item = isPass ? items["passes"]["clubhouse"] : items["champs"][offer.champ];
        Json config = item["nft"];
        Json display = config["display"];
        if (offer.name) config.Set("display", display.Set("name", offer.name));
        config.Set("nftIndex", offer.number)
            .Set("nftId", std::to_string(offer.number))
            .Set("ownerAddress", "0x7a31c04be1f5528d90aa64c1");
        return item.Set("id", offer.number)
            .Set("characterId", "item-" + std::to_string(offer.number))
            .Set("userId", offer.userId == OwnId ? authentication::UserService::GetUserId().Str() : offer.userId)
            .Set("nft", config)
            .Set("listed", true)
            .Set("userMarketplaceListingDto",
                 Json().Set("id", 7000 + offer.number).Set("marketplace", "DARIZE").Set("listedAt", 1))
            .Set("marketplaceListingParamsList",
                 Json().Add(Json().Set("currency", "QEL").Set("price", Decimal::Parse(offer.price))));
    }

    /// What the server answers to the buyer.
    static WebResponse Sell(const Offer& offer) {
        // The same item as offered, but no longer listed, since it now belongs to the buyer.
        return {.status = 200, .body = Write(offer).Set("listed", false).ToString()};
    }

    /// On the first page; the others are empty.
    void Serve(const std::vector<Offer>& offers) {
        // The offers are copied, because the handler lives on after this call. Write runs with
        // each request and not now, so the player's id is known by then.
        phone.Web().On("GET", "*/listings?*", [offers](const WebRequest& request) {
            Json list = Json::Parse("[]");
            if (Contains(request.url, "startId=0&"))
                for (const Offer& offer : offers) list.Add(Write(offer));
            return WebResponse{.status = 200, .body = list.ToString()};
        });
    }
    void EnterMarket() {
        phone.LaunchSignedIn();
        // Changes only the wallet on the phone; nothing is booked on the server.
        wallet_and_xp::Wallet::Instance()->SetWallet({.currencyCode = "QEL", .depositAmount = 1000}, true);
        phone.Tap("Market");
        phone.Run(1);
    }

    TestPhone phone{TestPhone::Wire::Memory, {.hasTraders = true}};
};
