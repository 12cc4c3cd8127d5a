/*
 * Opens the event selection with 200 events twenty times and scrolls it to the end each time. The
 * first two visits print their longest frames, to tell a first opening from a repeated one. Memory
 * is printed after visits 2 and 20, so that what each visit leaves behind shows as a difference.
 */
#include "apps/benchmark/EventList.h"

#include "apps/benchmark/Figures.h"
#include "apps/benchmark/ManyEvents.h"
#include "apps/phone/Steps.h"
#include "game/launchpad/events/select/EventModeSelectPanel.h"
#include "game/ui/panel/PanelManager.h"

using namespace launchpad;

namespace {

constexpr float UnitsPerFrame = 120;

// The wait for the button stays outside the measurement, which begins with the tap.
double Open(ScriptedPhone& phone) {
    phone.WaitForButton("Events");
    return phone.LongestFrameOf([&] { phone.Tap("Events"), phone.Run(1); });
}

}

void ScrollThroughEvents(ScriptedPhone& phone) {
    auto panel = PanelManager::GetRegisteredPanel<EventModeSelectPanel>(PanelType::EventModeSelectPanel);
    ListView& list = *panel->eventInfo->loopGridView;
    // A condition that also does the work: each time WaitFor asks, the list moves on by 120 units.
    // It holds once the list shows its last item.
    auto scrollOn = [&] {
        list.scroll->SetOffset(1, list.scroll->Offset(1) + UnitsPerFrame);
        return static_cast<bool>(list.ShownItem(list.Count() - 1));
    };
    phone.WaitFor("the last card", scrollOn, 300);
}

void MeasureEventList() {
    ScriptedPhone phone({}, false);
    ServeManyEvents(phone, ManyEvents, {"Seasonal", "Daily"});
    phone.Use([&] {
        SignInQuietly(phone);
        for (int visit = 1; visit <= 20; ++visit) {
            double opening = Open(phone), scrolling = phone.LongestFrameOf([&] { ScrollThroughEvents(phone); });
            // Closes the selection, so that the next visit finds the "Events" button again.
            phone.PressBack();
            if (visit <= 2) {
                Print(opening, "ms", fmt::format("the longest frame of opening {}, without painting", visit));
                Print(scrolling, "ms", "the same while scrolling to the end");
            }
            if (visit == 2 || visit == 20) Print(HeapMegabytes(), "MB", fmt::format("in use after visit {}", visit));
        }
    });
}
