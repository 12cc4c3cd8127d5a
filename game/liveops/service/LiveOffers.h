#pragma once

#include "game/liveops/service/InAppMessage.h"

namespace liveops {

/// An offer of content/settings/live_offers.json. It comes to each player anew every so many hours, and ends then.
struct LiveOffer {
    /// The player's.
    int minLevel = 0;
    int hours = 24;
    /// Its `SentTime` counts from the start of each delivery.
    InAppMessage message;
};
RECORD(LiveOffer, minLevel, hours, message)

/// What the live-ops network offers. Phone and back end work out the same deliveries, so a purchase needs only the
/// delivery's id.
class LiveOffers {
public:
    static std::vector<LiveOffer> All();
    /// As it is delivered at that time, in milliseconds.
    static Message DeliveryOf(const LiveOffer& offer, int64_t time);
    /// The delivery that was running then; null when there was none.
    static Message Find(const Text& messageId, const Text& uuid, int64_t time);
};

}
