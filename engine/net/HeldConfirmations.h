#pragma once

#include <cstdint>
#include <vector>

struct _ENetAcknowledgement;
struct _ENetPeer;

namespace engine {

/// The UDP library confirms what it has read at once, in datagrams of their own. Taken out of its hands until the
/// answers are written, the confirmations travel with those.
class HeldConfirmations {
public:
    HeldConfirmations() = default;
    HeldConfirmations(const HeldConfirmations&) = delete;

    /// Call it before the library reads a datagram; null for one of no known peer. Holds those for the one before.
    void NextDatagramIsFrom(_ENetPeer* peer);
    /// Hands them back, to leave with what is sent next.
    void Release();

private:
    struct Held {
        _ENetPeer* peer;
        /// The library uses a peer's place again for another connection.
        uint32_t connection;
        _ENetAcknowledgement* confirmation;
    };

    std::vector<Held> held_;
    _ENetPeer* lastSender_ = nullptr;
};

}
