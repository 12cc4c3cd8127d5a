#pragma once

#include <map>
#include <string>

#include "engine/net/NetworkPeer.h"
#include "engine/scene/Component.h"

namespace match {

class CourtOption;
class NetworkManager;

/// Knows what kind of machine this is, and turns one dedicated server into many rooms: it pairs the two phones that
/// name the same room and shows each pair its own session.
class Server : public engine::Component {
public:
    static constexpr const char* GameID = "Ralvanto";

    static bool IsServer() { return engine::Network().IsServer(); }
    static bool IsClient() { return engine::Network().IsClient(); }
    static bool IsSingleplayer() { return engine::Network().IsHost(); }
    static bool Initialized() { return static_cast<bool>(*instance_); }

    /// A court of the table; the default one for an index outside it.
    static const CourtOption* Court(int index);
    static void SetCourts(std::vector<CourtOption> courts);

    /// A session that is no longer to be joined.
    static void PendingRoomDestroyed(const NetworkManager& session);

    /// Connects this phone to the match server at the address.
    static void ConnectToPvPServer(const std::string& gameServerAddress);

    void OnCreated() override;

private:
    engine::Approval ApprovalCheck(engine::PeerId client, const engine::Bytes& connectionData);
    void OnClientConnected(engine::PeerId client);
    void OnHostStarted();
    static engine::Ref<NetworkManager> MakeSession(engine::PeerId player1, const std::string& room);

    static inline engine::Global<engine::Ref<Server>> instance_;

    /// Rooms in which one player waits for another.
    std::map<std::string, engine::Ref<NetworkManager>> PendingRooms_;
    /// Sessions that their new client has not been shown yet.
    std::map<engine::PeerId, engine::Ref<NetworkManager>> ConnectionRoom_;
};

}
