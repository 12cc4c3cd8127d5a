/*
 * Gives each variable its place in the owner's list, asks whether this peer may change it and
 * sends changes on.
 */
#include "engine/net/NetworkVariable.h"

#include "engine/app/ErrorLog.h"
#include "engine/net/NetworkObject.h"
#include "engine/net/NetworkPeer.h"

namespace engine {

// The index is the list's length before this one joins: 0 for the first, 1 for the second.
NetworkVariableBase::NetworkVariableBase(NetworkObject& owner, MayWrite mayWrite)
    : owner_(owner), mayWrite_(std::move(mayWrite)), index_(uint32_t(owner.variables_.size())) {
    owner.variables_.push_back(this);
}

bool NetworkVariableBase::Writable() const {
    if (!owner_.Spawned() || Network().IsServer()) return true;
    if (mayWrite_ && mayWrite_(Network().LocalId())) return true;
    LogWarning("this client may not write variable {} of {}", index_, owner_.address_);
    return false;
}

void NetworkVariableBase::TellOthers() const {
    if (owner_.Spawned()) Network().SendVariable(owner_, index_, Network().LocalId());
}

}
