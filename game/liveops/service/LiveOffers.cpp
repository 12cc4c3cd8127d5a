/*
 * Works out deliveries of the built-in offers from the time alone, so equal offers and times give
 * equal ids.
 */
#include "game/liveops/service/LiveOffers.h"

#include "game/core/content/BuiltIn.h"

namespace liveops {

namespace {

struct File {
    std::vector<LiveOffer> offers;
};
RECORD(File, offers)

}

std::vector<LiveOffer> LiveOffers::All() {
    return BuiltIn::Table<File>("settings/live_offers").value_or(File()).offers;
}

Message LiveOffers::DeliveryOf(const LiveOffer& offer, int64_t time) {
    // With 24 hours the length is 86,400,000 ms. Time 100,000,000 then falls into delivery 1,
    // which runs from 86,400,000 to 172,800,000. Anything below one hour counts as one.
    int64_t length = int64_t(std::max(offer.hours, 1)) * 3600 * 1000;
    int64_t number = time / length;
    auto message = std::make_shared<InAppMessage>(offer.message);
    message->Uuid = fmt::format("{}-{}", offer.message.MessageId, number);
    message->SentTime += number * length;
    message->Scheduling = {.StartTimeMs = number * length, .EndTimeMs = (number + 1) * length};
    return message;
}

Message LiveOffers::Find(const Text& messageId, const Text& uuid, int64_t time) {
    for (const LiveOffer& offer : All()) {
        if (offer.message.MessageId != messageId) continue;
        auto message = DeliveryOf(offer, time);
        // An id from an earlier or later period doesn't match.
        if (message->Uuid == uuid) return message;
    }
    return nullptr;
}

}
