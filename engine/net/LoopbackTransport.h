#pragma once
// The transport inside one process and thread: whoever shares a wire can reach one another.

#include <deque>
#include <map>
#include <memory>

#include "engine/net/Transport.h"

namespace engine {

class LoopbackTransport : public Transport {
public:
    /// A network of its own.
    struct Wire {
        int delay = 0;     // every message waits for that many further polls of its receiver
        int loseEvery = 0; // every n-th unreliable message gets lost; 0 loses none

    private:
        friend LoopbackTransport;
        std::map<uint16_t, LoopbackTransport*> servers;
        int unreliable = 0;
    };

    explicit LoopbackTransport(std::shared_ptr<Wire> wire) : wire_(std::move(wire)) {}
    ~LoopbackTransport() override { Stop(); }

    bool Listen(uint16_t port) override;
    /// The address is of no matter: a port is unique on its wire.
    bool Connect(const std::string& address, uint16_t port) override;
    void Stop() override;
    bool Send(PeerId peer, ByteView message, Delivery delivery = Delivery::Reliable) override;
    void Disconnect(PeerId peer) override;
    std::vector<TransportEvent> Poll() override;
    uint16_t Port() const override { return port_; }
    float RoundTrip(PeerId) const override { return 0; }

private:
    struct Link {
        LoopbackTransport* other;
        PeerId idThere; // what the other side calls this one
    };
    struct Waiting {
        uint64_t readyAt;
        TransportEvent event;
    };

    void Receive(TransportEvent event);

    std::shared_ptr<Wire> wire_;
    std::map<PeerId, Link> links_;
    std::deque<Waiting> inbox_;
    uint64_t polls_ = 0;
    PeerId lastClient_ = ServerPeer;
    uint16_t port_ = 0;
};

}
