#pragma once

#include <string>

#include "game/Namespaces.h"

namespace shop {
class MerchandizeOfferPopupData;
}

namespace liveops {

/// What live offers could ask for besides a purchase or a gift.
class OfferActions {
public:
    /// The back end gives the offer's rewards for it.
    static void WatchVideo(const shop::MerchandizeOfferPopupData& offer);
    static void ProcessKinoaDeeplink(const std::string& deeplinkUrl);
};

}
