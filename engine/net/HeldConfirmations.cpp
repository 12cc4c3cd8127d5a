/*
 * Moves waiting acknowledgements out of a peer's ENet list and later puts them back, in the same
 * order. While held they belong to this object, which must either return or free them.
 */
#include "engine/net/HeldConfirmations.h"

#include <enet/enet.h>

#include <utility>

namespace engine {

void HeldConfirmations::NextDatagramIsFrom(ENetPeer* peer) {
    ENetPeer* last = std::exchange(lastSender_, peer);
    if (!last || last->state != ENET_PEER_STATE_CONNECTED) return;
    while (!enet_list_empty(&last->acknowledgements)) {
        void* confirmation = enet_list_remove(enet_list_begin(&last->acknowledgements));
        held_.push_back({last, last->connectID, static_cast<ENetAcknowledgement*>(confirmation)});
    }
}

void HeldConfirmations::Release() {
    for (auto [peer, connection, confirmation] : held_) {
        bool isOpen = peer->state == ENET_PEER_STATE_CONNECTED || peer->state == ENET_PEER_STATE_DISCONNECT_LATER;
        // The place may have been given to another connection meanwhile; its connectID then
        // differs, and the old acknowledgement is freed.
        if (isOpen && peer->connectID == connection)
            enet_list_insert(enet_list_end(&peer->acknowledgements), confirmation);
        else
            enet_free(confirmation);
    }
    held_.clear();
    lastSender_ = nullptr;
}

}
