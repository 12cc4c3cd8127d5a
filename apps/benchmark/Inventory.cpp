/*
 * Measures the inventory of a player who owns much: 100 champs and 500 pieces of gear, which are
 * copies added to the phone's lists after signing in. The champs' page is opened, scrolled to its
 * end and left again twenty times. The first two visits print their frames, and visits 2 and 20
 * the memory, so that growth shows. The list of gear is opened and scrolled once at the end.
 */
#include "apps/benchmark/Inventory.h"

#include "apps/benchmark/Figures.h"
#include "apps/phone/Steps.h"
#include "game/character/CharacterModelInfo.h"
#include "game/inventory/cards/CharacterInventoryChampsInfo.h"
#include "game/inventory/gear/GearInfoList.h"
#include "game/ui/lobby/ILaunchpadPanel.h"

using namespace engine;
using character::CharacterModelInfo;
using character::CharacterModelInfoData;
using ui::UiPage;

namespace {

constexpr int Champs = 100, Pieces = 500, Visits = 20;
constexpr float UnitsPerFrame = 120;

/// Only on the phone, as copies of what he has.
void OwnMany(character::Items& items, size_t count) {
    // own keeps the size from before the loop, so just the originals are copied, in turn: with 8
    // of them, places 8 and 16 both get a copy of the first. There must be at least one, as i % 0
    // is undefined. A list that is long enough already stays as it is.
    for (size_t own = items.size(), i = own; i < count; ++i) {
        // A new object rather than a second pointer to the same one, since its ids are about to
        // change.
        auto copy = std::make_shared<CharacterModelInfoData>(*items[i % own]);
        // Keeps the copies' ids apart: a copy at place 8 of an item with id 12 gets 8012.
        copy->id += static_cast<int>(i) * 1000;
        copy->characterId = "copy-" + std::to_string(i);
        items.push_back(copy);
    }
}

/// In milliseconds.
double LongestFrameOfScrolling(ScriptedPhone& phone, ScrollView& list) {
    // Each time WaitFor asks, the list moves on by 120 units. The position falls as the list goes
    // down, and 0 is its end.
    auto scrollOn = [&] {
        list.SetOffset(1, list.Offset(1) + UnitsPerFrame);
        return list.VerticalPosition() <= 0;
    };
    return phone.LongestFrameOf([&] { phone.WaitFor("the last card", scrollOn, 300); });
}

void Visit(ScriptedPhone& phone, int visit) {
    auto go = [&](UiPage page) { launchpad::ILaunchpadPanel::Registered()->NavigateToTab(page, "benchmark", true); };
    double opening = phone.LongestFrameOf([&] { go(UiPage::CharacterInventory), phone.Run(2); });
    // Looked up anew on each visit, once the page is open. at(0) throws if there is no such list.
    ScrollView& list = *FindAll<inventory::CharacterInventoryChampsInfo>().at(0)->list->scroll;
    double scrolling = LongestFrameOfScrolling(phone, list);
    if (visit <= 2) {
        Print(opening, "ms", fmt::format("the longest frame of opening {}, without painting", visit));
        Print(scrolling, "ms", "the same while scrolling to the end");
        Print(phone.LastFrameCost(), "ms", "a frame of the open page");
    }
    // Goes back to the lobby's page, so that the next visit has to open the inventory again. The
    // memory below is read with the inventory left.
    go(UiPage::Playground);
    phone.Run(2);
    if (visit == 2 || visit == Visits) Print(HeapMegabytes(), "MB", fmt::format("in use after visit {}", visit));
}

/// One list has a fourth of them or so.
void ScrollGear(ScriptedPhone& phone) {
    // The inventory is opened before the measurement, so the first figure covers just the change
    // to the gear.
    launchpad::ILaunchpadPanel::Registered()->NavigateToTab(UiPage::CharacterInventory, "benchmark", true);
    phone.Run(2);
    double opening = phone.LongestFrameOf([&] { phone.Tap("Gear"), phone.Run(2); });
    ScrollView& list = *FindAll<inventory::GearInfoList>().at(0)->loopGridView->scroll;
    double scrolling = LongestFrameOfScrolling(phone, list);
    Print(opening, "ms", fmt::format("the longest frame of opening the gear, {} pieces", Pieces));
    Print(scrolling, "ms", "the same while scrolling to the end");
}

}

void MeasureInventory() {
    ScriptedPhone phone({}, false);
    phone.Use([&] {
        SignInQuietly(phone);
        // Waits until the lobby is there before touching the lists, which are the ones the app
        // itself shows from.
        phone.WaitForButton("Story");
        OwnMany(*CharacterModelInfo::Instance()->revealedCharacterModelInfos, Champs);
        OwnMany(CharacterModelInfo::Instance()->GearModelInfoDatas, Pieces);
        for (int visit = 1; visit <= Visits; ++visit) Visit(phone, visit);
        ScrollGear(phone);
    });
}
