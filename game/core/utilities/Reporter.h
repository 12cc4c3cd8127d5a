#pragma once

#include <string>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"

namespace core {

/// Asks for the app's log to be sent to the support when something has failed.
class Reporter {
public:
    static constexpr const char* FETCH_NFT_FAILED = "_FetchNFTFailed";
    static constexpr const char* BUY_NFT_FAILED = "_BuyNFTFailed";
    static constexpr const char* LIST_NFT_FAILED = "_ListNFTFailed";

    /// The reason. Whoever can send logs listens.
    static inline Global<Event<const std::string&>> OnAutoLogs;
    static void SaveAutoLogs(const std::string& reason) { (*OnAutoLogs)(reason); }
};

}
