#include "game/backend/market/Traders.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/character/ItemList.h"
#include "game/marketplace/SaleFees.h"

namespace backend {

namespace {

constexpr const char* Prefix = "trader-";
constexpr int People = 12;

bool IsTrader(const std::string& userId) { return userId.starts_with(Prefix); }
std::string AnyTrader() { return fmt::format("{}{}", Prefix, Chance().Range(1, People + 1)); }

struct Worth {
    const char* rarity;
    int amount;
};
constexpr Worth Worths[] = {{"COMMON", 6}, {"UNCOMMON", 11}, {"RARE", 20}, {"EPIC", 38}, {"LEGENDARY", 90}};
constexpr int PassWorth = 5;

int WorthOf(const Json& item) {
    if (item["characterType"] == "MINT_PASS") return PassWorth;
    auto found = std::ranges::find(Worths, item["nft"]["rarity"].AsText(), &Worth::rarity);
    int amount = found == std::end(Worths) ? Worths[0].amount : found->amount;
    return amount + amount * item["grade"].AsInt() / 4;
}

/// What its seller gets when the buyer pays this.
Decimal AmountFor(const Json& item, int64_t price) {
    return marketplace::SaleFees::Of(*FromJson<character::Item>(item)).SellerGets(price);
}

/// Between 60 and 140 percent of what it is worth.
Decimal Asked(const Json& item) { return AmountFor(item, std::max(WorthOf(item) * Chance().Range(60, 141) / 100, 1)); }

}

Traders::Traders(Backend& backend)
    : backend_(backend),
      collections_(backend.Get<Collections>()),
      kinds_(backend.Get<ItemKinds>()),
      market_(backend.Get<Market>()),
      training_(backend.Get<Training>()) {
    market_.beforeBrowsing = [this] {
        if (backend_.GetRules().hasTraders) FillMarket();
    };
    backend.EachFrame([this] { Turn(); });
}

Decimal Traders::MostFor(const Json& item) { return WorthOf(item) * 2; }

std::vector<const Sale*> Traders::Offers(bool byTraders) const {
    std::vector<const Sale*> offers;
    for (const auto& [id, sale] : market_.sales.All())
        if (IsTrader(sale.Seller()) == byTraders) offers.push_back(&sale);
    return offers;
}

void Traders::Turn() {
    if (!backend_.GetRules().hasTraders || NowInSeconds() < nextTurnAt_) return;
    nextTurnAt_ = NowInSeconds() + 2;
    BuyFromPlayers();
    if (NowInSeconds() < nextChangeAt_) return;
    if (nextChangeAt_) ChangeOffers();
    nextChangeAt_ = NowInSeconds() + SecondsBetweenChanges;
}

void Traders::FillMarket() {
    std::vector<const Sale*> offers = Offers(true);
    auto champs = std::ranges::count_if(offers, &Sale::IsChamp), passes = std::ssize(offers) - champs;
    // Two of the first generation, for who wants to recruit.
    if (offers.empty())
        for (const char* name : {"Aurora", "Caspian"}) Sell(kinds_.Champ(name)), ++champs;
    for (; champs < Champs; ++champs) Sell(NewChamp());
    for (; passes < Passes; ++passes) Sell(kinds_.AnyPass());
}

Json Traders::NewChamp() const {
    Json champ = kinds_.AnyChamp();
    int level = Chance().Range(0, 12);
    training_.Levels().SetLevel(champ, level);
    return champ.Set("xp", level * ChampLevels::PointsPerLevel).Set("previousXp", level * ChampLevels::PointsPerLevel);
}

void Traders::Sell(Json item) {
    std::string trader = AnyTrader();
    const Json& made = collections_.Give(trader, item);
    market_.Offer(trader, made["characterId"].AsText(), Asked(made));
}

// Some look sooner and some later, but within a minute, and at each price once. Nobody pays much more than an item is
// worth, nor more than one of them has sold it for: else players would make money out of nothing. What they buy they
// offer again.
void Traders::BuyFromPlayers() {
    int64_t until = NowInSeconds() - backend_.GetRules().secondsUntilBuyer;
    for (const Sale* sale : Offers(false)) {
        int64_t offered = sale->listing.UpdatedAt / 1000 + sale->listing.UserMarketplaceListingId % 15;
        if (offered < seenUntil_ || offered >= until) continue;
        const OwnedItem& item = *collections_.FindAnywhere(sale->listing.CharacterId.Str());
        bool isDearer = item.soldFor > 0 && sale->amount > item.soldFor;
        if (isDearer || sale->amount > MostFor(item.record)) continue;
        std::string trader = AnyTrader();
        const Json& bought = market_.HandOver(sale->Id(), trader);
        market_.Offer(trader, bought["characterId"].AsText(), Asked(bought));
    }
    TheBooks().WhenSaved([this, until] { seenUntil_ = until; });
}

void Traders::ChangeOffers() {
    std::vector<const Sale*> offers = Offers(true);
    if (offers.size() < 2) return;
    auto take = [&] {
        int place = Chance().Range(0, int(offers.size()));
        std::string id = offers[place]->Id();
        offers.erase(offers.begin() + place);
        return id;
    };
    const Sale& dearer = *market_.sales.Find(take());
    int64_t price = dearer.price.ToInt64();
    market_.SetAmount(dearer, AmountFor(collections_.FindAnywhere(dearer.listing.CharacterId.Str())->record,
                                        price + std::max<int64_t>(price / 10, 1)));
    collections_.Remove(market_.HandOver(take(), AnyTrader())["characterId"].AsText());
    FillMarket();
}

}
