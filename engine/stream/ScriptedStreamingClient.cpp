/*
 * Plays client and server in memory, driven by the status text. Subscriptions outlive a
 * connection, while `confirmed_` holds those the server currently knows. During a short loss,
 * updates gather in `missed_` and messages in `waiting_` until `Accept` delivers them.
 */
#include "engine/stream/ScriptedStreamingClient.h"

namespace engine {

std::shared_ptr<ScriptedStreamingClient> ScriptedStreamingClient::Use() {
    auto client = std::make_shared<ScriptedStreamingClient>();
    // The app gets a handle that doesn't own the client: dropping it runs `Release` instead of the
    // destructor, and what was recorded can still be read.
    Make = [client] { return std::shared_ptr<StreamingClient>(client.get(), [client](auto*) { client->Release(); }); };
    return client;
}

void ScriptedStreamingClient::Accept() {
    // The status comes first, because `PushFields` and `Send` below deliver only while connected.
    Report(StreamStatus::Connected);
    for (auto& [item, subscription] : subscriptions) {
        if (std::ranges::count(confirmed_, item)) continue;
        confirmed_.push_back(item);
        subscription.listener->OnSubscription();
    }
    // The queues are emptied before the loops, so a listener that adds to them doesn't disturb the
    // iteration.
    for (auto& [item, fields] : std::exchange(missed_, {})) PushFields(item, std::move(fields));
    for (StreamMessage& message : std::exchange(waiting_, {})) Send(std::move(message));
}

void ScriptedStreamingClient::Refuse(int code, const std::string& message) {
    if (listener_) listener_->OnServerError(code, message);
    Disconnect();
}

void ScriptedStreamingClient::LoseForLong() {
    Lose();
    ForgetConnection();
}

void ScriptedStreamingClient::Report(std::string text) {
    status = std::move(text);
    if (listener_) listener_->OnStatusChange(status);
}

void ScriptedStreamingClient::Push(const std::string& item, const std::string& message) {
    PushFields(item, Json().Set("message", message));
}

void ScriptedStreamingClient::PushFields(const std::string& item, Json fields) {
    // Updates for an item the server doesn't know are dropped, also those that were missed before
    // an `Unsubscribe`.
    if (!std::ranges::count(confirmed_, item)) return;
    if (IsConnected())
        subscriptions.at(item).listener->OnItemUpdate(fields, false);
    else
        missed_.emplace_back(item, std::move(fields));
}

void ScriptedStreamingClient::Connect(StreamSettings settings) {
    // Each call is recorded, even one that finds a connection under way and starts nothing.
    connects.push_back(std::move(settings));
    if (status != StreamStatus::Disconnected) return;
    Report(StreamStatus::Connecting);
    if (acceptsAtOnce) Accept();
}

void ScriptedStreamingClient::Disconnect() {
    ForgetConnection();
    if (status != StreamStatus::Disconnected) Report(StreamStatus::Disconnected);
}

void ScriptedStreamingClient::Subscribe(StreamSubscription subscription) {
    // A second subscription to the same item is ignored. Without a connection, `Accept` confirms
    // it later.
    if (!subscriptions.emplace(subscription.item, subscription).second || !IsConnected()) return;
    confirmed_.push_back(subscription.item);
    subscription.listener->OnSubscription();
}

void ScriptedStreamingClient::Unsubscribe(const std::string& item) {
    std::erase(confirmed_, item);
    subscriptions.erase(item);
}

void ScriptedStreamingClient::Send(StreamMessage message) {
    if (!IsConnected() && message.waitForConnection) return waiting_.push_back(std::move(message));
    MessageOutcome outcome = MessageOutcome::Aborted;
    if (IsConnected()) {
        messages.push_back(message);
        outcome = answer(message);
    }
    if (message.listener) message.listener->OnOutcome(outcome, message.text);
}

void ScriptedStreamingClient::ForgetConnection() {
    missed_.clear();
    // The subscriptions themselves stay, so the next `Accept` confirms them anew.
    for (const std::string& item : std::exchange(confirmed_, {})) subscriptions.at(item).listener->OnUnsubscription();
}

void ScriptedStreamingClient::Release() {
    listener_ = nullptr;
    status = StreamStatus::Disconnected;
    confirmed_.clear();
    missed_.clear();
    subscriptions.clear();
    // Messages still waiting get their one outcome here; subscription listeners hear nothing.
    for (const StreamMessage& message : std::exchange(waiting_, {}))
        if (message.listener) message.listener->OnOutcome(MessageOutcome::Aborted, message.text);
}

}
