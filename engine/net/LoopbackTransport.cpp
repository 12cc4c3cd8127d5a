/*
 * Passes messages between transports by putting them straight into the receiver's inbox. A
 * connection is a pair of links, one on each side, and both are made and removed together. Time is
 * counted in the receiver's own polls, so nothing arrives inside the call that sent it.
 */
#include "engine/net/LoopbackTransport.h"

namespace engine {

using Kind = TransportEvent::Kind;

bool LoopbackTransport::Listen(uint16_t port) {
    Stop();
    if (port == 0)
        for (port = 49152; wire_->servers.contains(port);) ++port;
    // Fails when another transport holds the port. port_ then stays 0, so a later Stop leaves that
    // one's entry alone.
    if (!wire_->servers.emplace(port, this).second) return false;
    port_ = port;
    return true;
}

bool LoopbackTransport::Connect(const std::string&, uint16_t port) {
    Stop();
    auto found = wire_->servers.find(port);
    if (found == wire_->servers.end() || int(found->second->links_.size()) >= found->second->settings.maxPeers) {
        // A missing or full server still gives true here; the refusal arrives as an event from
        // Poll.
        Receive({Kind::Disconnected, ServerPeer});
        return true;
    }
    LoopbackTransport& server = *found->second;
    PeerId id = ++server.lastClient_;
    server.links_[id] = {this, ServerPeer};
    links_[ServerPeer] = {&server, id};
    server.Receive({Kind::Connected, id});
    Receive({Kind::Connected, ServerPeer});
    return true;
}

void LoopbackTransport::Stop() {
    while (!links_.empty()) Disconnect(links_.begin()->first);
    inbox_.clear();
    if (port_ != 0) wire_->servers.erase(port_);
    port_ = 0;
}

bool LoopbackTransport::Send(PeerId peer, ByteView message, Delivery delivery) {
    auto found = links_.find(peer);
    if (found == links_.end() || message.size() > settings.maxMessageBytes) return false;
    CountSent(message.size());
    bool mayGetLost = delivery == Delivery::Unreliable && wire_->loseEvery > 0;
    // With loseEvery at 3, the third, sixth and ninth unreliable messages on the whole wire
    // vanish. The sender still gets true and they count as sent.
    if (mayGetLost && ++wire_->unreliable % wire_->loseEvery == 0) return true;
    auto [other, idThere] = found->second;
    other->Receive({Kind::Message, idThere, Bytes(message.begin(), message.end())});
    return true;
}

// What waits here from this peer is dropped. The other side still gets what was sent to it
// earlier, then the Disconnected event; this side gets none.
void LoopbackTransport::Disconnect(PeerId peer) {
    auto found = links_.find(peer);
    if (found == links_.end()) return;
    auto [other, idThere] = found->second;
    links_.erase(found);
    std::erase_if(inbox_, [&](const Waiting& waiting) { return waiting.event.peer == peer; });
    other->links_.erase(idThere);
    other->Receive({Kind::Disconnected, idThere});
}

void LoopbackTransport::Receive(TransportEvent event) {
    // With a delay of 2, a receiver that has polled 5 times gets the event in its poll 8, the
    // third from now.
    inbox_.push_back({polls_ + 1 + wire_->delay, std::move(event)});
}

std::vector<TransportEvent> LoopbackTransport::Poll() {
    std::vector<TransportEvent> events;
    // Stops at the first event that isn't ready, so order holds even if the delay is lowered in
    // between.
    for (++polls_; !inbox_.empty() && inbox_.front().readyAt <= polls_; inbox_.pop_front()) {
        events.push_back(std::move(inbox_.front().event));
        if (events.back().kind == Kind::Message) CountReceived(events.back().data.size());
    }
    return events;
}

}
