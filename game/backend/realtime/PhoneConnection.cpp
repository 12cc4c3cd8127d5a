#include "game/backend/realtime/PhoneConnection.h"

#include "engine/stream/StreamFrame.h"
#include "game/messaging/LSMessageConstants.h"

namespace backend {

namespace {

constexpr size_t MostItems = 100;
constexpr size_t LongestItemName = 300;
constexpr double SilentSeconds = 12;
/// Far more than half a minute brings.
constexpr size_t KeptUpdates = 1000, KeptBytes = 256 << 10, KeptResults = 1000;
/// By then a phone has an update, or its socket is known to be lost.
constexpr double KeptSeconds = 4 * StreamResumeSeconds;

Json Refused(int64_t id, int code, std::string_view text) {
    return StreamFrame("refused").Set("id", id).Set("code", code).Set("text", text);
}

}

bool PhoneConnection::CanResume(int64_t lastSeen) const {
    return lastSeen <= lastUpdate_ && lastSeen >= lastUpdate_ - std::ssize(updates_);
}

void PhoneConnection::Attach(std::shared_ptr<ServerSocket> socket, int64_t lastSeen) {
    Cut();
    socket_ = std::move(socket);
    heardAt_ = Time().realTime;
    while (std::ssize(updates_) > lastUpdate_ - lastSeen) DropOldest();
    for (const Frame& update : updates_) socket_->Send(update.text);
}

bool PhoneConnection::IsSilent() const { return Time().realTime - heardAt_ > SilentSeconds; }

void PhoneConnection::NoteSign() {
    heardAt_ = Time().realTime;
    DropArrived();
}

void PhoneConnection::Cut() {
    if (!socket_) return;
    std::exchange(socket_, nullptr)->Cut();
    lostAt_ = Time().realTime;
}

void PhoneConnection::End(const Json& lastFrame) {
    Send(lastFrame);
    if (socket_) std::exchange(socket_, nullptr)->Close();
}

bool PhoneConnection::IsExpired() const { return !socket_ && Time().realTime - lostAt_ > StreamResumeSeconds; }

void PhoneConnection::Send(const Json& frame) {
    if (socket_) socket_->Send(frame.ToString());
}

void PhoneConnection::Subscribe(const Json& request, const Json* value) {
    int64_t id = request["id"].AsInt64();
    Item item{request["item"].AsText()};
    if (!Owns(item.name)) return Send(Refused(id, 403, "The item is not this user's."));
    bool isNew = !items_.contains(id);
    if (item.name.size() > LongestItemName || (isNew && items_.size() >= MostItems))
        return Send(Refused(id, 400, "Too many items, or too long a name."));
    Send(StreamFrame("subscribed").Set("id", id));
    if (!isNew) return;

    for (const char* field : messaging::LSMessageConstants::SUBSCRIPTION_FIELDS)
        if (std::ranges::count(request["fields"].Items(), Json(field))) item.fields.push_back(field);
    items_[id] = item;
    if (!request["snapshot"].AsBool()) return;
    if (value) SendUpdate(id, item, *value, true);
    Send(StreamFrame("snapshotEnd").Set("id", id));
}

void PhoneConnection::Unsubscribe(int64_t id) {
    items_.erase(id);
    Send(StreamFrame("unsubscribed").Set("id", id));
}

bool PhoneConnection::HasSubscribed(const std::string& item) const {
    return std::ranges::any_of(items_, [&](const auto& entry) { return entry.second.name == item; });
}

void PhoneConnection::Update(const std::string& itemName, const Json& value) {
    for (const auto& [id, item] : items_)
        if (item.name == itemName) SendUpdate(id, item, value, false);
}

void PhoneConnection::SendUpdate(int64_t id, const Item& item, const Json& value, bool isSnapshot) {
    Json fields = Json::Object();
    for (const char* field : item.fields) fields.Set(field, value[field]);
    Json frame = StreamFrame("update")
                     .Set("number", ++lastUpdate_)
                     .Set("id", id)
                     .Set("fields", std::move(fields))
                     .Set("snapshot", isSnapshot);
    updates_.push_back({Time().realTime, frame.ToString()});
    updateBytes_ += updates_.back().text.size();
    if (socket_) socket_->Send(updates_.back().text);
    while (updates_.size() > KeptUpdates || (updateBytes_ > KeptBytes && updates_.size() > 1)) DropOldest();
}

void PhoneConnection::DropOldest() {
    updateBytes_ -= updates_.front().text.size();
    updates_.pop_front();
}

void PhoneConnection::DropArrived() {
    while (!updates_.empty() && Time().realTime - updates_.front().madeAt > KeptSeconds) DropOldest();
}

void PhoneConnection::Note(int64_t id, std::optional<std::string> denial) {
    denials_[id] = std::move(denial);
    if (denials_.size() > KeptResults) denials_.erase(denials_.begin());
}

// A phone's ids rise, so one that doesn't and isn't known is out of order.
void PhoneConnection::Answer(int64_t id) {
    auto found = denials_.find(id);
    std::optional<std::string> denial = found == denials_.end() ? "The message is out of order." : found->second;
    Send(StreamFrame("result")
             .Set("id", id)
             .Set("outcome", denial ? "denied" : "processed")
             .Set("text", denial.value_or("")));
}

}
