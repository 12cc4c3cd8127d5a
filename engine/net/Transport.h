#pragma once
// Carries messages between one server and its clients. It never calls back: Poll hands out what happened.

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/crypto/Bytes.h"

namespace engine {

/// Names one connection. A server counts its clients from 1 and never uses a number twice; to a client the server is 0.
using PeerId = uint64_t;
inline constexpr PeerId ServerPeer = 0;

/// Reliable messages arrive once and in order. Unreliable ones may get lost, but never arrive late or twice.
enum class Delivery { Reliable, Unreliable };

struct TransportEvent {
    enum class Kind { Connected, Message, Disconnected };
    Kind kind;
    PeerId peer;
    Bytes data{};
};

struct TransportSettings {
    int maxPeers = 4095;
    size_t maxMessageBytes = 256 * 1024;
    float timeout = 10;        // seconds of silence after which a peer counts as gone
    float requestTimeout = 5;  // seconds for which a server keeps a place for who has asked to connect
    int maxUnconfirmed = 1000; // messages on their way to a client; with more it counts as gone
};

struct TransportCounters {
    uint64_t messagesSent = 0, messagesReceived = 0, bytesSent = 0, bytesReceived = 0;
};

class Transport {
public:
    virtual ~Transport() = default;

    TransportSettings settings; // read by Listen and Connect

    /// Becomes a server. Port 0 picks a free one, which Port() tells. False when the port is taken.
    virtual bool Listen(uint16_t port) = 0;

    /// Becomes a client, without waiting for anything. Connected follows, or Disconnected when nobody answers or no
    /// server has that name. False when the port makes no sense.
    virtual bool Connect(const std::string& address, uint16_t port) = 0;

    /// Leaves every peer at once: what was just sent may be lost, what was not polled is forgotten.
    virtual void Stop() = 0;

    /// False when the peer is not connected or the message is too long.
    virtual bool Send(PeerId peer, ByteView message, Delivery delivery = Delivery::Reliable) = 0;

    /// What was sent before still arrives. No event follows on this side.
    virtual void Disconnect(PeerId peer) = 0;

    /// What happened since the last call, in order.
    virtual std::vector<TransportEvent> Poll() = 0;

    /// Sends now what would wait for the next poll.
    virtual void Flush() {}

    virtual uint16_t Port() const = 0;

    /// Seconds to the peer and back.
    virtual float RoundTrip(PeerId peer) const = 0;

    const TransportCounters& Counters() const { return counters_; }

protected:
    void CountSent(size_t bytes) { ++counters_.messagesSent, counters_.bytesSent += bytes; }
    void CountReceived(size_t bytes) { ++counters_.messagesReceived, counters_.bytesReceived += bytes; }

private:
    TransportCounters counters_;
};

}
