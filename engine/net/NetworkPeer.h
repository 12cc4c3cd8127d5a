#pragma once

#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/event/Query.h"
#include "engine/net/BitReader.h"
#include "engine/net/BitWriter.h"
#include "engine/net/Transport.h"
#include "engine/object/Ref.h"

namespace engine {

class NetworkObject;

/// Whether a client may come in, and if not, what it is told.
struct Approval {
    bool approved = false;
    std::string reason;

    static Approval Yes() { return {true, {}}; }
    static Approval No(std::string reason) { return {false, std::move(reason)}; }
};

/// The app's place in a match network: a server, a client, or a host, which is both at once. Game code asks
/// `Network()` for it. It takes its turn early in every frame.
class NetworkPeer {
public:
    NetworkPeer();
    ~NetworkPeer();

    /// Carries the messages; UDP unless replaced. Its settings hold the limits and the time-out.
    std::unique_ptr<Transport> transport;
    /// The server that a client looks for.
    std::string address = "127.0.0.1";
    /// Where it listens, or where a server will; 0 lets a server pick one.
    uint16_t port = 7777;
    /// What a client tells about itself when it asks to come in.
    Bytes connectionData;
    /// Seconds for a new client to present itself, and for the server to answer.
    float approvalTimeout = 10;

    /// Each start ends what ran before. False when the port is taken.
    bool StartServer();
    /// A host without guests opens no port.
    enum class Guests { None, Welcome };
    bool StartHost(Guests guests = Guests::None);
    /// OnClientConnected follows, or OnClientDisconnected.
    void StartClient();
    /// Leaves the network without any event on this side. Objects stay in the scene, no longer shared.
    void Stop();
    /// Changes with every start and stop.
    int Run() const { return run_; }

    bool IsServer() const { return role_ == Role::Server || role_ == Role::Host; }
    bool IsClient() const { return role_ == Role::Client || role_ == Role::Host; }
    bool IsHost() const { return role_ == Role::Host; }
    /// A host is always connected.
    bool IsConnectedClient() const { return IsHost() || (role_ == Role::Client && connected_); }

    /// The id by which the server knows this client. The server's own, and a host's, is ServerPeer.
    PeerId LocalId() const { return localId_; }
    /// Approved ones, on the server.
    std::vector<PeerId> Clients() const;
    void DisconnectClient(PeerId client, std::string reason);
    /// On a client: what the server said when it refused or dropped this client; empty when the connection just broke.
    const std::string& DisconnectReason() const { return disconnectReason_; }

    /// On the server, for every new client. The last answer counts; without listeners everybody may come in.
    Query<Approval, PeerId, const Bytes&> OnApproval;
    /// Also on a host.
    Event<> OnServerStarted;
    /// On the server with the client's id, on the client itself with its own.
    Event<PeerId> OnClientConnected;
    Event<PeerId> OnClientDisconnected;

    static inline Global<NetworkPeer> Current;

private:
    friend class NetworkObject;
    friend class NetworkVariableBase;

    enum class Role { None, Server, Client, Host };
    enum class Message : uint8_t;
    struct Client {
        bool approved = false;
        double since = 0;
        int rubbish = 0;
        /// Messages beyond the steady rate, as of the last one.
        double excess = 0, lastMessage = 0;
        /// What is shown to it.
        std::set<uint64_t> objects;

        /// Counts a message; false when it is one too many.
        bool MaySend(size_t bytes, double now);
    };

    bool StartServing(Role role, bool listen);
    void Poll();
    void Take(const TransportEvent& event);
    void TakeMessage(PeerId sender, const Bytes& message);
    void DropLate();
    void Lose(std::string reason);
    void Forget(PeerId client);

    /// False when the message makes no sense.
    bool TakeFromClient(PeerId sender, bool approved, BitReader& in);
    bool TakeFromServer(BitReader& in);
    void Approve(PeerId id, const Bytes& payload);
    bool Build(uint64_t number, BitReader& in);

    void Send(PeerId to, const BitWriter& message);
    void FlushAtFrameEnd();
    static BitWriter Begin(Message kind, uint64_t object = 0);

    void Spawn(NetworkObject& object);
    void Despawn(NetworkObject& object);
    void Show(NetworkObject& object, PeerId client);
    void Hide(NetworkObject& object, PeerId client);
    void SendCall(const NetworkObject& object, std::string_view method, PeerId to, const BitWriter& payload);
    void SendVariable(const NetworkObject& object, uint32_t index, PeerId except);

    Role role_ = Role::None;
    int run_ = 0;
    PeerId localId_ = ServerPeer;
    bool connected_ = false;
    double startedAt_ = 0;
    std::string disconnectReason_;
    std::map<PeerId, Client> clients_;
    int newcomers_ = 0; // not approved yet
    std::map<uint64_t, Ref<NetworkObject>> objects_;
    uint64_t lastObject_ = 0;
    bool flushing_ = false;
};

/// The current app's.
inline NetworkPeer& Network() { return *NetworkPeer::Current; }

}
