#pragma once
// What a streaming client tells its users. Every call may come on the client's own thread.

#include <string>
#include <string_view>

#include "engine/data/Json.h"

namespace engine {

namespace StreamStatus {
inline constexpr const char* Connecting = "CONNECTING";
inline constexpr const char* Connected = "CONNECTED:WS-STREAMING";
/// The server has been silent for a while.
inline constexpr const char* Stalled = "STALLED";
/// The connection is lost, and the client tries again by itself.
inline constexpr const char* WillRetry = "DISCONNECTED:WILL-RETRY";
/// Refused, or told to disconnect: nothing happens until the next `Connect`.
inline constexpr const char* Disconnected = "DISCONNECTED";
}

class IClientListener {
public:
    virtual ~IClientListener() = default;
    virtual void OnStatusChange(const std::string& status) = 0;
    virtual void OnServerError(int code, const std::string& message) = 0;
    virtual void OnPropertyChange(const std::string& property) = 0;
};

class ISubscriptionListener {
public:
    virtual ~ISubscriptionListener() = default;
    /// Comes again on every fresh connection.
    virtual void OnSubscription() = 0;
    /// The connection has ended for good; the client subscribes again on the next one.
    virtual void OnUnsubscription() = 0;
    virtual void OnItemUpdate(const Json& fields, bool isSnapshot) = 0;
    virtual void OnEndOfSnapshot() = 0;
    virtual void OnSubscriptionError(int code, const std::string& message) = 0;
};

enum class MessageOutcome {
    Processed,
    /// The connection or the client ended first; the server may have had it all the same.
    Aborted,
    Denied,
    /// Too large to travel.
    Discarded,
    Error
};

class IClientMessageListener {
public:
    virtual ~IClientMessageListener() = default;
    /// Exactly once for each message.
    virtual void OnOutcome(MessageOutcome outcome, const std::string& message) = 0;
};

/// Takes the client's own log lines.
class IStreamLogger {
public:
    enum class Level { Debug, Info, Warning, Error, Fatal };

    virtual ~IStreamLogger() = default;
    virtual bool IsEnabled(Level level) const = 0;
    virtual void Log(Level level, std::string_view line, std::string_view error = {}) = 0;
};

}
