/*
 * Lists the currencies a popup can name; CurrencyPopup has icons for the first two.
 */
#pragma once

#include "engine/data/Enum.h"
#include "game/Namespaces.h"

namespace ui {

ENUM(CurrencyType, VirtualCurrency, RealCurrency, TicketCurrency, ShardCurrency, SeasonalCurrency)

}
