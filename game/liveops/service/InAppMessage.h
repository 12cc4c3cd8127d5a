#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace liveops {

ENUM(MessageClick, None, ShowAd, CollectResource, Deeplink, Billing, Close)

/// Something that the player pays or gets.
struct MessageResource {
    std::string Key;
    /// A `gameContent::Reward`, unless the sender made a mistake.
    Json Body;
    int64_t Amount = 0;
};
RECORD(MessageResource, Key, Body, Amount)

struct MessageButton {
    Text Label;
    /// None without a click configuration.
    MessageClick Click{};
    Text Link;
    std::optional<std::vector<MessageResource>> Resources;
    /// The app store's products.
    Text AndroidPackageId, IosPackageId;
};
RECORD(MessageButton, Label, (Click, ByName), Link, Resources, AndroidPackageId, IosPackageId)

/// What an offer shows, by the names that the game gives to its parts. Images are addresses.
struct CustomTemplate {
    OrderedMap<std::string, MessageButton> Buttons;
    OrderedMap<std::string, Text> Images, Texts;
};
RECORD(CustomTemplate, Buttons, Images, Texts)

/// The network's own look, which the game doesn't use.
struct SimpleTemplate {
    Text Title, Body;
};
RECORD(SimpleTemplate, Title, Body)

struct MessageExtra {
    std::string Name, Value;
};
RECORD(MessageExtra, Name, Value)

struct MessageScheduling {
    int64_t StartTimeMs = 0;
    std::optional<int64_t> EndTimeMs;
};
RECORD(MessageScheduling, StartTimeMs, EndTimeMs)

struct MessageCountdown {
    bool IsVisible = false;
    /// In seconds.
    int64_t EndTimestamp = 0;
};
RECORD(MessageCountdown, IsVisible, EndTimestamp)

/// How often an offer can be bought, and how many times are left. A limit of -1 is none.
struct EligibilityLimit {
    int64_t LimitCount = -1, ActualCount = 0;

    int32_t UsedCount() const { return LimitCount == -1 ? 0 : static_cast<int32_t>(LimitCount - ActualCount); }
};
RECORD(EligibilityLimit, LimitCount, ActualCount)

/// Present for a message whose views are counted.
struct InboxStatistics {
    int64_t ViewsCount = 0;
};
RECORD(InboxStatistics, ViewsCount)

/// An offer that the live-ops network has delivered to this player.
struct InAppMessage {
    /// Of this delivery; one message may be delivered several times.
    Text Uuid;
    Text MessageId;
    int32_t Order = 0;
    /// In milliseconds.
    int64_t SentTime = 0;
    /// At most one of the two.
    std::optional<liveops::CustomTemplate> CustomTemplate;
    std::optional<liveops::SimpleTemplate> SimpleTemplate;
    /// Found by name; the first counts.
    std::vector<MessageExtra> ExtraFields;
    std::optional<MessageScheduling> Scheduling;
    std::optional<MessageCountdown> CountdownTimer;
    std::optional<liveops::EligibilityLimit> EligibilityLimit;
    std::optional<liveops::InboxStatistics> InboxStatistics;
};
RECORD(InAppMessage, Uuid, MessageId, Order, SentTime, CustomTemplate, SimpleTemplate, ExtraFields, Scheduling,
       CountdownTimer, EligibilityLimit, InboxStatistics)

/// Inbox, offers and popups share one record of each delivery.
using Message = std::shared_ptr<InAppMessage>;
using Messages = std::vector<Message>;

}
