#include "apps/benchmark/Inventory.h"

#include "apps/benchmark/Figures.h"
#include "apps/phone/Steps.h"
#include "game/character/CharacterModelInfo.h"
#include "game/inventory/cards/CharacterInventoryChampsInfo.h"
#include "game/launchpad/lobby/ILaunchpadPanel.h"

using namespace engine;
using character::CharacterModelInfo;
using character::CharacterModelInfoData;
using ui::UiPage;

namespace {

constexpr int Champs = 100, Visits = 20;
constexpr float UnitsPerFrame = 120;

/// Only on the phone, as copies of those that he has.
void OwnManyChamps() {
    auto& champs = *CharacterModelInfo::Instance()->revealedCharacterModelInfos;
    for (size_t own = champs.size(), i = own; i < Champs; ++i) {
        auto copy = std::make_shared<CharacterModelInfoData>(*champs[i % own]);
        copy->id += static_cast<int>(i) * 1000;
        copy->characterId = "copy-" + std::to_string(i);
        champs.push_back(copy);
    }
}

void Visit(ScriptedPhone& phone, int visit) {
    auto go = [&](UiPage page) { launchpad::ILaunchpadPanel::Registered()->NavigateToTab(page, "benchmark", true); };
    double opening = phone.LongestFrameOf([&] { go(UiPage::CharacterInventory), phone.Run(2); });
    ScrollView& list = *FindAll<inventory::CharacterInventoryChampsInfo>().at(0)->list->scroll;
    auto scrollOn = [&] {
        list.SetOffset(1, list.Offset(1) + UnitsPerFrame);
        return list.VerticalPosition() <= 0;
    };
    double scrolling = phone.LongestFrameOf([&] { phone.WaitFor("the last card", scrollOn, 300); });
    if (visit <= 2) {
        Print(opening, "ms", fmt::format("the longest frame of opening {}, without painting", visit));
        Print(scrolling, "ms", "the same while scrolling to the end");
        Print(phone.LastFrameCost(), "ms", "a frame of the open page");
    }
    go(UiPage::Playground);
    phone.Run(2);
    if (visit == 2 || visit == Visits) Print(HeapMegabytes(), "MB", fmt::format("in use after visit {}", visit));
}

}

void MeasureInventory() {
    ScriptedPhone phone({}, false);
    phone.Use([&] {
        SignInQuietly(phone);
        phone.WaitForButton("Story");
        OwnManyChamps();
        for (int visit = 1; visit <= Visits; ++visit) Visit(phone, visit);
    });
}
