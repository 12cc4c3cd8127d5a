#pragma once

namespace launchpad {

/// The tabs of the event lists.
struct EventModeSelectTabs {
    enum class Enum { DAILY, SEASONAL };

    static const char* ToUIString(Enum tab) { return tab == Enum::SEASONAL ? "Seasonal Events" : "Daily Events"; }
};

}
