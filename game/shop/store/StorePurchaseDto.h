#pragma once

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace shop {

/// Asks the game's server for what was paid in the app store. The server goes by the receipt alone.
struct StorePurchaseDto {
    std::string receipt;
    /// For analytics; empty for a purchase that the store has delivered by itself.
    std::string requestId, source;
    /// Of a live offer; else null.
    Json offer;
};
RECORD(StorePurchaseDto, receipt, requestId, source, offer)

}
