#pragma once

#include "engine/event/Event.h"
#include "game/gameContent/bi/LaunchpadBi.h"

namespace launchpad {

/// Taps on the widgets at the side of the home page.
class HomeWidgetsBi : public LaunchpadBi {
public:
    /// With the item and the widget's state. The shop reports it, since it knows what to say of its items.
    static inline Global<Event<const gameContent::ShopItemDto&, const std::string&>> OnMonetizationWidgetClick;

    void AdWidgetClickEvent(const std::string& widgetState);
    void MonetizationWidgetClickEvent(const gameContent::ShopItemDto& shopItemDto, const std::string& widgetState) {
        (*OnMonetizationWidgetClick)(shopItemDto, widgetState);
    }
};

}
