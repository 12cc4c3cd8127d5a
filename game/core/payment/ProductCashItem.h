#pragma once

#include "engine/data/Enum.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace core {

ENUM(CashProductType, NORMAL, STARTER_FEATURED, FEATURED)

/// An amount of money that players can add, perhaps with an offer on top.
struct ProductCashItem {
    Text id;
    Text currency;
    float amount = 0;
    /// By which sale events name it.
    Text readableId;
    Text highlightLabel;
    float offerPercent = 0;
    CashProductType type{};
    int32_t offerAmount = 0;
    Text appId;
    Text name;
    /// It is offered through a sale event.
    bool isDynamic = false;

    bool IsStarter() const { return type == CashProductType::STARTER_FEATURED; }
    bool IsFeatured() const { return IsStarter() || type == CashProductType::FEATURED; }
    bool IsNormal() const { return type == CashProductType::NORMAL; }
};
RECORD(ProductCashItem, id, currency, readableId, amount, highlightLabel, offerPercent, type, offerAmount, appId, name,
       isDynamic)

}
