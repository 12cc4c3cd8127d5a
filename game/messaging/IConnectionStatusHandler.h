#pragma once

namespace messaging {

/// Follows the channel's move to another server. Called on the main thread.
class IConnectionStatusHandler {
public:
    virtual ~IConnectionStatusHandler() = default;
    /// The attempt itself goes on.
    virtual void OnStreamConnectionTimeOut() = 0;
    virtual void OnStreamDisconnected() = 0;
    virtual void OnStreamConnected() = 0;
};

}
