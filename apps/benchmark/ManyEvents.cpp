/*
 * Swaps the back end's events for numbered copies of the shipped ones that match a placement, so
 * that lists can be measured at any length.
 */
#include "apps/benchmark/ManyEvents.h"

#include "game/backend/games/Events.h"

using namespace engine;

void ServeManyEvents(ScriptedPhone& phone, int count, const std::vector<std::string>& placements) {
    phone.Server()([&](backend::Backend& backend) {
        Json document = backend::Backend::ReadContent("backend/Events.json"), events = Json::Array();
        Json::Array placed;
        for (const Json& event : document["events"].Items()) {
            std::string places = event["placementDataList"].ToString();
            // Searches the placement data as plain text, so a part of a name matches too.
            if (std::ranges::any_of(placements, [&](const auto& one) { return Contains(places, one); }))
                placed.push_back(event);
        }
        // Copies take turns through the matches, of which there must be at least one, and get the
        // ids 1 to count.
        for (int id = 1; id <= count; ++id) events.Add(Json(placed[id % placed.size()]).Set("id", id));
        backend.Get<backend::Events>().Replace(document.Set("events", std::move(events)));
    });
}
