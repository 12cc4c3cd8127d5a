/*
 * Sends the events of the offer popup and of the widget on the home page. Both put their own event
 * name in place, so one object can send either.
 */
#include "game/shop/bi/ShopMerchandiseBi.h"

#include "game/ui/panel/UiPage.h"

namespace shop {

void ShopMerchandiseBi::SendMerchandiseBi(const std::string& eventType, const std::string& eventValue,
                                          const std::string& eventContext, const std::string& ctaText, Item& item,
                                          const std::string& requestId, const std::string& triggerContext,
                                          const std::string& triggerCriteria, const std::string& source) {
    eventName = "miscellaneous_popups";
    strParams = {{Str0, eventType}, {Str1, eventValue}, {Str2, eventContext}};
    Merge(GetCommonStringParams(item));
    // An empty context, request or criteria leaves its field out instead of sending an empty text.
    if (!triggerContext.empty()) strParams[Str4] = triggerContext;
    strParams[Str5] = ctaText;
    strParams[Str7] = source;
    if (!requestId.empty()) strParams[Str8] = requestId;
    if (!triggerCriteria.empty()) strParams[Str15] = triggerCriteria;
    SetNumbers(item);
    Send();
}

// The item is a copy because the common parameters take a reference that isn't const, while the
// caller's item must stay untouched.
void ShopMerchandiseBi::MonetizationWidgetClickEvent(Item item, const std::string& widgetState) {
    eventName = EnumText(UiPage::Playground);
    strParams = {{Str0, "click"}, {Str1, "merchandizing_widget"}, {Str5, widgetState}};
    Merge(GetCommonStringParams(item));
    Send();
}

}
