/*
 * Sends one analytics event for a tap on the ad widget, with what triggered the page and the
 * widget's state.
 */
#include "game/shop/bi/HomeWidgetsBi.h"

#include "game/bi/StrellBiConstants.h"
#include "game/ui/panel/UiManager.h"

namespace launchpad {

void HomeWidgetsBi::AdWidgetClickEvent(const std::string& widgetState) {
    SendWith(*this, {{{Str0, StrellBiConstants::BI_CLICK},
                      {Str1, "ad_widget"},
                      {Str3, *UiManager::TriggerSource},
                      {Str5, widgetState}}});
}

}
