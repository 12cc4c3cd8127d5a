/*
 * Runs one side of a match: each frame, Poll takes the transport's events and hands messages to
 * TakeFromServer or TakeFromClient, depending on the role. A client connects, sends Hello, and is
 * a newcomer until Approve answers with Welcome; only then can objects be shown to it. objects_
 * maps the numbers used in messages to objects, and each client's record keeps the numbers it
 * sees, matching the objects' viewers_. Listeners may stop the network or drop clients at any
 * time, so code looks things up again after calling them.
 */
#include "engine/net/NetworkPeer.h"

#include "engine/app/App.h"
#include "engine/net/NetworkObject.h"
#include "engine/net/UdpTransport.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

/// A client that sent so much that makes no sense is dropped. Some of it is honest: what it sent before it learnt that
/// an object is gone.
constexpr int MaxRubbish = 200;

/// What a client may send in the long run, and at once after a bad road. Phones send a few messages a second.
constexpr double MessagesPerSecond = 50, MessagesAtOnce = 500;
/// A long message counts as several: what is passed on to another client must not clog that one's road.
constexpr size_t BytesOfAMessage = 1024;

}

// The position of a name is its value on the wire, so both sides need the same order.
enum class NetworkPeer::Message : uint8_t {
    Hello,    // client: the connection data
    Welcome,  // server: the client's id
    Goodbye,  // server: the reason
    Show,     // server: object, template, variables
    Hide,     // server: object
    Call,     // both: object, method, payload
    Variable, // both: object, index, value
};

// A bucket that drains by 50 a second. With an excess of 100 and one second since the last
// message, 3000 bytes count as 1 + 2, which leaves 53. Refused at more than 500.
bool NetworkPeer::Client::MaySend(size_t bytes, double now) {
    double allowed = MessagesPerSecond * (now - std::exchange(lastMessage, now));
    excess = std::max(excess - allowed, 0.0) + static_cast<double>(1 + bytes / BytesOfAMessage);
    return excess <= MessagesAtOnce;
}

NetworkPeer::NetworkPeer() : transport(std::make_unique<UdpTransport>()) {
    App::Current().EachFrame(Phase::Network, [this] { Poll(); });
}

NetworkPeer::~NetworkPeer() = default;

bool NetworkPeer::StartServer() { return StartServing(Role::Server, true); }

bool NetworkPeer::StartHost(Guests guests) { return StartServing(Role::Host, guests == Guests::Welcome); }

bool NetworkPeer::StartServing(Role role, bool listen) {
    Stop();
    if (listen && !transport->Listen(port)) {
        LogWarning("port {} is taken", port);
        return false;
    }
    // With port 0 the transport picks one, and this is where others can learn which.
    if (listen) port = transport->Port();
    role_ = role;
    OnServerStarted();
    return true;
}

void NetworkPeer::StartClient() {
    Stop();
    role_ = Role::Client;
    startedAt_ = Time().realTime;
    // Backdated by the whole timeout, so the next DropLate reports the failure through Lose, not
    // from inside this call.
    if (!transport->Connect(address, port)) startedAt_ -= approvalTimeout;
}

void NetworkPeer::Stop() {
    transport->Stop();
    for (auto& [id, object] : objects_) {
        if (!object) continue;
        // Without an id the objects no longer count as spawned, so destroying them later doesn't
        // come back to the network.
        object->id_ = 0;
        object->viewers_.clear();
    }
    objects_.clear();
    clients_.clear();
    newcomers_ = 0;
    role_ = Role::None;
    localId_ = ServerPeer;
    connected_ = false;
    disconnectReason_.clear();
    // Tells a Poll in progress that its remaining events belong to a run that is over.
    ++run_;
}

std::vector<PeerId> NetworkPeer::Clients() const {
    std::vector<PeerId> approved;
    for (auto& [id, client] : clients_)
        if (client.approved) approved.push_back(id);
    return approved;
}

void NetworkPeer::DisconnectClient(PeerId client, std::string reason) {
    if (!clients_.contains(client)) return;
    BitWriter message = Begin(Message::Goodbye);
    message.Write(reason);
    Send(client, message);
    transport->Disconnect(client);
    // Done at once, without waiting for the transport: a Disconnected event that still comes finds
    // no client and changes nothing.
    Forget(client);
}

void NetworkPeer::Forget(PeerId id) {
    // Taken out before listeners run, so Clients() no longer names it, and a Hide called from
    // OnViewerLeft can't change the set this loop walks through.
    auto client = clients_.extract(id);
    if (!client) return;
    for (uint64_t number : client.mapped().objects) {
        auto found = objects_.find(number);
        if (found == objects_.end() || !found->second) continue;
        Ref<NetworkObject> object = found->second;
        object->viewers_.erase(id);
        Guarded(object->address_, [&] { object->OnViewerLeft(id); });
    }
    if (client.mapped().approved)
        OnClientDisconnected(id);
    else
        --newcomers_;
}

/// The client's connection is over.
void NetworkPeer::Lose(std::string reason) {
    // Stop resets the id and clears the reason. The id is kept here and the reason arrives as a
    // copy, so that listeners find both.
    PeerId id = localId_;
    Stop();
    localId_ = id;
    disconnectReason_ = std::move(reason);
    OnClientDisconnected(id);
}

void NetworkPeer::Poll() {
    if (role_ == Role::None) return;
    int run = run_;
    for (const TransportEvent& event : transport->Poll()) {
        FlushAtFrameEnd(); // its confirmation
        Take(event);
        if (run != run_) return;
    }
    // After the events, so a Hello that arrived in this very poll still counts as in time.
    DropLate();
}

void NetworkPeer::Take(const TransportEvent& event) {
    using Kind = TransportEvent::Kind;
    if (event.kind == Kind::Message) {
        TakeMessage(event.peer, event.data);
    } else if (role_ == Role::Client) {
        // The reason is the one a Goodbye left earlier, or empty if the connection simply ended.
        if (event.kind == Kind::Disconnected) return Lose(disconnectReason_);
        BitWriter hello = Begin(Message::Hello);
        hello.Append(connectionData);
        Send(ServerPeer, hello);
    } else if (event.kind == Kind::Connected) {
        clients_[event.peer].since = Time().realTime;
        ++newcomers_;
    } else {
        Forget(event.peer);
    }
}

void NetworkPeer::TakeMessage(PeerId sender, const Bytes& message) {
    BitReader in(message);
    if (role_ == Role::Client) {
        if (!TakeFromServer(in)) LogWarning("the server sent what makes no sense");
        return;
    }
    auto client = clients_.find(sender);
    if (client == clients_.end()) return;
    // Checked before anything is read, so even messages that make no sense use up the allowance.
    if (!client->second.MaySend(message.size(), Time().realTime)) return DisconnectClient(sender, "too many messages");
    if (TakeFromClient(sender, client->second.approved, in)) return;
    LogWarning("client {} sent what makes no sense", sender);
    // Looked up again, because a method that the message called may have dropped this client or
    // stopped the network. The 201st senseless message ends the connection.
    client = clients_.find(sender);
    if (client != clients_.end() && ++client->second.rubbish > MaxRubbish)
        DisconnectClient(sender, "too many faulty messages");
}

void NetworkPeer::DropLate() {
    double limit = Time().realTime - approvalTimeout;
    if (role_ == Role::Client) {
        if (!connected_ && startedAt_ <= limit) Lose("the server does not answer");
        return;
    }
    if (newcomers_ == 0) return;
    // Collected first, because DisconnectClient removes entries from the map being walked.
    std::vector<PeerId> late;
    for (auto& [id, client] : clients_)
        if (!client.approved && client.since <= limit) late.push_back(id);
    for (PeerId id : late) DisconnectClient(id, "too late");
}

bool NetworkPeer::TakeFromClient(PeerId sender, bool approved, BitReader& in) {
    auto kind = in.Read<Message>();
    auto number = in.Read<uint64_t>();
    if (kind == Message::Hello && !approved) {
        ByteView payload = in.Rest();
        // An empty message ends here too: a failed read gives 0, which is Hello.
        if (in.Failed()) return false;
        Approve(sender, Bytes(payload.begin(), payload.end()));
        return true;
    }
    auto found = objects_.find(number);
    if (!approved || found == objects_.end() || !found->second) return false;
    NetworkObject& object = *found->second;
    // A client reaches only objects shown to it. What it sent just before a Hide also lands here
    // and counts as senseless.
    if (!object.VisibleTo(sender)) return false;
    if (kind == Message::Variable) return object.ReadVariable(in, sender, true);
    if (kind != Message::Call) return false;
    auto method = in.Read<std::string>();
    return object.Run(method, true, sender, in.Rest());
}

void NetworkPeer::Approve(PeerId id, const Bytes& payload) {
    auto answer = OnApproval(id, payload);
    // Without listeners everybody is let in; with listeners but no answer, nobody.
    if (!answer)
        answer = OnApproval.HasListeners() ? Approval::No("refused") : Approval::Yes(); // a listener that failed
    if (!answer->approved) return DisconnectClient(id, answer->reason);
    // The listener may have dropped this client or stopped the network.
    auto client = clients_.find(id);
    if (client == clients_.end()) return;
    client->second.approved = true;
    --newcomers_;
    BitWriter welcome = Begin(Message::Welcome);
    welcome.Write(id);
    // Must go out before OnClientConnected: its listeners may show objects, and a client refuses
    // those until it has its Welcome.
    Send(id, welcome);
    OnClientConnected(id);
}

bool NetworkPeer::TakeFromServer(BitReader& in) {
    auto kind = in.Read<Message>();
    auto number = in.Read<uint64_t>();
    if (in.Failed()) return false;
    if (kind == Message::Goodbye) {
        // Only remembered; the Disconnected event that follows ends the connection and reports it.
        disconnectReason_ = in.Read<std::string>();
        return !in.Failed();
    }
    if (kind == Message::Welcome) {
        auto id = in.Read<uint64_t>();
        if (in.Failed() || connected_) return false;
        localId_ = id;
        connected_ = true;
        OnClientConnected(id);
        return true;
    }
    if (!connected_) return false;

    auto found = objects_.find(number);
    if (kind == Message::Show) return found == objects_.end() && Build(number, in);
    if (found == objects_.end()) return false;
    Ref<NetworkObject> object = found->second;
    if (kind == Message::Hide) {
        objects_.erase(found);
        if (!object) return true;
        // Cleared before the object is destroyed, so that its destructor doesn't call Despawn.
        object->id_ = 0;
        Destroy(Ref<SceneObject>(&object->Owner()));
        return true;
    }
    if (!object) return true; // destroyed on this side only
    if (kind == Message::Variable) return object->ReadVariable(in, ServerPeer, false);
    if (kind != Message::Call) return false;
    auto method = in.Read<std::string>();
    return object->Run(method, false, ServerPeer, in.Rest());
}

/// Only templates that are meant for the network come to life here, whatever address the server names.
bool NetworkPeer::Build(uint64_t number, BitReader& in) {
    auto address = in.Read<std::string>();
    if (!Templates::Has(address)) return false;
    Ref<NetworkObject> object;
    // The object is registered only once its variables could be read. Otherwise it is destroyed
    // again, and the emptied reference makes Build return false.
    Instantiate(address, {}, [&](SceneObject& made) {
        object = made.Get<NetworkObject>();
        if (!object || !object->ReadVariables(in)) {
            object = {};
            return Destroy(Ref<SceneObject>(&made));
        }
        object->id_ = number;
        object->address_ = address;
        objects_[number] = object;
    });
    if (!object) return false;
    // Last, when number and variables are in place, so OnSpawned can already call the server.
    Guarded(address, [&] { object->OnSpawned(); });
    return true;
}

// The common start of all messages: one byte for the kind, then the object's number, which takes
// one byte up to 240.
BitWriter NetworkPeer::Begin(Message kind, uint64_t object) {
    BitWriter message;
    message.Write(kind);
    message.Write(object);
    return message;
}

/// Messages leave at the end of the frame, together.
void NetworkPeer::Send(PeerId to, const BitWriter& message) {
    size_t size = message.Data().size();
    if (size > transport->settings.maxMessageBytes) return LogError("{} bytes are too much for one message", size);
    transport->Send(to, message.Data()); // a peer that has just gone is reported by the next poll
    FlushAtFrameEnd();
}

void NetworkPeer::FlushAtFrameEnd() {
    // The first call in a frame schedules the flush; further ones find the flag set and leave it
    // at that.
    if (std::exchange(flushing_, true)) return;
    App::Current().Scene().AtFrameEnd([this] {
        flushing_ = false;
        transport->Flush();
    });
}

void NetworkPeer::Spawn(NetworkObject& object) {
    // Stop doesn't reset the counter, so a number isn't given out again by this peer, and a late
    // message can't hit a newer object.
    object.id_ = ++lastObject_;
    objects_[object.id_] = &object;
}

/// An app that closes leaves the network first: to its clients that is a lost connection, not the end of a match.
void NetworkPeer::Despawn(NetworkObject& object) {
    if (App::Current().Closing()) return Stop();
    while (!object.viewers_.empty()) Hide(object, *object.viewers_.begin());
    // A client keeps the entry with its empty reference: messages the server still sends for that
    // number are then ignored instead of being reported as senseless.
    if (IsServer()) objects_.erase(object.id_);
}

void NetworkPeer::Show(NetworkObject& object, PeerId client) {
    auto found = clients_.find(client);
    if (found == clients_.end() || !found->second.approved)
        return LogWarning("there is no client {} to show {}", client, object.address_);
    // Showing twice sends nothing the second time; the client would refuse a number it already
    // has.
    if (!object.viewers_.insert(client).second) return;
    // Lets Forget find the objects whose viewer has left.
    found->second.objects.insert(object.id_);
    BitWriter message = Begin(Message::Show, object.id_);
    // Build reads the address and then the variables, in this order. Later changes follow one by
    // one through SendVariable.
    message.Write(object.address_);
    object.WriteVariables(message);
    Send(client, message);
}

void NetworkPeer::Hide(NetworkObject& object, PeerId client) {
    if (object.viewers_.erase(client) == 0) return;
    if (auto found = clients_.find(client); found != clients_.end()) found->second.objects.erase(object.id_);
    Send(client, Begin(Message::Hide, object.id_));
}

void NetworkPeer::SendCall(const NetworkObject& object, std::string_view method, PeerId to, const BitWriter& payload) {
    BitWriter message = Begin(Message::Call, object.id_);
    message.Write(method);
    // Starts on a whole byte, so the receiver can take the arguments with Rest and hand them to
    // Run without knowing their types.
    message.Append(payload.Data());
    Send(to, message);
}

void NetworkPeer::SendVariable(const NetworkObject& object, uint32_t index, PeerId except) {
    BitWriter message = Begin(Message::Variable, object.id_);
    message.Write(index);
    object.variables_[index]->Write(message);
    // A client tells only the server, whose ReadVariable checks the change and passes it on.
    if (role_ == Role::Client) return Send(ServerPeer, message);
    for (PeerId viewer : object.viewers_)
        if (viewer != except) Send(viewer, message);
}

}
