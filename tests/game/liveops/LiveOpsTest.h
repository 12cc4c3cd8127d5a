/*
 * Gives live-ops tests a signed-in player, a fake network and short recipes for messages. The fake
 * is put in place after the base class is constructed and before the constructor body empties its
 * offers. A test builds messages with the static makers, which build on one another, hands them to
 * Push and then looks at the app or at the fake's log of calls.
 */
#pragma once

#include "game/core/time/DateUtility.h"
#include "game/liveops/service/FakeLiveOpsNetwork.h"
#include "tests/support/SignedInPlayer.h"

/// The player "42", whom the live-ops network sends what the test says.
class LiveOpsTest : public SignedInPlayer {
protected:
    LiveOpsTest() { network->offers.clear(); }

    /// Delivery and message, such as "a1" of "a".
    static liveops::Message MakeMessage(const std::string& uuid, int64_t sentTime = 0, int order = 0) {
        auto message = std::make_shared<liveops::InAppMessage>();
        message->Uuid = uuid;
        // Only the first character counts, so "a1" and "a2" are two deliveries of one message,
        // "a".
        message->MessageId = uuid.substr(0, 1);
        message->SentTime = sentTime;
        message->Order = order;
        message->CustomTemplate.emplace();
        message->InboxStatistics.emplace();
        return message;
    }
    static liveops::MessageResource Coins(const std::string& key, int64_t amount) {
        return {key, engine::Json().Set("rewardType", "VirtualCurrency").Set("currencyType", "COINS"), amount};
    }
    /// Sells something for coins.
    static liveops::Message MakeOffer(const std::string& uuid, int64_t sentTime = 0) {
        liveops::Message message = MakeMessage(uuid, sentTime);
        message->EligibilityLimit = {.LimitCount = 3, .ActualCount = 1};
        message->CustomTemplate->Texts["title"] = "Offer " + uuid;
        message->CustomTemplate->Buttons["cta_text"] = {
            .Click = liveops::MessageClick::CollectResource,
            .Resources = {{Coins("DEBIT_CURRENCY_1", 70), Coins("prize", 500)}}};
        return message;
    }
    static liveops::Message MakeStoreOffer(const std::string& uuid) {
        liveops::Message message = MakeOffer(uuid);
        // Assigns the whole button, so the coin price and the prize that MakeOffer put there are
        // gone.
        message->CustomTemplate->Buttons["cta_text"] = {.Click = liveops::MessageClick::Billing,
                                                        .IosPackageId = "bundle"};
        return message;
    }
    static std::vector<std::string> Uuids(const liveops::Messages& messages) {
        std::vector<std::string> uuids;
        for (const liveops::Message& message : messages) uuids.push_back(message->Uuid);
        return uuids;
    }
    // Counts entries equal to the whole text, not those that merely contain it.
    int CountCalls(const std::string& call) const { return int(std::ranges::count(network->log, call)); }
    void Push(const liveops::Messages& messages) {
        network->Push(messages);
        // Gives the app time to work off the push before the test goes on.
        app.Run(0.1);
    }

    std::shared_ptr<liveops::FakeLiveOpsNetwork> network = liveops::FakeLiveOpsNetwork::Use();
};
