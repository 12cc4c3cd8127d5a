/*
 * Lets players offer items, browse offers and buy from each other. An offer lives in two places
 * that must change together: as a Sale in sales, and as listing fields in the item's record in the
 * seller's collection. SetAmount writes both, Delist and HandOver end both. The record holds the
 * amount the seller gets, while the Sale also holds the price with fees that buyers see and pay.
 * What must outlast a sale is stored apart: the last number given out, who bought it, and news for
 * sellers who were away.
 */
#include "game/backend/market/Market.h"

#include "game/backend/realtime/RealTime.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/ItemList.h"
#include "game/marketplace/SaleFees.h"
#include "game/messaging/LSMessageConstants.h"

namespace backend {

using character::MarketplaceListingParams;

namespace {

// Still allowed itself. It limits what the seller asks, before fees, so a buyer's price can be
// higher.
const Decimal DearestOffer = 1'000'000'000;

Refusal NotForSale() { return {404, "already_sold", "This has already been sold."}; }

void CheckAmount(const Decimal& amount) {
    if (amount <= 0 || amount > DearestOffer)
        throw Refusal{400, "invalid_price", "This price isn't possible.", "price"};
}

/// Buyers read 21.5 then, not 21.500 or what a division has left at the end of it.
Decimal Tidy(Decimal price) {
    // The first rounding cuts off endless fractions. The loop then drops one place at a time as
    // long as the value stays equal: 21.500 becomes 21.50, then 21.5, and stops there because a
    // whole number would differ.
    constexpr int Places = 20;
    price = price.Round(Places);
    while (price.Scale() > 0 && price == price.Round(price.Scale() - 1)) price = price.Round(price.Scale() - 1);
    return price;
}

/// Phones make "Champ sold on Marketplace" of it, or "bought from".
const char* LedgerWords(const Sale& sale) { return sale.IsChamp() ? "NFT Marketplace" : "Pass Marketplace"; }

/// As the record of an item names it.
Json Prices(const Text& currency, const Decimal& price) {
    return ToJson(std::vector{MarketplaceListingParams{currency, price}});
}

}

Market::Market(Backend& backend)
    : backend_(backend),
      accounts_(backend.Get<Accounts>()),
      collections_(backend.Get<Collections>()),
      wallets_(backend.Get<Wallets>()),
      realTime_(backend.Get<RealTime>()),
      currency_(Backend::ReadContent("backend/NewWallet.json")["realWallet"]["currencyCode"].AsText()) {
    // All handlers work for the user of the session and don't read the one in this path.
    const std::string user = "character/apps/{app}/users/{user}/";
    Router& routes = backend.Routes();
    routes.Add("GET", user + "listings", std::bind_front(&Market::Browse, this));
    routes.Add("POST", user + "buyNftInVM", std::bind_front(&Market::Buy, this));
    routes.Add("POST", user + "listNftV1", std::bind_front(&Market::List, this));
    routes.Add("POST", user + "updateNftListing", std::bind_front(&Market::Update, this));
    routes.Add("POST", user + "delistNft", std::bind_front(&Market::Delist, this));
    routes.Add("GET", user + "soldCharacters", std::bind_front(&Market::TellSold, this));
}

// ---- offers

std::vector<const Json*> Market::Offer(const std::string& seller, const std::string& characterId,
                                       const Decimal& amount) {
    // SetAmount checks this again, but by then the gear would be off already. A bad price has to
    // be refused before anything changes.
    CheckAmount(amount);
    Json& item = collections_.Get(seller, characterId);
    const Json& config = Collections::ConfigOf(item);
    // On this chain the item's temporary owner must be the seller himself; for others that field
    // isn't looked at.
    bool isLent = config["blockchain"] == "ETHEREUM" && config["tempOwnerUserId"].AsText() != seller;
    if (item["characterType"] == "DEFAULT" || item["characterType"] == "GEAR" || !config["minted"].AsBool() || isLent)
        throw Refusal{400, "not_for_sale", "This can't be sold."};
    // These point to the records in the collection, not to copies, so they also show what
    // SetAmount writes afterwards.
    std::vector<const Json*> changed{&item};
    // An item already on offer keeps its sale number and the time it was listed. SetAmount runs
    // first, then the list with just this item is returned.
    if (const Sale* known = SaleOf(item)) return SetAmount(*known, amount), changed;
    // HandOver moves the item alone, so gear that is on it has to come off and stay with the
    // seller.
    for (const Json* other : collections_.Of(seller)) {
        if (item["id"] != (*other)["gearParentId"]) continue;
        Json& gear = collections_.Get(seller, (*other)["characterId"].AsText());
        Collections::TakeOff(&item, gear);
        changed.push_back(&gear);
    }

    Sale sale;
    // Style, rarity and grade are copied into the sale so that SaleQuery can filter without
    // opening the item.
    sale.style = FromJson<character::Item>(item)->GetNftPlayStyle();
    sale.rarity = config["rarity"].AsText();
    sale.grade = item["grade"].AsInt();
    sale.listing = {.ListedAt = NowInMilliseconds(),
                    .CreatedAt = NowInMilliseconds(),
                    .UserMarketplaceListingId = NewSaleId(),
                    .AppId = backend_.AppId(),
                    .UserId = seller,
                    .CharacterId = characterId,
                    .CharacterType = item["characterType"].AsText(),
                    .Marketplace = "DARIZE",
                    .State = "LISTED",
                    .Currency = currency_};
    // Fills in both prices and stores the sale, which until here exists only in this function.
    SetAmount(sale, amount);
    return changed;
}

// Payments are booked by it, so the number of a sale that has ended never comes back.
int Market::NewSaleId() {
    int64_t& last = lastSale_["all"];
    // If 41 was the last number and the highest sale left is 38, the next is 42. If nothing is
    // remembered yet but the sales go up to 57, it is 58.
    last = std::max(last, sales.LastNumber()) + 1;
    return static_cast<int>(last);
}

const Sale* Market::SaleOf(const Json& item) const {
    // The flag has to be asked first, since a delisted item keeps its old listing with the number
    // in it.
    return item["listed"].AsBool() ? sales.Find(item["userMarketplaceListingDto"]["id"].AsText()) : nullptr;
}

// The seller's own record holds what he gets. Else each change of the price would add the fees again.
const Sale& Market::SetAmount(Sale sale, const Decimal& amount) {
    CheckAmount(amount);
    Json& item = collections_.Get(sale.Seller(), sale.listing.CharacterId.Str());
    sale.amount = sale.listing.Price = amount;
    // Worked out from the seller's amount each time, never from the former price.
    sale.price = Tidy(marketplace::SaleFees::Of(*FromJson<character::Item>(item)).BuyerPays(amount));
    sale.listing.UpdatedAt = NowInMilliseconds();
    item.Set("listed", true)
        .Set("userMarketplaceListingDto", ToJson(sale.listing))
        .Set("marketplaceListingParamsList", Prices(sale.listing.Currency, amount));
    return sales.Put(sale);
}

Json Market::Advert(const Sale& sale) const {
    // A copy, so the price for buyers never gets into the seller's record. The item must exist for
    // as long as its sale does.
    Json item = collections_.FindAnywhere(sale.listing.CharacterId.Str())->record;
    Json listing = ToJson(sale.listing);
    listing.Set("price", sale.price);
    return item.Set("userMarketplaceListingDto", listing)
        .Set("marketplaceListingParamsList", Prices(sale.listing.Currency, sale.price));
}

WebResponse Market::Browse(const Call& call) {
    // Has to run before the page is made, because the page holds pointers into sales and the hook
    // may change them.
    if (beforeBrowsing) beforeBrowsing();
    const std::string& userId = call.session.userId;
    Json page = Json::Array();
    // A seller sees his own record with what he will get, say 20, and others the advert with what
    // they would pay, say 21.5.
    for (const Sale* sale : SaleQuery::Of(call).Page(sales.All(), userId))
        page.Add(sale->Seller() == userId ? *collections_.Find(userId, sale->listing.CharacterId.Str())
                                          : Advert(*sale));
    return Reply(collections_.Shown(page));
}

// ---- what sellers do

WebResponse Market::List(const Call& call) {
    auto offer = call.Body<character::ListNftDto>();
    Json changed = Json::Array();
    // The answer includes gear that came off, so the phone learns of that as well.
    for (const Json* item : Offer(call.session.userId, call.Query("characterId"), offer.price)) changed.Add(*item);
    return Reply(collections_.Shown(changed));
}

const Sale& Market::OwnSale(const Call& call) const {
    const Sale* sale = sales.Find(call.Query("userMarketplaceListingId"));
    // Somebody else's sale gets the same answer as one that has ended.
    if (!sale || sale->Seller() != call.session.userId) throw NotForSale();
    return *sale;
}

WebResponse Market::Update(const Call& call) {
    // A price that can't be read becomes 0, which CheckAmount refuses.
    return Reply(SetAmount(OwnSale(call), Decimal::TryParse(call.Query("price")).value_or(0)).listing);
}

// Who asks again because no answer came hears the same.
WebResponse Market::Delist(const Call& call) {
    // Must come before OwnSale: after the first request the sale is erased, and a repeated one
    // would be refused.
    for (const Json* item : collections_.Of(call.session.userId))
        if (const Json& last = (*item)["userMarketplaceListingDto"];
            last["id"].AsText() == call.Query("userMarketplaceListingId") && last["state"] == "DELISTED")
            return Reply(last);
    const Sale& sale = OwnSale(call);
    Json& item = collections_.Get(call.session.userId, sale.listing.CharacterId.Str());
    // A copy, because the sale it comes from is erased before the answer is made.
    character::NftMarketplaceListingDto listing = sale.listing;
    listing.State = "DELISTED";
    listing.UpdatedAt = NowInMilliseconds();
    // The listing stays in the record as "DELISTED", which is what a repeated request is answered
    // from.
    item.Set("listed", false).Set("userMarketplaceListingDto", ToJson(listing));
    sales.Erase(sale.Id());
    return Reply(listing);
}

// ---- a purchase

WebResponse Market::Buy(const Call& call) {
    const std::string& userId = call.session.userId;
    std::string id = call.Query("userMarketplaceListingId");
    // A repeated request gets the item again and pays nothing, as long as the buyer still has it.
    // If he has passed it on, the request goes on and finds no sale.
    if (const std::string* bought = std::as_const(buyers_).Find(userId + " " + id))
        if (const Json* item = collections_.Find(userId, *bought)) return Reply(collections_.Shown(*item));
    const Sale* sale = sales.Find(id);
    if (!sale) throw NotForSale();
    if (sale->Seller() == userId) throw Refusal{400, "own_listing", "This is yours already."};
    // The phone sends the price it has shown, so nobody pays one he hasn't seen. A price that is
    // missing or can't be read never equals the asked one and is refused too.
    if (Decimal::TryParse(call.Query("buyerListingPrice")) != sale->price)
        throw Refusal{409, "PRICE_CHANGE",
                      fmt::format("The seller asks for {} {} now.", sale->price.ToString(), sale->listing.Currency)};
    gameContent::EntryFeeList fee{.realAmount = gameContent::EntryFee{.MaxBonusCutPercentage = 100,
                                                                      .Amount = sale->price,
                                                                      .Currency = sale->listing.Currency,
                                                                      .MaxWinningsCutPercentage = 100}};
    // The last step that can refuse. It comes before HandOver, so without a payment nothing has
    // moved yet.
    if (!wallets_.TakeFee(userId, "purchase " + id, fee, LedgerWords(*sale)))
        throw Refusal{400, "insufficient_balance", "You can't pay for this."};
    // HandOver erases the sale, so from here on the pointer to it must not be used.
    Json& item = HandOver(id, userId);
    buyers_[userId + " " + id] = item["characterId"].AsText();
    Json shown = collections_.Shown(item);
    realTime_.PushCommand(userId, messaging::LSMessageConstants::FLOW_BLOCKCHAIN_CALLBACK, shown);
    return Reply(shown);
}

// Ends the sale, pays the seller and moves the item, in that order. The sale must exist; it is
// copied first because its record is erased at once.
Json& Market::HandOver(const std::string& saleId, const std::string& buyer) {
    Sale sale = *sales.Find(saleId);
    sales.Erase(saleId);
    sale.listing.State = "SOLD";
    sale.listing.UpdatedAt = NowInMilliseconds();
    const std::string& characterId = sale.listing.CharacterId.Str();
    // A seller without an account has no wallet to pay into, so the collections only note the
    // amount.
    if (accounts_.Find(sale.Seller())) {
        // He gets the amount he asked for, not the buyer's price. The booking's name differs from
        // the buyer's "purchase" one, though both carry the same number.
        wallets_.Book(sale.Seller(), "sale " + saleId, {.currency = sale.listing.Currency, .deposit = sale.amount},
                      LedgerWords(sale));
        // Needs the item while it is still in the seller's collection, so it comes before Move.
        TellSeller(sale, collections_.Get(sale.Seller(), characterId));
    } else {
        collections_.NoteSoldFor(characterId, sale.amount);
    }
    Json& item = collections_.Move(characterId, buyer);
    // The old offer belongs to the seller. The new owner must not find its number or price in his
    // item.
    for (const char* part : {"userMarketplaceListingDto", "marketplaceListingParamsList"})
        item.EditMembers().Erase(part);
    return item.Set("listed", false);
}

// ---- what the seller hears

// His phone forgets what it has announced, so it must hear of each sale once: now, or when it asks after it was away.
// One that is silent hears both, and takes them for one.
void Market::TellSeller(const Sale& sale, const Json& item) {
    if (realTime_.IsConnected(sale.Seller()))
        realTime_.PushCommand(sale.Seller(), messaging::LSMessageConstants::CHARACTER_SOLD, ToJson(sale.listing));
    // Keeps a copy of the item as it was sold, with the listing that HandOver then removes from
    // the record.
    if (!realTime_.IsListening(sale.Seller())) unannounced_[sale.Seller()].push_back(Json(item).Set("listed", false));
}

// What he has bought back meanwhile is his, and his phone would drop it.
WebResponse Market::TellSold(const Call& call) {
    const std::string& userId = call.session.userId;
    // Copied before the entry is erased, so that the next request doesn't bring the same sales
    // again.
    std::vector<Json> sold = unannounced_.Get(userId);
    unannounced_.Erase(userId);
    std::erase_if(sold, [&](const Json& item) { return collections_.Find(userId, item["characterId"].AsText()); });
    return Reply(collections_.Shown(ToJson(sold)));
}

}
