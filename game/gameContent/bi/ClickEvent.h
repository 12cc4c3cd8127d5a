#pragma once

#include "game/bi/StrellBiConstants.h"
#include "game/gameContent/bi/LaunchpadBi.h"

namespace launchpad {

// A tap or a scroll that has no event of its own. An empty context is the home page.

class ClickEvent : public LaunchpadBi {
public:
    explicit ClickEvent(const Text& eventValue, const Text& eventContext = {}) {
        strParams = {{Str0, StrellBiConstants::BI_CLICK}, {Str1, eventValue}, {Str2, OrLobbyView(eventContext)}};
    }
};

class ScrollEvent : public LaunchpadBi {
public:
    ScrollEvent(const Text& eventValue, const Text& sectionName, const Text& eventContext = {}) {
        strParams = {{Str0, StrellBiConstants::BI_SCROLL},
                     {Str1, eventValue},
                     {Str2, OrLobbyView(eventContext)},
                     {Str4, sectionName}};
    }
};

}
