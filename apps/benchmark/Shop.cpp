/*
 * Measures a shop of 300 items: its opening, its scrolling, its opening again and the memory that
 * 20 visits leave behind. The items are copies of the ones on sale, put straight into the static
 * data that the shop reads, so they have to be there before the shop is tapped.
 */
#include "apps/benchmark/Shop.h"

#include "apps/benchmark/Figures.h"
#include "apps/phone/Steps.h"
#include "engine/scene/World.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/shop/page/ShopTab.h"

using namespace shop;
using gameContent::StaticDataUseCase;

namespace {

constexpr int32_t ItemCount = 300;
constexpr int Visits = 20;

}

void FillShop() {
    auto& data = *StaticDataUseCase::Instance();
    gameContent::ShopItemList sold = data.GetValidShopItems(), many;
    for (int32_t id = 1; id <= ItemCount; ++id) {
        // Each item is a new object, so giving it an id leaves the original alone. With 12 items
        // on sale, id 12 would copy number 0 and id 13 number 1.
        auto item = std::make_shared<gameContent::ShopItemDto>(*sold[static_cast<size_t>(id) % sold.size()]);
        item->Id = id;
        many.push_back(item);
    }
    data.shopItems = many;
    data.GetValidShopItems(true);
}

// The shop must be open, as the lookup throws when it finds no tab.
void ScrollThroughShop(ScriptedPhone& phone) {
    auto view = FindAll<ShopTab>().at(0)->list->scroll;
    while (view->VerticalPosition() > 0.001f) phone.Scroll(*view, view->ViewSize().y);
}

void MeasureShop() {
    ScriptedPhone phone({}, false);
    // Paints the portraits of a new player.
    phone.Use([&] { SignInQuietly(phone), phone.Rest(5); });
    phone.Use([&] {
        WaitForLobby(phone);
        phone.Rest(3);
        FillShop();
        Print(phone.LongestFrameOf([&] { phone.Tap("Shop"), phone.Rest(3); }), "ms",
              fmt::format("the longest frame while a shop of {} items opens", ItemCount));
        Print(phone.LongestFrameOf([&] { ScrollThroughShop(phone); }), "ms", "the same while it is scrolled through");
        auto visit = [&] { phone.Tap("Home"), phone.Rest(1), phone.Tap("Shop"), phone.Rest(2); };
        Print(phone.LongestFrameOf(visit), "ms", "the same while it opens again");
        // The shop has already been opened twice by now, so what a first visit loads once isn't
        // counted as growth.
        double before = HeapMegabytes();
        for (int i = 0; i < Visits; ++i) visit();
        Print(HeapMegabytes() - before, "MB", fmt::format("more after {} visits", Visits));
    });
}
