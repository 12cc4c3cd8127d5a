/*
 * Carries messages over UDP with the ENet library, for a server or a client. Listen and Connect
 * open the one host; after that Poll reads from the network, turns the library's events into the
 * transport's, hastens repeats and drops silent peers. Each connection points through its data
 * field to its entry in peers_, and once that link is cut it causes no more events. Inspect sees
 * datagrams before the library does. Only the look-up of a server's name has a thread of its own,
 * and Poll collects its result.
 */
#include "engine/net/UdpTransport.h"

#include <enet/enet.h>
#include <sys/socket.h>

#include <algorithm>
#include <array>
#include <cstring>
#include <limits>
#include <thread>

#include "engine/crypto/SecureRandom.h"

namespace engine {

namespace {

constexpr int Channels = 2; // reliable, unreliable
constexpr int MaxTurnsPerPoll = 20000;
constexpr int MaxFailuresPerPoll = 64;
constexpr uint32_t LongestPause = 300;                    // milliseconds
constexpr int ServerBuffer = 4 << 20;                     // bytes: thousands of clients may speak between two polls
constexpr float ProbesPerTimeout = 5;                     // of a peer that has had nothing to confirm
constexpr float SilenceOfAMove = 2;                       // seconds
constexpr float LongestStep = 0.25f, ShortestStep = 0.1f; // seconds

// The library is started once, at first use; a failure is remembered and makes every Listen and
// Connect fail.
bool StartLibrary() {
    static const bool started = enet_initialize() == 0;
    return started;
}

uint32_t Milliseconds(float seconds) { return static_cast<uint32_t>(seconds * 1000); }

/// The library sets memory aside for as many pieces of a message as one of them claims.
bool ClaimsTooManyPieces(ByteView datagram) {
    // Half the smallest packet size that the library allows, 576 / 2 = 288 bytes. A message of
    // 1000 bytes may thus claim 1000 / 288 + 1 = 4 pieces.
    constexpr uint32_t shortestPiece = ENET_PROTOCOL_MINIMUM_MTU / 2;
    bool hasTime = datagram[0] & (ENET_PROTOCOL_HEADER_FLAG_SENT_TIME >> 8);
    // The header's first two bytes hold the peer's number and the flags; the time after them is
    // optional, so commands start at 4 or at 2.
    size_t at = hasTime ? sizeof(ENetProtocolHeader) : offsetof(ENetProtocolHeader, sentTime);
    while (at < datagram.size()) {
        int kind = datagram[at] & ENET_PROTOCOL_COMMAND_MASK;
        size_t size = kind < ENET_PROTOCOL_COMMAND_COUNT ? enet_protocol_command_size(datagram[at]) : 0;
        // The library stops reading at an unknown or truncated command too, so nothing behind it
        // matters.
        if (size == 0 || at + size > datagram.size()) break;
        ENetProtocol command{};
        std::memcpy(&command, &datagram[at], size);
        at += size;
        switch (kind) {
            case ENET_PROTOCOL_COMMAND_SEND_FRAGMENT:
            case ENET_PROTOCOL_COMMAND_SEND_UNRELIABLE_FRAGMENT:
                if (ntohl(command.sendFragment.fragmentCount) >
                    ntohl(command.sendFragment.totalLength) / shortestPiece + 1)
                    return true;
                // The payload follows its command and must be skipped to find the next one.
                at += ntohs(command.sendFragment.dataLength);
                break;
            case ENET_PROTOCOL_COMMAND_SEND_RELIABLE:
                at += ntohs(command.sendReliable.dataLength);
                break;
            case ENET_PROTOCOL_COMMAND_SEND_UNRELIABLE:
                at += ntohs(command.sendUnreliable.dataLength);
                break;
            case ENET_PROTOCOL_COMMAND_SEND_UNSEQUENCED:
                at += ntohs(command.sendUnsequenced.dataLength);
                break;
        }
    }
    return false;
}

// Finds the slot that the datagram names: the first two bytes, high one first, without the flags.
// 0x80 0x05 gives slot 5. Null when the datagram is too short or the number is beyond the slots,
// as for someone who has none yet.
ENetPeer* SenderOf(ByteView datagram, ENetHost& host) {
    size_t place =
        datagram.size() < 2 ? host.peerCount : (datagram[0] << 8 | datagram[1]) & ENET_PROTOCOL_MAXIMUM_PEER_ID;
    return place < host.peerCount ? &host.peers[place] : nullptr;
}

/// What a client says when no answer comes: its network may have changed, and with it its address, from which the
/// library takes nothing. The connection's number, which only both ends know, tells who it is. Marked as compressed, it
/// is nothing that the library would read.
std::array<uint8_t, 6> NameOf(uint16_t place, const ENetPeer& connection) {
    // For place 5 the name begins with 0x40 0x05; the four bytes of the connection's number
    // follow.
    auto mark = static_cast<uint16_t>(place | ENET_PROTOCOL_HEADER_FLAG_COMPRESSED);
    std::array<uint8_t, 6> name{static_cast<uint8_t>(mark >> 8), static_cast<uint8_t>(mark)};
    std::memcpy(&name[2], &connection.connectID, sizeof connection.connectID);
    return name;
}

// The client builds the name from its outgoingPeerID, which is the server's incomingPeerID for it,
// so both sides get the same six bytes. From then on the library sends to the new address and
// accepts what comes from there.
bool FollowsMovedClient(ByteView datagram, ENetHost& host) {
    ENetPeer* peer = SenderOf(datagram, host);
    if (!peer || peer->state != ENET_PEER_STATE_CONNECTED) return false;
    if (!std::ranges::equal(datagram, NameOf(peer->incomingPeerID, *peer))) return false;
    peer->address = host.receivedAddress;
    return true;
}

/// Those of the transport that is being polled: the library's hook carries no pointer of ours.
thread_local HeldConfirmations* polled = nullptr;

/// Sees each datagram before the library does; 1 drops it.
int Inspect(ENetHost* host, ENetEvent*) {
    ByteView datagram(host->receivedData, host->receivedDataLength);
    if (FollowsMovedClient(datagram, *host)) return 1;
    polled->NextDatagramIsFrom(SenderOf(datagram, *host));
    return ClaimsTooManyPieces(datagram);
}

/// The library stops reading at a datagram that is empty or too long. Throws such ones away; true when others wait.
bool HasMoreToRead(ENetSocket socket) {
    for (int i = 0; i < MaxTurnsPerPoll; ++i) {
        char byte;
        // Peeking leaves the datagram in place, and MSG_TRUNC tells its full length although only
        // one byte is read.
        ssize_t size = recv(socket, &byte, 1, MSG_PEEK | MSG_TRUNC | MSG_DONTWAIT);
        if (size < 0) return false;
        if (size > 0 && size <= ENET_PROTOCOL_MAXIMUM_MTU) return true;
        recv(socket, &byte, 1, MSG_DONTWAIT);
    }
    return false;
}

/// The system's look-up takes seconds on a bad road and can't be called off. So its thread belongs to nobody, and what
/// it finds is dropped when nobody waits for it any more.
std::future<std::shared_ptr<ENetAddress>> LookUp(std::string name, uint16_t port) {
    // The future of a packaged_task, unlike that of std::async, does not wait when it is
    // destroyed. So clearing lookUp_ abandons the search at once.
    std::packaged_task<std::shared_ptr<ENetAddress>()> work([name = std::move(name), port] {
        auto found = std::make_shared<ENetAddress>(0, port);
        return enet_address_set_host(found.get(), name.c_str()) == 0 ? found : nullptr;
    });
    auto result = work.get_future();
    std::thread(std::move(work)).detach();
    return result;
}

// Counts messages, not pieces: only the piece at offset 0 counts, and commands without a packet,
// such as pings, don't.
int CountUnconfirmed(ENetPeer& peer) {
    int messages = 0;
    for (ENetList* list : {&peer.outgoingCommands, &peer.sentReliableCommands})
        for (auto* node = enet_list_begin(list); node != enet_list_end(list); node = enet_list_next(node)) {
            const auto* command = reinterpret_cast<ENetOutgoingCommand*>(node);
            if (command->packet && command->fragmentOffset == 0) ++messages;
        }
    return messages;
}

}

UdpTransport::~UdpTransport() { Stop(); }

bool UdpTransport::Open(_ENetHost* host) {
    if (!host) return false;
    host_ = host;
    host_->maximumPacketSize = settings.maxMessageBytes;
    // With the default of 256 KiB a message this makes 4 * 256 + 64 = 1088 KiB for each peer.
    host_->maximumWaitingData = 4 * settings.maxMessageBytes + 64 * 1024;
    host_->intercept = Inspect;
    // The library draws the connections' numbers from this seed, and a moved client is recognized
    // by such a number, so it must not be predictable.
    std::memcpy(&host_->randomSeed, SecureBytes(sizeof host_->randomSeed).data(), sizeof host_->randomSeed);
    lastLook_ = Clock::now();
    return true;
}

bool UdpTransport::Listen(uint16_t port) {
    Stop();
    ENetAddress any{ENET_HOST_ANY, port};
    if (!StartLibrary() || !Open(enet_host_create(&any, settings.maxPeers, Channels, 0, 0))) return false;
    enet_socket_set_option(host_->socket, ENET_SOCKOPT_RCVBUF, ServerBuffer);
    return true;
}

// A numeric address is tried at once. For a name, true only means that the search has begun; the
// host must already be open then, since Poll does nothing without one.
bool UdpTransport::Connect(const std::string& address, uint16_t port) {
    Stop();
    if (!StartLibrary() || port == 0 || !Open(enet_host_create(nullptr, 1, Channels, 0, 0))) return false;
    ENetAddress server{0, port};
    if (enet_address_set_host_ip(&server, address.c_str()) == 0) return ConnectTo(server);
    lookUp_ = LookUp(address, port);
    return true;
}

bool UdpTransport::ConnectTo(const _ENetAddress& server) {
    ENetPeer* connection = enet_host_connect(host_, &server, Channels, 0);
    if (connection) Add(ServerPeer, connection);
    return connection != nullptr;
}

void UdpTransport::TakeLookUp(std::vector<TransportEvent>& events) {
    // get() leaves the future invalid, so a result is taken only once.
    if (!lookUp_.valid() || lookUp_.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    auto server = lookUp_.get();
    if (!server || !ConnectTo(*server)) events.push_back({TransportEvent::Kind::Disconnected, ServerPeer});
}

void UdpTransport::Stop() {
    lookUp_ = {};
    if (!host_) return;
    // Queued messages get one chance to leave before the connections are cut. Destroying the host
    // frees the connections, so the entries that point to them must go as well.
    Flush();
    for (auto& [id, peer] : peers_) enet_peer_disconnect_now(peer.connection, 0);
    enet_host_destroy(host_);
    host_ = nullptr;
    peers_.clear();
}

// The connection keeps the entry's address, so entries must stay in place while others come and
// go. With a time-out of 10 seconds the library pings every 10 / 5 = 2 seconds, so several pings
// must go unanswered before a peer counts as gone.
UdpTransport::Peer& UdpTransport::Add(PeerId id, ENetPeer* connection) {
    Peer& peer = peers_[id];
    peer = {.id = id, .connection = connection, .lastAnswer = connection->lastReceiveTime};
    connection->data = &peer;
    constexpr uint32_t never = std::numeric_limits<uint32_t>::max(); // DropSilent decides
    enet_peer_timeout(connection, never, never, never);
    enet_peer_ping_interval(connection, Milliseconds(settings.timeout / ProbesPerTimeout));
    return peer;
}

void UdpTransport::Forget(Peer& peer) {
    peer.connection->data = nullptr;
    // The id is copied because the original lies in the entry that is being erased.
    peers_.erase(PeerId(peer.id));
}

// Peers still connecting are not found, so nothing can be sent to them before Connected.
const UdpTransport::Peer* UdpTransport::Find(PeerId peer) const {
    auto found = peers_.find(peer);
    return found != peers_.end() && found->second.connected ? &found->second : nullptr;
}

bool UdpTransport::Send(PeerId id, ByteView message, Delivery delivery) {
    const Peer* peer = Find(id);
    if (!peer || message.size() > settings.maxMessageBytes) return false;
    bool reliable = delivery == Delivery::Reliable;
    // Without the fragment flag the library would send a long unreliable message reliably.
    auto* packet = enet_packet_create(message.data(), message.size(),
                                      reliable ? ENET_PACKET_FLAG_RELIABLE : ENET_PACKET_FLAG_UNRELIABLE_FRAGMENT);
    if (!packet) return false;
    // The library owns the packet once it has accepted it; until then it must be destroyed here.
    if (enet_peer_send(peer->connection, reliable ? 0 : 1, packet) != 0) {
        enet_packet_destroy(packet);
        return false;
    }
    CountSent(message.size());
    return true;
}

void UdpTransport::Disconnect(PeerId id) {
    lookUp_ = {};
    auto found = peers_.find(id);
    if (found == peers_.end()) return;
    ENetPeer* connection = found->second.connection;
    // Forgotten first, so that the library's own event later finds no entry and is not passed on.
    // DropSilent no longer watches the connection either, so the zeros bring back the library's
    // default time-outs, without which a dead peer would keep its slot.
    Forget(found->second);
    enet_peer_timeout(connection, 0, 0, 0);
    enet_peer_disconnect_later(connection, 0);
}

std::vector<TransportEvent> UdpTransport::Poll() {
    std::vector<TransportEvent> events;
    if (!host_) return events;
    TakeLookUp(events);
    confirmations_.Release();
    // Inspect needs this, and it runs inside enet_host_service below.
    polled = &confirmations_;
    int failures = 0; // one address that can't be reached must not keep the others waiting
    for (int turn = 0; turn < MaxTurnsPerPoll; ++turn) {
        ENetEvent event;
        int result = enet_host_service(host_, &event, 0);
        // Zero or a failure does not mean that the socket is empty, so the loop goes on while
        // datagrams wait. With none waiting, zero ends it at once, a failure only at the 64th.
        if (result > 0)
            Take(event, events);
        else if (!HasMoreToRead(host_->socket) && (result == 0 || ++failures == MaxFailuresPerPoll))
            break;
    }
    KeepTrying();
    // Comes after the reading, so that answers which were already waiting count before anybody is
    // dropped.
    DropSilent(events);
    return events;
}

void UdpTransport::Take(const ENetEvent& event, std::vector<TransportEvent>& events) {
    using Kind = TransportEvent::Kind;
    auto* peer = static_cast<Peer*>(event.peer->data);
    if (event.type == ENET_EVENT_TYPE_CONNECT) {
        // On a client the entry exists since ConnectTo; on a server a new connection gets the next
        // number here.
        if (!peer) peer = &Add(++lastClient_, event.peer);
        peer->connected = true;
        events.push_back({Kind::Connected, peer->id});
    } else if (event.type == ENET_EVENT_TYPE_DISCONNECT && peer) {
        events.push_back({Kind::Disconnected, peer->id});
        Forget(*peer);
    } else if (event.type == ENET_EVENT_TYPE_RECEIVE) {
        if (peer) {
            CountReceived(event.packet->dataLength);
            events.push_back(
                {Kind::Message, peer->id, Bytes(event.packet->data, event.packet->data + event.packet->dataLength)});
        }
        // A received packet belongs to the receiver, even when its peer was forgotten and the
        // message is dropped.
        enet_packet_destroy(event.packet);
    }
}

void UdpTransport::Flush() {
    confirmations_.Release();
    if (host_) enet_host_flush(host_);
}

// By itself the library doubles the pause before each further attempt and looks at the oldest message only. On a bad
// road that adds up to many seconds, for which no match can wait.
void UdpTransport::KeepTrying() {
    // Goes through the library's slots rather than peers_, because on a server a connection being
    // set up has no entry yet. DropSilent can't see it, so its time limit is set here.
    for (ENetPeer* peer = host_->peers; peer != host_->peers + host_->peerCount; ++peer) {
        if (enet_list_empty(&peer->sentReliableCommands)) continue;
        if (peer->state == ENET_PEER_STATE_ACKNOWLEDGING_CONNECT)
            enet_peer_timeout(peer, 0, Milliseconds(settings.requestTimeout), Milliseconds(settings.requestTimeout));
        // At a round trip of 40 ms the pause is at most 300 ms, at 250 ms it is 500: an answer
        // still on its way should not cause a repeat.
        uint32_t longestPause = std::max(LongestPause, 2 * peer->roundTripTime);
        auto* end = enet_list_end(&peer->sentReliableCommands);
        for (auto* sent = enet_list_begin(&peer->sentReliableCommands); sent != end; sent = enet_list_next(sent)) {
            auto* command = reinterpret_cast<ENetOutgoingCommand*>(sent);
            command->roundTripTimeout = std::min(command->roundTripTimeout, longestPause);
        }
        // Makes the library check all sent messages at its next turn instead of waiting for the
        // oldest one's time.
        peer->nextTimeout = host_->serviceTime;
    }
}

// Goes straight to the socket, past the library, so nothing confirms or repeats it. DropSilent
// sends it again at each look until something arrives.
void UdpTransport::SayWhoIAm(const _ENetPeer& server) {
    auto name = NameOf(server.outgoingPeerID, server);
    ENetBuffer buffer{name.data(), name.size()};
    enet_socket_send(host_->socket, &server.address, &buffer, 1);
}

// Silence is summed up in short steps, so that a process that itself slept for long does not drop everybody on waking.
void UdpTransport::DropSilent(std::vector<TransportEvent>& events) {
    auto now = Clock::now();
    // A sleep of 60 seconds counts as 0.25, so reaching a time-out of 10 takes at least 40 looks.
    float step = std::min(std::chrono::duration<float>(now - lastLook_).count(), LongestStep);
    // lastLook_ stays as it is, so short gaps between polls add up until they make a step.
    if (step < ShortestStep) return;
    lastLook_ = now;
    for (auto next = peers_.begin(); next != peers_.end();) {
        // Moves on before the entry can be erased below.
        Peer& peer = next++->second;
        bool answered = peer.lastAnswer != peer.connection->lastReceiveTime;
        peer.lastAnswer = peer.connection->lastReceiveTime;
        peer.silence = answered ? 0 : peer.silence + step;
        if (peer.id == ServerPeer && peer.connected && peer.silence >= SilenceOfAMove) SayWhoIAm(*peer.connection);
        // With the default limit a client with 1000 messages under way stays and one with 1001
        // goes. The server is exempt.
        bool keepsUp = peer.id == ServerPeer || CountUnconfirmed(*peer.connection) <= settings.maxUnconfirmed;
        // Also ends a connect that nobody answers, since its entry has gathered silence from the
        // start.
        if (peer.silence < settings.timeout && keepsUp) continue;
        events.push_back({TransportEvent::Kind::Disconnected, peer.id});
        enet_peer_disconnect_now(peer.connection, 0);
        Forget(peer);
    }
}

// 0 while no host is open.
uint16_t UdpTransport::Port() const { return host_ ? host_->address.port : 0; }

// The library counts in milliseconds: 85 becomes 0.085. A peer that is not connected gives 0.
float UdpTransport::RoundTrip(PeerId id) const {
    const Peer* peer = Find(id);
    return peer ? peer->connection->roundTripTime / 1000.0f : 0;
}

}
