#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/app/Global.h"
#include "engine/routine/Routine.h"
#include "game/liveops/service/CorePlayerState.h"
#include "game/liveops/service/InAppMessage.h"

namespace liveops {

ENUM(NetworkStatus, Success, ConnectionError, ProtocolError, DataProcessingError, Failure, Cancelled)
ENUM(SettingsStatus, Ok, KeyNotFound)

/// How the network's own requests behave. Only a lost connection is tried again, after longer and longer pauses.
struct RequestRules {
    double timeoutSeconds = 30;
    int attempts = 3;
};

struct NetworkSetup {
    /// The token is a credential: never log it.
    std::string gameId, gameToken;
    bool isPersonalDataAllowed = true;
    RequestRules requests;
    int tickMilliseconds = 60000;
    bool validatesEvents = true;
    /// Into its own log.
    bool tellsEverything = true;
};

struct SessionResponse {
    bool isSuccess = false;
    NetworkStatus status{};
    std::string text;
};

/// What the network's operators do.
struct NetworkCommand {
    /// Such as "NewResourceCommand"; none for a message without a command.
    Text type;
    std::string id, inboxId, messageUuid;
    std::vector<std::string> removedUuids;
};

struct SettingsRequest {
    std::string key;
    int version = 1;
    bool wantsDefault = false;
};

struct SettingsResponse {
    struct Entry {
        SettingsRequest request;
        SettingsStatus status{};
        std::vector<OrderedMap<std::string, Json>> data;
    };
    bool isSuccess = false;
    std::vector<Entry> settings;
};

/// The outside service that knows the players and sends them offers. What it answers and reports comes on the main
/// thread.
class LiveOpsNetwork {
public:
    struct Listener {
        std::function<void(const NetworkCommand&)> onCommand;
        std::function<void(const Messages&)> onInAppMessages;
        std::function<void(const SessionResponse&)> onSessionStarted, onSessionStartFailed;
    };
    struct NewPlayer {
        bool isSuccess = false;
        std::string id;
    };
    struct Inbox {
        NetworkStatus status{};
        std::optional<Messages> messages;
    };
    using OnPlayerState = std::function<void(bool isSuccess, const CorePlayerState&)>;

    virtual ~LiveOpsNetwork() = default;

    // The routines throw what keeps them from their end.

    virtual Routine Initialize(NetworkSetup setup, Listener listener) = 0;

    virtual Task<NewPlayer> CreatePlayer(std::string playerId) = 0;
    virtual void SetPlayerId(const std::string& playerId) = 0;
    virtual std::string PlayerId() const = 0;
    virtual void GetPlayerState(OnPlayerState onAnswer) = 0;
    /// Gives the session's id.
    virtual Task<std::string> StartSession(CorePlayerState state, RequestRules rules) = 0;
    virtual void SendEvent(const std::string& name, const CorePlayerState& state) = 0;
    virtual Task<SettingsResponse> DownloadSettings(std::vector<SettingsRequest> requests, double timeoutSeconds,
                                                    std::function<void(float)> onProgress) = 0;

    virtual Routine InitializeMessaging(bool validates) = 0;
    virtual Task<Inbox> FetchInbox() = 0;
    virtual Task<NetworkStatus> DeleteMessages(Messages messages) = 0;
    virtual Task<NetworkStatus> DeleteAllMessages() = 0;
    virtual Task<NetworkStatus> UpdateMessages(Messages messages) = 0;

    /// A stand-in unless the program puts the real one here.
    static Global<std::shared_ptr<LiveOpsNetwork>> Current;
};

}
