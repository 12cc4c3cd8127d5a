/*
 * Routes method calls and variable changes between one object and its NetworkPeer. Outgoing calls
 * pass through SendCall, which picks the receivers; incoming ones reach Run, which finds the
 * registered handler by name and direction. Variables go by their position in variables_, so both
 * sides must have them in the same order.
 */
#include "engine/net/NetworkObject.h"

#include "engine/app/ErrorLog.h"
#include "engine/net/NetworkPeer.h"

namespace engine {

NetworkObject::~NetworkObject() {
    if (Spawned()) Network().Despawn(*this);
}

void NetworkObject::Spawn(std::string address) {
    if (Spawned()) return;
    if (!Network().IsServer()) return LogWarning("only a server spawns objects, not {}", address);
    address_ = std::move(address);
    Network().Spawn(*this);
    // Comes after the network has given an id, so OnSpawned can already show the object or call
    // its methods.
    Guarded(address_, [&] { OnSpawned(); });
}

void NetworkObject::ShowTo(PeerId client) {
    if (Spawned()) Network().Show(*this, client);
}

void NetworkObject::HideFrom(PeerId client) {
    if (Spawned()) Network().Hide(*this, client);
}

void NetworkObject::Register(std::string name, bool fromClients, Handler run) {
    methods_[std::move(name)] = {fromClients, std::move(run)};
}

void NetworkObject::SendCall(std::string_view method, Target target, PeerId client, const BitWriter& payload) {
    if (!Spawned()) return;
    NetworkPeer& network = Network();
    // A plain server may not call the server, nor a client other clients. A host is both sides and
    // passes.
    if (network.IsServer() == (target == Target::Server) && !network.IsHost())
        return LogWarning("{} can't be called from this side", method);

    if (target == Target::Server && !network.IsHost()) network.SendCall(*this, method, ServerPeer, payload);
    if (target == Target::Client && VisibleTo(client)) network.SendCall(*this, method, client, payload);
    if (target == Target::Clients)
        for (PeerId viewer : viewers_) network.SendCall(*this, method, viewer, payload);

    // CallServer and CallClients pass ServerPeer as the client, so on a host both also run here,
    // without a message.
    bool here = network.IsHost() && client == ServerPeer;
    if (here && !Run(method, target == Target::Server, ServerPeer, payload.Data()))
        LogWarning("{} has no method {} that takes what was sent", address_, method);
}

bool NetworkObject::Run(std::string_view method, bool fromClient, PeerId sender, ByteView payload) {
    auto found = methods_.find(method);
    if (found == methods_.end() || found->second.fromClients != fromClient) return false;
    BitReader in(payload);
    // Stays true if the method ends in an exception: that is not the same as a payload that can't
    // be read.
    bool understood = true;
    Guarded(method, [&] { understood = found->second.run(sender, in); });
    return understood;
}

void NetworkObject::WriteVariables(BitWriter& out) const {
    for (const auto* variable : variables_) variable->Write(out);
}

bool NetworkObject::ReadVariables(BitReader& in) {
    // Stops at the first variable that can't be read; those before it keep their new values.
    return std::all_of(variables_.begin(), variables_.end(), [&](auto* variable) { return variable->Read(in, true); });
}

bool NetworkObject::ReadVariable(BitReader& in, PeerId writer, bool fromClient) {
    auto index = in.Read<uint32_t>();
    if (in.Failed() || index >= variables_.size()) return false;
    NetworkVariableBase& variable = *variables_[index];
    // A variable without a mayWrite_ rule takes no changes from clients.
    if (fromClient && !(variable.mayWrite_ && variable.mayWrite_(writer))) return false;
    if (!variable.Read(in, false)) return false;
    // The server passes the change on to the other viewers; the writer is left out because it has
    // the value.
    if (fromClient) Network().SendVariable(*this, index, writer);
    return true;
}

}
