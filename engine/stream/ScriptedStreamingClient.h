#pragma once

#include <map>

#include "engine/stream/StreamingClient.h"

namespace engine {

/// Stands in for the streaming client and the server behind it. Listeners are called inside the calls.
///
///     auto stream = ScriptedStreamingClient::Use();
///     ...                                              // the game connects and subscribes
///     stream->Push("globalSession::app::42", R"({"command": "USER_XP_UPDATE", "data": {}})");
///     stream->Lose();                                  // a tunnel: pushes and messages wait
///     stream->Accept();                                // back again: they arrive
class ScriptedStreamingClient : public StreamingClient {
public:
    /// The current app gets this one whenever it makes a client.
    static std::shared_ptr<ScriptedStreamingClient> Use();

    /// Off: a connect stays under way until `Accept` or `Refuse`.
    bool acceptsAtOnce = true;
    /// The server's answer to each message that reaches it.
    std::function<MessageOutcome(const StreamMessage&)> answer = [](const auto&) { return MessageOutcome::Processed; };

    std::vector<StreamSettings> connects;
    std::map<std::string, StreamSubscription> subscriptions;
    /// What has reached the server.
    std::vector<StreamMessage> messages;
    std::string status = StreamStatus::Disconnected;

    /// The connection stands, for the first time or again.
    void Accept();
    void Refuse(int code = 401, const std::string& message = "Unauthorized");
    /// A short loss: what is pushed meanwhile arrives after `Accept`.
    void Lose() { Report(StreamStatus::WillRetry); }
    /// A long one: it doesn't, and the items are subscribed anew.
    void LoseForLong();
    /// Any status text, with no other effect.
    void Report(std::string text);

    /// An update with the field "message".
    void Push(const std::string& item, const std::string& message);
    void PushFields(const std::string& item, Json fields);

    void SetListener(std::shared_ptr<IClientListener> listener) override { listener_ = std::move(listener); }
    void Connect(StreamSettings settings) override;
    void Disconnect() override;
    void Subscribe(StreamSubscription subscription) override;
    void Unsubscribe(const std::string& item) override;
    void Send(StreamMessage message) override;

private:
    bool IsConnected() const { return status.starts_with("CONNECTED") || status == StreamStatus::Stalled; }
    void ForgetConnection();
    void Release();

    std::shared_ptr<IClientListener> listener_;
    /// The items that the server knows.
    std::vector<std::string> confirmed_;
    std::vector<std::pair<std::string, Json>> missed_;
    std::vector<StreamMessage> waiting_;
};

}
