/*
 * Measures the market with 200 made-up offers. The offers are built as pages of JSON from the
 * shipped champs, and the open market page is then given a request function that answers from them
 * at once instead of asking the back end. Opening has to come before scrolling, because the scroll
 * looks up the page that is already there.
 */
#include "apps/benchmark/Market.h"

#include "apps/benchmark/Figures.h"
#include "apps/phone/Steps.h"
#include "engine/scene/World.h"
#include "game/api/NetworkResponse.h"
#include "game/marketplace/page/CharacterMarketplaceChampsInfo.h"

using namespace marketplace;

namespace {

constexpr int Offers = 200;

// Champs repeat in turn while ids run on across the pages. A page that starts at or beyond offer
// 200 stays empty.
Json PageOfOffers(int page) {
    Json::Array champs, listings;
    Json kinds = backend::Backend::ReadContent("backend/Items.json")["champs"];
    for (const auto& [name, champ] : kinds.Members()) champs.push_back(champ);
    for (int i = 0; i < ListingPages::PageSize && page * ListingPages::PageSize < Offers; ++i) {
        int id = page * ListingPages::PageSize + i;
        listings.push_back(Json(champs[id % champs.size()])
                               .Set("id", id)
                               .Set("characterId", ToText(id))
                               .Set("userMarketplaceListingDto", Json().Set("id", id))
                               .Set("marketplaceListingParamsList", Json().Add(Json().Set("price", 100 + id))));
    }
    return listings;
}

}

void OpenLargeMarket(ScriptedPhone& phone) {
    phone.Tap("Market"), phone.Rest(2);
    std::vector<std::string> offers;
    // The bound is inclusive, which adds a page after the full ones. With pages of 50, pages 0 to
    // 3 would hold the offers and page 4 would be the empty end.
    for (int page = 0; page <= Offers / ListingPages::PageSize; ++page) offers.push_back(PageOfOffers(page).ToString());
    auto market = FindAll<CharacterMarketplaceChampsInfo>().at(0);
    // The lambda keeps its own copy of the pages, since it is called after this function has
    // returned. Initialize comes after it, so that the list is filled from the new source.
    market->pages->request = [offers](int page, const ListingPages::Answer& onAnswer) {
        onAnswer({true, 200, offers.at(page)});
    };
    market->Initialize();
}

// Reaching the bottom isn't enough to stop, because the list can still grow there; it must also
// hold all 200 offers. Each scroll is one view high.
void ScrollThroughMarket(ScriptedPhone& phone) {
    auto market = FindAll<CharacterMarketplaceChampsInfo>().at(0);
    auto view = market->pages->scrollRect;
    while (market->list->Count() < Offers || view->VerticalPosition() > 0.001f) phone.Scroll(*view, view->ViewSize().y);
}

void MeasureMarket() {
    ScriptedPhone phone({}, false);
    phone.Use([&] {
        SignInQuietly(phone);
        // The first visit lets the back end, which runs here too, think of its offers.
        for (const char* page : {"Market", "Home"}) phone.Tap(page), phone.Rest(2);
        Print(phone.LongestFrameOf([&] { OpenLargeMarket(phone); }), "ms", "the longest frame while the market opens");
        Print(phone.LongestFrameOf([&] { ScrollThroughMarket(phone); }), "ms",
              "the same while 200 champs are scrolled through");
    });
}
