/*
 * Declares a Transport on top of ENet. Each connection has a Peer record filed under its id, Poll
 * returns what happened as a list of events, and the look-up of a server's name is held as a
 * future next to the host.
 */
#pragma once
// The transport over UDP. The system's clock drives it: poll it every frame.

#include <chrono>
#include <future>
#include <map>
#include <memory>

#include "engine/net/HeldConfirmations.h"
#include "engine/net/Transport.h"

// Declared by their struct tags, which is enough for the pointers, references and shared_ptr below
// and keeps ENet's header out of every file that includes this one.
struct _ENetAddress;
struct _ENetEvent;
struct _ENetHost;
struct _ENetPeer;

namespace engine {

class UdpTransport : public Transport {
public:
    ~UdpTransport() override;

    bool Listen(uint16_t port) override;
    bool Connect(const std::string& address, uint16_t port) override;
    void Stop() override;
    bool Send(PeerId peer, ByteView message, Delivery delivery = Delivery::Reliable) override;
    void Disconnect(PeerId peer) override;
    std::vector<TransportEvent> Poll() override;
    void Flush() override;
    uint16_t Port() const override;
    float RoundTrip(PeerId peer) const override;

private:
    using Clock = std::chrono::steady_clock;
    struct Peer {
        PeerId id = ServerPeer;
        _ENetPeer* connection = nullptr;
        bool connected = false;
        uint32_t lastAnswer = 0;
        float silence = 0;
    };

    bool Open(_ENetHost* host);
    bool ConnectTo(const _ENetAddress& server);
    void TakeLookUp(std::vector<TransportEvent>& events);
    Peer& Add(PeerId id, _ENetPeer* connection);
    void Forget(Peer& peer);
    void Take(const _ENetEvent& event, std::vector<TransportEvent>& events);
    void KeepTrying();
    void SayWhoIAm(const _ENetPeer& server);
    void DropSilent(std::vector<TransportEvent>& events);
    const Peer* Find(PeerId peer) const;

    _ENetHost* host_ = nullptr;
    /// Of the server's name, while that is under way; null when there is no such name.
    std::future<std::shared_ptr<_ENetAddress>> lookUp_;
    // Nodes of a std::map stay in place, so a Peer& into it remains valid while other peers are
    // added or removed.
    std::map<PeerId, Peer> peers_;
    HeldConfirmations confirmations_;
    PeerId lastClient_ = ServerPeer;
    // From a steady clock, so changing the system's date can't make the time since then negative.
    Clock::time_point lastLook_;
};

}
