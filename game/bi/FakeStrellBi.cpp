/*
 * Puts an in-memory library in place of the current one and keeps the events it receives.
 */
#include "game/bi/FakeStrellBi.h"

#include "engine/app/Clock.h"
#include "engine/text/ToText.h"

namespace bi {

std::shared_ptr<FakeStrellBi> FakeStrellBi::Use() {
    auto fake = std::make_shared<FakeStrellBi>();
    StrellBi::Current = fake;
    return fake;
}

std::vector<std::string> FakeStrellBi::Sent() const {
    std::vector<std::string> lines;
    for (const Event& event : events) {
        std::string& line = lines.emplace_back(event.name);
        // The maps are sorted by name, so str_field10 comes before str_field2.
        auto append = [&line](const auto& params) {
            for (const auto& [key, value] : params) line += " " + key + "=" + ToText(value);
        };
        append(event.strParams);
        append(event.intParams);
        append(event.floatParams);
    }
    return lines;
}

void FakeStrellBi::LogCustomEvent(const Event& event) {
    constexpr size_t most = 1000;
    // With 1000 events held, the oldest goes before the new one is added.
    if (events.size() == most) events.erase(events.begin());
    events.push_back(event);
}

// 0 makes StrellBiIntegration fall back to the device's time.
int64_t FakeStrellBi::GetCurrentTime() { return Time().analytics.value_or(0); }

}
