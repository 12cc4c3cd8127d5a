#pragma once

#include "game/shop/bi/ShopBiBase.h"

namespace shop {

/// The popup that offers an item, and the home page's widget that leads to it.
class ShopMerchandiseBi : public ShopBiBase {
public:
    void SendMerchandiseBi(const std::string& eventType, const std::string& eventValue, const std::string& eventContext,
                           const std::string& ctaText, Item& item, const std::string& requestId,
                           const std::string& triggerContext, const std::string& triggerCriteria,
                           const std::string& source);
    void MonetizationWidgetClickEvent(Item item, const std::string& widgetState);
};

}
