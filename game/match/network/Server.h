#pragma once

#include <map>
#include <string>

#include "engine/content/ContentReference.h"
#include "engine/net/NetworkPeer.h"
#include "engine/scene/Component.h"

namespace match {

class CourtOption;
class NetworkManager;

/// Knows what kind of machine this is, and turns one dedicated server into many rooms: it pairs the two phones that
/// name the same room and shows each pair its own session.
class Server : public engine::Component {
public:
    /// Silence after which a phone, or for it the match server, counts as gone. A phone gives itself a little less to
    /// come back, and shows its player how long that is.
    static constexpr float SecondsUntilGone = 17;

    static constexpr const char* GameID = "Ralvanto";
    static inline engine::Global<std::string> Version{[] { return std::string("0"); }};
    /// A text with the build's version.
    engine::ContentReference<std::string> version;
    /// This phone knows its match server.
    bool serverFound = false;

    static bool IsServer() { return engine::Network().IsServer(); }
    static bool IsClient() { return engine::Network().IsClient(); }
    static bool IsSingleplayer() { return engine::Network().IsHost(); }
    static bool Initialized() { return *instance_ && (*instance_)->initialized_; }

    /// How a court plays, as the remote settings say it; the default one for an index outside their table.
    static const CourtOption* Court(int index);

    /// A session that is no longer to be joined, or is gone.
    static void PendingRoomDestroyed(const NetworkManager& session);

    /// Connects this phone to the match server. Phones in some countries take the address anew each time, others keep
    /// the first one as long as the scene lives.
    static void ConnectToPvPServer(const std::string& gameServerAddress);

    /// Tells the registry, for as long as it runs, that phones may be sent to this server.
    engine::Routine ServerPing(std::string registry);

    void OnCreated() override;
    void OnStart() override;

private:
    engine::Approval ApprovalCheck(engine::PeerId client, const engine::Bytes& connectionData);
    void OnClientConnected(engine::PeerId client);
    void OnHostStarted();
    static engine::Ref<NetworkManager> MakeSession(engine::PeerId player1, const std::string& room);
    /// For the back end: the `RoomReports` of those that are here.
    std::string ReportsOf(const engine::Json& rooms) const;
    engine::Routine StartUp();
    void GetServerIP(const std::string& gameServerAddress);

    static inline engine::Global<engine::Ref<Server>> instance_;
    bool initialized_ = false;

    /// The latest session of each room. In one without a second player another one may take the place.
    std::map<std::string, engine::Ref<NetworkManager>> Rooms_;
    /// Sessions that their new client has not been shown yet.
    std::map<engine::PeerId, engine::Ref<NetworkManager>> ConnectionRoom_;
};

}
