#include "apps/benchmark/EventList.h"

#include "apps/benchmark/Figures.h"
#include "apps/phone/ScriptedPhone.h"
#include "apps/phone/Story.h"
#include "game/backend/games/Events.h"
#include "game/launchpad/events/select/EventModeSelectPanel.h"
#include "game/ui/panel/PanelManager.h"

using namespace launchpad;

namespace {

constexpr int Events = 200;
constexpr float UnitsPerFrame = 120;

/// The shipped ones of the list, over and over.
void ServeManyEvents(backend::Backend& backend) {
    Json document = backend::Backend::ReadContent("backend/Events.json"), events = Json::Array();
    Json::Array listed;
    for (const Json& event : document["events"].Items()) {
        std::string places = event["placementDataList"].ToString();
        if (Contains(places, "Seasonal") || Contains(places, "Daily")) listed.push_back(event);
    }
    for (int id = 1; id <= Events; ++id) events.Add(Json(listed[id % listed.size()]).Set("id", id));
    backend.Get<backend::Events>().Replace(document.Set("events", std::move(events)));
}

/// While `step` says true.
double LongestFrame(ScriptedPhone& phone, const std::function<bool()>& step) {
    double longest = phone.LastFrameCost();
    phone.WaitFor(
        "the frames",
        [&] {
            longest = std::max(longest, phone.LastFrameCost());
            return !step();
        },
        300);
    return longest;
}

double Open(ScriptedPhone& phone) {
    phone.Tap("Events");
    return LongestFrame(phone, [frames = 0]() mutable { return ++frames < 60; });
}

double ScrollThrough(ScriptedPhone& phone) {
    auto panel = PanelManager::GetRegisteredPanel<EventModeSelectPanel>(PanelType::EventModeSelectPanel);
    ListView& list = *panel->eventInfo->loopGridView;
    return LongestFrame(phone, [&] {
        list.scroll->SetOffset(1, list.scroll->Offset(1) + UnitsPerFrame);
        return !list.ShownItem(list.Count() - 1);
    });
}

}

void MeasureEventList() {
    ScriptedPhone phone({}, false);
    phone.Server()(&ServeManyEvents);
    phone.Use([&] {
        SignInQuietly(phone);
        for (int visit = 1; visit <= 20; ++visit) {
            double opening = Open(phone), scrolling = ScrollThrough(phone);
            phone.PressBack();
            if (visit <= 2) {
                Print(opening, "ms", fmt::format("the longest frame of opening {}, without painting", visit));
                Print(scrolling, "ms", "the same while scrolling to the end");
            }
            if (visit == 2 || visit == 20) Print(HeapMegabytes(), "MB", fmt::format("in use after visit {}", visit));
        }
    });
}
