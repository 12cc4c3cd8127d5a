#pragma once

#include <atomic>
#include <list>
#include <thread>

#include "engine/net/Pinger.h"

namespace engine {

/// Pings with ICMP, each series on a thread of its own. Where the system forbids that to ordinary programs it times a
/// TCP connect, to which a refusal is an answer too.
class SystemPinger : public Pinger {
public:
    void Start(Series series, std::shared_ptr<PingListener> listener) override;

private:
    struct Worker {
        std::atomic<bool> done = false;
        std::jthread thread;
    };
    std::list<Worker> workers_;
};

}
