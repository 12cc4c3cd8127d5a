#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/app/Global.h"

namespace engine {

/// Hears of each ping of a series, by its index from 0. It may be called on another thread.
class PingListener {
public:
    virtual ~PingListener() = default;
    /// The time is negative when no answer came, else at least 1.
    virtual void onPing(int64_t timeMs, int count) = 0;
    /// The ping could not be made.
    virtual void onPingException(const std::string& exception, int count) = 0;
};

/// Measures round trips to a host.
class Pinger {
public:
    struct Series {
        /// A name or an address.
        std::string host;
        int delayMs, timeoutMs, count;
    };

    virtual ~Pinger() = default;
    /// Returns at once.
    virtual void Start(Series series, std::shared_ptr<PingListener> listener) = 0;

    /// The real one, unless a test has put its own here.
    static Global<std::shared_ptr<Pinger>> Current;
};

}
