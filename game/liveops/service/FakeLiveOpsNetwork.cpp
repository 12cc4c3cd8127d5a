/*
 * Plays the live-ops network in memory and keeps its players in a JSON file. Calls are written to
 * `log`, and those that go through `Reach` throw while it is offline. `SendEvent` stores the
 * player's state, from which `TakeNew` reads his level to choose offers; these go to the listener
 * by `Push`, or back as the answer of `FetchInbox`. `sent_` holds what the current player got in
 * this run, while Deliveries holds what lasts. `Initialize` has to come first, as it sets the
 * listener and loads the players.
 */
#include "game/liveops/service/FakeLiveOpsNetwork.h"

#include "engine/device/Device.h"
#include "engine/storage/DataFolder.h"
#include "game/core/time/DateUtility.h"
#include "game/liveops/service/KinoaPlayerState.h"

namespace liveops {

namespace {

/// Beside the app's own files, which a log-out deletes.
constexpr const char* File = "live_ops_network.json";

int LevelOf(const CorePlayerState& state) {
    KinoaPlayerState game;
    // A state that can't be read, or has no profile, counts as level 0.
    return TryReadJson(state.CoreData, game) && game.PlayerProfile ? game.PlayerProfile->XPLevel : 0;
}

}

std::shared_ptr<FakeLiveOpsNetwork> FakeLiveOpsNetwork::Use() {
    auto fake = std::make_shared<FakeLiveOpsNetwork>();
    LiveOpsNetwork::Current = fake;
    return fake;
}

Routine FakeLiveOpsNetwork::Reach(std::string call) {
    // Logged before the wait, so a call that fails is in the log too. Whether it is offline is
    // asked a frame later.
    log.push_back(std::move(call));
    co_await NextFrame();
    if (isOffline) throw std::runtime_error("the live-ops network can't be reached");
}

Routine FakeLiveOpsNetwork::Initialize(NetworkSetup wanted, Listener told) {
    // Kept before `Reach`, so both are set even when it throws. The players are loaded only after
    // it succeeds.
    setup = std::move(wanted);
    listener = std::move(told);
    co_await Reach("initialize");
    TryReadJson(DataFolder(Device::Current->Home()).ReadText(File).value_or("{}"), players_);
}

void FakeLiveOpsNetwork::Save() const { DataFolder(Device::Current->Home()).Write(File, WriteJson(players_)); }

// ---- the player

Task<LiveOpsNetwork::NewPlayer> FakeLiveOpsNetwork::CreatePlayer(std::string playerId) {
    co_await Reach("create " + playerId);
    co_return NewPlayer{true, playerId};
}

void FakeLiveOpsNetwork::SetPlayerId(const std::string& playerId) {
    // `sent_` is about one player. Kept for the next, it would hold back offers he hasn't got yet;
    // setting the same id again changes nothing.
    if (playerId != playerId_) sent_.clear();
    playerId_ = playerId;
}

void FakeLiveOpsNetwork::GetPlayerState(OnPlayerState onAnswer) {
    // Answers from a job, not within this call, but with the state and the success of now.
    App::Current().jobs.Post([onAnswer = std::move(onAnswer), state = Current().State, isSuccess = !isOffline] {
        onAnswer(isSuccess, state);
    });
}

Task<std::string> FakeLiveOpsNetwork::StartSession(CorePlayerState, RequestRules) {
    co_await Reach("start session");
    Current().State.IsRegistered = true;
    listener.onSessionStarted({.isSuccess = true});
    co_return fmt::format("{}-{}", playerId_, DateUtility::GetCurrentTimeInSeconds());
}

void FakeLiveOpsNetwork::SendEvent(const std::string& name, const CorePlayerState& state) {
    log.push_back(name);
    // Recorded even when offline; after that the event is lost.
    lastState = state;
    if (isOffline) return;
    // Must precede `TakeNew`, which reads the level from it: an event that tells of a new level
    // brings its offers at once. Only CoreData is taken over, so IsRegistered stays as kept here.
    Current().State.CoreData = state.CoreData;
    Save();
    if (Messages messages = TakeNew(); !messages.empty()) Push(messages);
}

Task<SettingsResponse> FakeLiveOpsNetwork::DownloadSettings(std::vector<SettingsRequest> requests, double,
                                                            std::function<void(float)> onProgress) {
    co_await Reach("settings");
    onProgress(1);
    SettingsResponse response{.isSuccess = true};
    for (const SettingsRequest& request : requests) {
        const auto* data = settings.Find(request.key);
        // Each request gets an entry, in the same order. An unknown key has an empty list, and the
        // response as a whole still succeeds.
        response.settings.push_back({request, data ? SettingsStatus::Ok : SettingsStatus::KeyNotFound,
                                     data ? *data : std::vector<OrderedMap<std::string, Json>>()});
    }
    co_return response;
}

// ---- messages

void FakeLiveOpsNetwork::Push(const Messages& messages) {
    // The job holds its own copy of the listener, and of the messages.
    App::Current().jobs.Post([listener = listener, messages] { listener.onInAppMessages(messages); });
}

Messages FakeLiveOpsNetwork::TakeNew() {
    Messages messages;
    int level = LevelOf(Current().State);
    for (const LiveOffer& offer : offers) {
        // The level itself is enough: an offer with minLevel 5 comes at 5, not at 4.
        if (offer.minLevel > level) continue;
        Message message = LiveOffers::DeliveryOf(offer, DateUtility::GetCurrentTimeInMilliSeconds());
        Delivery known = Current().Deliveries.Get(message->Uuid);
        // Deletion is tested first, so a deleted delivery doesn't enter `sent_`. The insertion
        // both marks the Uuid and tells whether it was there.
        if (known.IsDeleted || !sent_.insert(message->Uuid).second) continue;
        if (message->InboxStatistics) message->InboxStatistics->ViewsCount = known.Views;
        // Before the first update nothing is recorded, and the offer's own number stands. A
        // recorded 0 does replace it.
        if (message->EligibilityLimit && known.Left) message->EligibilityLimit->ActualCount = *known.Left;
        messages.push_back(message);
    }
    return messages;
}

Routine FakeLiveOpsNetwork::InitializeMessaging(bool) { return Reach("messaging"); }

Task<LiveOpsNetwork::Inbox> FakeLiveOpsNetwork::FetchInbox() {
    // Doesn't use `Reach`, because being offline is answered here with a status, not an exception.
    log.push_back("fetch inbox");
    co_await NextFrame();
    if (isOffline) co_return Inbox{NetworkStatus::ConnectionError, {}};
    // A fetch starts anew: what was sent before but not deleted comes again.
    sent_.clear();
    co_return Inbox{NetworkStatus::Success, TakeNew()};
}

Task<NetworkStatus> FakeLiveOpsNetwork::DeleteMessages(Messages messages) {
    for (const Message& message : messages) {
        log.push_back("delete " + message->Uuid);
        // Marked, not erased, since `TakeNew` needs the entry to hold the offer back.
        Current().Deliveries[message->Uuid].IsDeleted = true;
    }
    Save();
    co_await NextFrame();
    co_return NetworkStatus::Success;
}

Task<NetworkStatus> FakeLiveOpsNetwork::DeleteAllMessages() {
    log.push_back("delete all");
    // Covers what was sent in this run; offers still to come aren't touched.
    for (const std::string& uuid : sent_) Current().Deliveries[uuid].IsDeleted = true;
    Save();
    co_await NextFrame();
    co_return NetworkStatus::Success;
}

Task<NetworkStatus> FakeLiveOpsNetwork::UpdateMessages(Messages messages) {
    for (const Message& message : messages) {
        log.push_back("update " + message->Uuid);
        Delivery& kept = Current().Deliveries[message->Uuid];
        // A message without statistics or limit leaves the kept value alone.
        if (message->InboxStatistics) kept.Views = message->InboxStatistics->ViewsCount;
        if (message->EligibilityLimit) kept.Left = message->EligibilityLimit->ActualCount;
    }
    // Saved before the wait, so closing the app in that frame loses nothing.
    Save();
    co_await NextFrame();
    co_return NetworkStatus::Success;
}

}
