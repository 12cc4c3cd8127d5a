#pragma once

#include <set>

#include "game/liveops/service/LiveOffers.h"
#include "game/liveops/service/LiveOpsNetwork.h"

namespace liveops {

/// Stands in for the network. It sends players the offers of their level, and remembers what each of them has seen,
/// bought and deleted, also when the app is closed.
class FakeLiveOpsNetwork : public LiveOpsNetwork, public Object {
public:
    /// A new one, for the current app.
    static std::shared_ptr<FakeLiveOpsNetwork> Use();

    // What it does.

    std::vector<LiveOffer> offers = LiveOffers::All();
    /// By key; one without an entry isn't found.
    OrderedMap<std::string, std::vector<OrderedMap<std::string, Json>>> settings;
    /// Nothing gets through.
    bool isOffline = false;

    // What has happened.

    NetworkSetup setup;
    Listener listener;
    /// "initialize", "create 42", "start session", "update_player_state" and so on.
    std::vector<std::string> log;
    CorePlayerState lastState;

    /// To the current player, whatever his level.
    void Push(const Messages& messages);

    Routine Initialize(NetworkSetup wanted, Listener told) override;
    Task<NewPlayer> CreatePlayer(std::string playerId) override;
    void SetPlayerId(const std::string& playerId) override;
    std::string PlayerId() const override { return playerId_; }
    void GetPlayerState(OnPlayerState onAnswer) override;
    Task<std::string> StartSession(CorePlayerState state, RequestRules rules) override;
    void SendEvent(const std::string& name, const CorePlayerState& state) override;
    Task<SettingsResponse> DownloadSettings(std::vector<SettingsRequest> requests, double timeoutSeconds,
                                            std::function<void(float)> onProgress) override;
    Routine InitializeMessaging(bool validates) override;
    Task<Inbox> FetchInbox() override;
    Task<NetworkStatus> DeleteMessages(Messages messages) override;
    Task<NetworkStatus> DeleteAllMessages() override;
    Task<NetworkStatus> UpdateMessages(Messages messages) override;

    /// What it keeps of one delivery.
    struct Delivery {
        int64_t Views = 0;
        std::optional<int64_t> Left;
        bool IsDeleted = false;
    };
    struct Player {
        CorePlayerState State;
        OrderedMap<std::string, Delivery> Deliveries;
    };

private:
    using Players = OrderedMap<std::string, Player>;

    /// Throws while it is offline.
    Routine Reach(std::string call);
    Player& Current() { return players_[playerId_]; }
    /// What the player may have now and hasn't been sent in this run.
    Messages TakeNew();
    void Save() const;

    std::string playerId_;
    Players players_;
    std::set<std::string> sent_;
};
RECORD(FakeLiveOpsNetwork::Delivery, Views, Left, IsDeleted)
RECORD(FakeLiveOpsNetwork::Player, State, Deliveries)

}
