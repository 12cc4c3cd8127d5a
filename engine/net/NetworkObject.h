#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <tuple>
#include <vector>

#include "engine/net/NetworkVariable.h"
#include "engine/scene/Component.h"

namespace engine {

/// A scene object that a server shares with the clients to which it shows it: they build their own copy, see the
/// same variables, and both sides call each other's methods by name. Calls and changes arrive in order.
///
///     class Room : public NetworkObject {
///     public:
///         NetworkVariable<uint64_t> player1{*this};
///         Room() {
///             FromClients("Hit", &Room::OnHit);
///             FromServer("Score", &Room::OnScore);
///         }
///         void OnHit(PeerId sender, Vec3 ball);             // may say CallClients("Score", 1, 0)
///         void OnScore(int own, int other);
///     };
class NetworkObject : public Component {
public:
    NetworkObject() = default;
    NetworkObject(const NetworkObject&) = delete;
    ~NetworkObject() override;

    /// On the server: gives the object to the network. Clients build theirs from the template of that address, which
    /// must have this component at its top. No client sees it yet.
    void Spawn(std::string address);
    /// From here until the object is destroyed, hidden from this client, or the network stops.
    bool Spawned() const { return id_ != 0; }

    /// On the server, for connected clients. Hiding destroys the client's copy. A host always sees its own objects.
    void ShowTo(PeerId client);
    void HideFrom(PeerId client);
    bool VisibleTo(PeerId client) const { return viewers_.contains(client); }

    /// To the method of this name on the server. On a host it runs inside this call.
    template <class... Args>
    void CallServer(std::string_view method, const Args&... args) {
        SendCall(method, Target::Server, ServerPeer, Pack(args...));
    }
    /// To all clients that see the object, the host's own included.
    template <class... Args>
    void CallClients(std::string_view method, const Args&... args) {
        SendCall(method, Target::Clients, ServerPeer, Pack(args...));
    }
    template <class... Args>
    void CallClient(PeerId client, std::string_view method, const Args&... args) {
        SendCall(method, Target::Client, client, Pack(args...));
    }

protected:
    /// The object is on the network and its variables hold what the server gave them.
    virtual void OnSpawned() {}
    /// On the server: a client to whom it was shown has left.
    virtual void OnViewerLeft(PeerId) {}

    /// Lets clients call a method. It gets the sender, then what was sent; or the sender and a BitReader.
    template <class T, class... Args>
    void FromClients(std::string name, void (T::*method)(PeerId, Args...)) {
        auto* self = static_cast<T*>(this);
        Register(std::move(name), true, [self, method](PeerId sender, BitReader& in) {
            return Unpack<Args...>(in, [&](auto&... args) { (self->*method)(sender, args...); });
        });
    }
    /// Lets the server call a method. It gets what was sent, or a BitReader.
    template <class T, class... Args>
    void FromServer(std::string name, void (T::*method)(Args...)) {
        auto* self = static_cast<T*>(this);
        Register(std::move(name), false, [self, method](PeerId, BitReader& in) {
            return Unpack<Args...>(in, [&](auto&... args) { (self->*method)(args...); });
        });
    }

private:
    friend class NetworkPeer;
    friend class NetworkVariableBase;

    enum class Target { Server, Clients, Client };
    /// False when what was sent can't be read.
    using Handler = std::function<bool(PeerId sender, BitReader& in)>;
    struct Method {
        bool fromClients;
        Handler run;
    };

    template <class... Args>
    static BitWriter Pack(const Args&... args) {
        if constexpr ((std::is_same_v<Args, BitWriter> && ...) && sizeof...(Args) == 1) {
            return (args, ...);
        } else {
            BitWriter out;
            (out.Write(args), ...);
            return out;
        }
    }

    template <class... Args, class F>
    static bool Unpack(BitReader& in, const F& call) {
        if constexpr ((std::is_same_v<Args, BitReader&> && ...) && sizeof...(Args) == 1) {
            call(in);
        } else {
            std::tuple<std::remove_cvref_t<Args>...> args;
            std::apply([&](auto&... each) { (in.Read(each), ...); }, args);
            if (!in.Failed()) std::apply(call, args);
        }
        return !in.Failed();
    }

    void Register(std::string name, bool fromClients, Handler run);
    void SendCall(std::string_view method, Target target, PeerId client, const BitWriter& payload);
    bool Run(std::string_view method, bool fromClient, PeerId sender, ByteView payload);

    // Messages of the network peer. False when what arrived makes no sense.
    void WriteVariables(BitWriter& out) const;
    bool ReadVariables(BitReader& in);
    bool ReadVariable(BitReader& in, PeerId writer, bool fromClient);

    uint64_t id_ = 0;
    std::string address_;
    std::set<PeerId> viewers_;
    std::vector<NetworkVariableBase*> variables_;
    std::map<std::string, Method, std::less<>> methods_;
};

}
