/*
 * Runs one match between two phones, with the same class on the server, on each client and on a
 * host that is both. Requests reach the server through the methods given to FromClients, and its
 * answers and news reach the phones through those given to FromServer. OnSpawned creates the game,
 * OnFixedStep prepares it once the champs are known and then ticks it, and CleanUp ends it.
 * GameReady and gameOver tell these phases apart, while pausedTime and syncTime decide whether a
 * phone that was paused still has to catch up.
 */
#include "game/match/network/NetworkManager.h"

#include <set>

#include "engine/app/Clock.h"
#include "engine/net/NetworkPeer.h"
#include "game/authentication/MicroGearModel.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/common/gameInteraction/PellmarGame.h"
#include "game/common/logging/ServerLogging.h"
#include "game/gear/GearAbilityManager.h"
#include "game/gear/GearModelInfo.h"
#include "game/match/network/MatchSetup.h"
#include "game/match/network/MatchSnapshot.h"
#include "game/match/network/RoomReport.h"
#include "game/match/network/Server.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/BattleRoundUpdate.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

namespace {

/// A champ's gear follows it at once, though maybe by a bad road.
constexpr int mostStepsWithoutGear = 100;

/// Seconds without a ping after which a player counts as gone. Until then the match waits for them.
constexpr double longestSilence = 60;

double Now() { return Time().GameTime(); }

/// A champ wears one item in each slot, whatever a phone sends.
std::vector<character::MicroGearModel> OneForEachSlot(std::vector<character::MicroGearModel> gear) {
    std::set<std::string> worn;
    // The set holds the SubType of each item kept so far, and insert reports false for one that is
    // already there. Of two items for the same slot the first stays. Items of unknown kind are
    // removed too.
    std::erase_if(gear, [&](const character::MicroGearModel& item) {
        auto kind = item.GearModelInfo();
        return !kind || !worn.insert(kind->SubType).second;
    });
    return gear;
}

/// A battle that a client describes: it neither begins as lost nor gives health back.
bool CanBeFought(const gameContent::BattleMatch& battle) {
    // Comparisons with NaN are false, so a battle with such a number is refused as well. Zero is
    // allowed for everything but the health.
    return battle.StartingHealth > 0 && battle.StartingHealth < 1'000'000'000 && battle.BaseDamage >= 0 &&
           battle.BonusDamage >= 0 && battle.CritMultiplier >= 0 && battle.AceMultiplier >= 0 &&
           battle.SlamMultiplier >= 0 && battle.RoundPercent >= 0;
}

}

void NetworkManager::Register() {
    Templates::Register(templateAddress, [] {
        auto session = SceneObject::Make("NetworkManager");
        session->Add<NetworkManager>();
        return session;
    });
}

gameInteraction::MatchInfo DefaultConnectionToken() {
    gameInteraction::MatchInfo token;
    token.roomName = "any";
    token.opponentArray.emplace();
    return token;
}

NetworkVariableBase::MayWrite NetworkManager::WrittenBy(const NetworkVariable<uint64_t>* player) const {
    // The rule keeps the pointer and reads the id at each write, so it can be made before the
    // player is known. The variable has to outlive it.
    return [player](PeerId writer) { return writer == player->Value(); };
}

NetworkManager::NetworkManager() {
    // The text is all that ties a call to its method, so it must equal the name used with
    // CallServer, CallClient or CallClients.
    FromClients("PingRpc", &NetworkManager::PingRpc);
    FromClients("RequestSyncRpc", &NetworkManager::RequestSyncRpc);
    FromClients("SwipeStartedRpc", &NetworkManager::SwipeStartedRpc);
    FromClients("HitBallRpcNew", &NetworkManager::HitBallRpcNew);
    FromClients("HitBallRpc", &NetworkManager::HitBallRpc);
    FromClients("ClientCollisionRpc", &NetworkManager::ClientCollisionRpc);
    FromClients("SetManualTargetRpc", &NetworkManager::SetManualTargetRpc);
    FromClients("EndRunRpc", &NetworkManager::EndRunRpc);
    FromClients("PlayerReadyRpc", &NetworkManager::PlayerReadyRpc);
    FromClients("SetGameValuesRpc", &NetworkManager::SetGameValuesRpc);
    FromClients("SetConfigRpc", &NetworkManager::SetConfigRpc);
    FromClients("SetGearRpc", &NetworkManager::SetGearRpc);
    FromClients("SendGenericMessageRPC", &NetworkManager::SendGenericMessageRPC);

    FromServer("PingRpcC", &NetworkManager::PingRpcC);
    FromServer("RequestSyncRpcC", &NetworkManager::RequestSyncRpcC);
    FromServer("SwipeStartRpcC", &NetworkManager::SwipeStartRpcC);
    FromServer("HitBallRpcCNew", &NetworkManager::HitBallRpcCNew);
    FromServer("HitBallRpcC", &NetworkManager::HitBallRpcC);
    FromServer("MissBallRpcC", &NetworkManager::MissBallRpcC);
    FromServer("OfficiateRpc", &NetworkManager::OfficiateRpc);
    FromServer("SetManualTargetRpcC", &NetworkManager::SetManualTargetRpcC);
    FromServer("EndRunRpcC", &NetworkManager::EndRunRpcC);
    FromServer("PlayerReadyRpcC", &NetworkManager::PlayerReadyRpcC);
    FromServer("PlayerDisconnectedRpcC", &NetworkManager::PlayerDisconnectedRpcC);
    FromServer("OpponentDroppedOutRpcC", &NetworkManager::OpponentDroppedOutRpcC);
    FromServer("ReceiveGenericMessageRPC", &NetworkManager::ReceiveGenericMessageRPC);
}

NetworkManager::~NetworkManager() = default;

void NetworkManager::WriteLine(std::string_view tag, const std::string& text, bool isWarning) const {
    // The logger comes with OnCreated. Lines written before that are dropped.
    if (!logger_) return;
    if (tag.empty())
        isWarning ? logger_->GameLogWarning(text) : logger_->GameLog(text);
    else
        isWarning ? logger_->GameLogWarning(tag, text) : logger_->GameLog(tag, text);
}

bool NetworkManager::IsDedicated() const { return Server::IsServer() && !Server::IsClient(); }
// OnSpawned notes the run where there is a client. If the network has been stopped and started
// since, the numbers differ, and this session must leave the newer connection alone.
bool NetworkManager::OwnsNetwork() const { return networkRun_ == Network().Run(); }
bool NetworkManager::FirstPlayer() const { return Server::IsClient() && Network().LocalId() == Player1; }
bool NetworkManager::ServerPlay() const { return !Network().IsHost(); }
std::string NetworkManager::GetName() const { return Network().LocalId() == Player1 ? p1Name : p2Name; }
std::string NetworkManager::GetOpponentName() const { return Network().LocalId() == Player1 ? p2Name : p1Name; }

std::string NetworkManager::sessionId() const {
    // A player whose data hasn't come leaves his half empty: with user 42 alone the result is
    // "42-vs-".
    return (p1Data ? p1Data->UserId.Str() : "") + "-vs-" + (p2Data ? p2Data->UserId.Str() : "");
}

core::Environment NetworkManager::GetSessionEnvironment() const {
    using enum core::Environment;
    // The first name found in the room's name wins, so "prodtestnet" has to stand before "prod",
    // which is a part of it. A room with none of these names gets EnvJupiter.
    constexpr std::pair<const char*, core::Environment> names[] = {
        {"moon", EnvTypeMoon},           {"jupiter", EnvJupiter}, {"qa", EnvTypeQa},       {"stage", EnvTypeStage},
        {"prodtestnet", EnvProdTestNet}, {"prod", EnvTypeProd},   {"testing", EnvTesting},
    };
    for (auto [name, environment] : names)
        if (Contains(roomName, name)) return environment;
    return EnvJupiter;
}

// True from a pause until the resync that follows it. Paused at 100 and last synced at 90, the
// phone rejects; once a snapshot sets syncTime to 103, it accepts again. A pausedTime of 0 means
// that there was no pause.
bool NetworkManager::rejectCommand() const { return pausedTime != 0 && Now() >= pausedTime && pausedTime >= syncTime; }

// Start and preparation.

bool NetworkManager::StartHost() { return Network().StartHost(); }

void NetworkManager::StartClient() {
    NetworkPeer& peer = Network();
    // An earlier connection ends first. The token and the timeout must be set before StartClient,
    // which begins to connect with them.
    peer.Stop();
    std::string token = WriteJson(*ConnectionToken);
    peer.connectionData = Bytes(token.begin(), token.end());
    peer.transport->settings.timeout = Server::SecondsUntilGone;
    peer.StartClient();
}

void NetworkManager::OnCreated() { logger_ = CustomLogger::Logger()->CreateLoggerInstance(&Owner()); }

void NetworkManager::OnSpawned() {
    if (Server::IsClient()) {
        Log("GamePlay", "The session has started");
        Instance = this;
        networkRun_ = Network().Run();
        StartRoutine(PingLoop());
        // A host is its own server, so it has no connection to lose.
        if (!Server::IsServer()) Network().OnClientDisconnected.Add(this, &NetworkManager::OnConnectionLost);
    }
    StartGame();
}

void NetworkManager::StartGame() {
    game = std::make_shared<GameInstance>();
    game->role = {Server::IsServer(), Server::IsClient()};
    game->logger = logger_;
    if (IsDedicated()) {
        // Each match on a dedicated server has its own abilities, while a phone uses the shared
        // manager. The game gets a bare pointer, so ownGear_ must live for as long as the game
        // uses it.
        ownGear_ = std::make_unique<gear::GearAbilityManager>();
        game->gearAbilities = ownGear_.get();
        // On a dedicated server the game reports its events to this class, which tells the phones
        // of a drop-out and closes the session after the result.
        game->OnOfficiate.Add(this, &NetworkManager::Officiate);
        game->OnClientDroppedOut.Add(this, &NetworkManager::OpponentDroppedOut);
        game->OnGameCompleted.Add(this, &NetworkManager::GameCompleted);
    } else {
        game->gearAbilities = (*gear::GearAbilityManager::Instance).Get();
        if (MatchView* view = MatchSetup::Current->view) game->view = view;
    }
    AddMessageHandlers();
}

void NetworkManager::AddMessageHandlers() {
    using Type = GenericGameMessageType;
    // Asked when a message arrives, because the sender changes with each one. The server hears
    // both phones and must pick the side; a phone gets false, as what it handles here concerns its
    // opponent.
    auto ofPlayer = [this] { return IsDedicated() && messages_.Sender() == Player1; };
    messages_.AddMessageHandler(Type::GearActivated, [this, ofPlayer](float time, const std::string& data) {
        game->OpponentGearActivated(time, data, ofPlayer());
    });
    messages_.AddMessageHandler(Type::GearDeactivated, [this, ofPlayer](float time, const std::string& data) {
        game->OpponentGearDeactivated(time, data, ofPlayer());
    });
    messages_.AddMessageHandler(Type::HitModifier,
                                [this](float time, const std::string& data) { game->OpponentHitModifier(time, data); });
    if (!IsDedicated()) {
        messages_.AddMessageHandler(Type::BattleMatchSync, [this](float, const std::string& data) {
            // One snapshot admits one update, since exchange clears the flag. The server sends the
            // update to all clients, so a phone that hasn't asked for a resync gets it too and has
            // to ignore it.
            if (std::exchange(awaitsBattle_, false)) game->SyncBattleData(FromJson<BattleRoundUpdate>(data));
        });
        return;
    }
    messages_.AddMessageHandler(Type::BattleMatch, [this](float, const std::string& data) {
        TakeBattle(messages_.Sender(), FromJson<gameContent::BattleMatch>(data));
    });
}

/// A battle begins once both phones have described one, as player 1 describes it.
void NetworkManager::TakeBattle(PeerId sender, const gameContent::BattleMatch& battle) {
    // The first battle that both have described stands, and later ones are ignored. Until then a
    // phone may replace its own description.
    if (game->BattleMatch || !CanBeFought(battle)) return;
    HeardFrom(sender).battle = battle;
    if (!p1Heard_.battle || !p2Heard_.battle) return;
    game->BattleMatch = p1Heard_.battle;
    game->gameMode = GameMode::Battle;
    game->InitializeBattlePlayerPoints();
}

/// As the phones do. It makes the damage of a battle, so no phone is asked.
void NetworkManager::CountRally() {
    // Hit 1 is the serve, and the sides take turns. After 5 hits the rally is 3 long, and each
    // side has 2: (5 - 1) / 2 for the one who served and 5 / 2 for the other. After 1 hit all
    // three are 0; the count is signed so that 1 - 2 gives -1 for max to raise, not a huge number.
    int hits = game->ball->hitsSinceServe;
    game->ball->rallyLength = static_cast<uint32_t>(std::max(hits - 2, 0));
    game->Side(game->playerLastServed).SetRallies((hits - 1) / 2);
    game->Side(!game->playerLastServed).SetRallies(hits / 2);
}

// Until the match is ready, each step tries the preparation that fits. A host counts as a client
// here, because that is asked first. On a dedicated server the steps without gear are counted only
// once both champs are known: 100 of them are waited out, and the next one prepares the match
// without it. Two known configs with a champ still missing mean an old client.
void NetworkManager::OnFixedStep() {
    // The flag works once: this step raises it again, switches the component off and leaves it
    // standing until something enables it.
    if (!EnableNetworkMessaging) {
        EnableNetworkMessaging = true;
        SetEnabled(false);
        Log("GamePlay", "The session stands still. server = {0}, host = {1}, client = {2}", Server::IsServer(),
            Server::IsSingleplayer(), Server::IsClient());
        return;
    }
    if (!game) return;
    if (game->role.IsDedicated()) {
        if (gameOver) return; // else serves would go on timing out
        DropSilentPlayers();
    }
    // CleanUp clears GameReady on a phone, so gameOver is asked as well. Otherwise a finished
    // match would fall through to the preparation and start again.
    if (GameReady || gameOver)
        game->Tick();
    else if (Server::IsClient())
        PrepareOnClient();
    else if (p1Data && p2Data && ((p1Gear && p2Gear) || ++stepsWithoutGear_ > mostStepsWithoutGear))
        PrepareOnServer();
    else if (p1Config >= 0 && p2Config >= 0 && !(p1Data && p2Data))
        PrepareForOldClients();
}

void NetworkManager::PrepareOnClient() {
    const MatchSetup& setup = *MatchSetup::Current;
    bool isBullseye = game->gameMode == GameMode::Bullseye;
    bool configsKnown = p1Config >= 0 && p2Config >= 0;
    // Something missing is no error. GameReady stays false, and the next step tries again.
    if (!setup.selectedChamp || (!configsKnown && !isBullseye && !setup.botMatch)) return;
    if (!setup.opponentChamp && !isBullseye) return;

    // A copy, so that clearing the gear slots below leaves the selected champ as it is. In
    // Bullseye the opponent is the player's own champ without gear.
    auto other =
        std::make_shared<character::CharacterModelInfoData>(isBullseye ? *setup.selectedChamp : *setup.opponentChamp);
    if (isBullseye) other->gearSlots.clear();
    // Set before the call, so that the match is prepared once, even if PrepareMatch throws.
    GameReady = true;
    game->PrepareMatch(*this, GameplayCharacterInfo(*setup.selectedChamp), GameplayCharacterInfo(*other),
                       setup.selectedChamp, other);
    if (Server::IsServer() || (game->gameMode != GameMode::Normal && game->gameMode != GameMode::Battle)) return;
    using Type = GenericGameMessageType;
    // These two are for a phone whose server is elsewhere, in a normal match or a battle. The mode
    // and the role are checked above, and GameReady prevents a second registration.
    messages_.AddMessageHandler(Type::MissedPingTimeout,
                                [this](float time, const std::string& data) { game->OnMissedPingTimeout(time, data); });
    messages_.AddMessageHandler(Type::ClientPingReceived,
                                [this](float time, const std::string& data) { game->OnPingRecovered(time, data); });
}

void NetworkManager::PrepareOnServer() {
    GameReady = true;
    Guarded(roomName, [&] { // a full disk ends no match
        serverLogging_ = std::make_shared<common::ServerLogging>(sessionId(), roomName);
        logger_->SetServerLogging(serverLogging_);
    });
    // Either gear may still be null here, when the wait for it has run out.
    game->PrepareMatch(*this, *p1Data, *p2Data, p1Gear, p2Gear);
    game->court = Server::Court(courtIndex);
}

void NetworkManager::PrepareForOldClients() {
    LogWarning("Server", "Old client version connecting. p1 old? {0}, p2 old? {1}", !p1Data, !p2Data);
    GameReady = true;
    GameplayCharacterInfo plain;
    // Stands in for a champ that is missing, with 35 for each ability. A champ that did arrive is
    // kept by value_or, but gear is left out for both sides.
    plain.Stamina = plain.Mobility = plain.Power = plain.Accuracy = plain.Crit = 35;
    plain.Animation = plain.Name = "";
    game->PrepareMatch(*this, p1Data.value_or(plain), p2Data.value_or(plain), nullptr, nullptr);
}

// Pings and the resync.

Routine NetworkManager::PingLoop() {
    while (Network().IsConnectedClient()) {
        co_await Seconds(1);
        if (!EnablePing) continue;
        double sent = Now();
        // Zero means that no answer has come. It is cleared before sending because the answer may
        // arrive within SendPing, and clearing it later would wipe that out and leave the loop
        // waiting.
        answered_ = 0;
        SendPing();
        if (answered_ == 0) co_await Until([this] { return answered_ != 0; });
        // The time of arrival counts, not the moment when this routine wakes up. Sent at 12.00 and
        // answered at 12.08, the ping is 0.08 seconds. The next one goes out only after this, so
        // two are never under way together.
        Ping = static_cast<float>(answered_ - sent);
    }
}

void NetworkManager::PingRpcC(bool) {
    answered_ = Now();
    pingReceived(answered_);
}

void NetworkManager::PingRpc(PeerId sender, bool) {
    if (!IsPlayer(sender)) return;
    // Noted even while there is no game, since DropSilentPlayers counts the silence from here.
    HeardFrom(sender).lastPing = Now();
    if (game) game->PingReceived(sender == Player1);
    CallClient(sender, "PingRpcC", true);
}

/// Else a phone could hold a lost match until the other one gives up.
void NetworkManager::DropSilentPlayers() {
    double now = Now();
    for (PeerId player : {Player1.Value(), Player2.Value()}) {
        if (player == ServerPeer) continue; // hasn't come yet
        std::optional<double>& lastPing = HeardFrom(player).lastPing;
        // A player who hasn't pinged yet is counted from the first look at him. First seen at 100
        // and silent since, he is dropped once the clock has passed 160. The reference stores the
        // time for the next step.
        if (!lastPing) lastPing = now;
        if (now - *lastPing > longestSilence) Network().DisconnectClient(player, "no ping");
    }
}

void NetworkManager::GamePaused() { pausedTime = Now(); }

void NetworkManager::SyncGame() {
    // The server's own game is the one that others copy, so it has nothing to fetch.
    if (Server::IsServer()) return;
    CustomLogger::LogWarning("GamePlay", "SyncGame request");
    CallServer("RequestSyncRpc");
}

void NetworkManager::RequestSyncRpc(PeerId sender) {
    Log("Server", "RequestSyncRpc: clientId = {0}", sender);
    if (!IsPlayer(sender) || !game || !game->ball) return;
    BitWriter snapshot;
    WriteSnapshot(*game, snapshot);
    CallClient(sender, "RequestSyncRpcC", snapshot);
    // Has to follow the snapshot, whose arrival raises awaitsBattle_ on the phone. An update that
    // came earlier would be thrown away.
    SendServerGenericMessage(GenericGameMessageType::BattleMatchSync,
                             ToJson(BattleRoundUpdate::CreateBattleRoundUpdate(*game)));
}

void NetworkManager::RequestSyncRpcC(BitReader& in) {
    GameSyncData data;
    // The snapshot is read into a local copy, so bytes that fail leave the running game untouched.
    if (!ReadSnapshot(in, data) || !game) return;
    // Nothing was missed when only a bad ping asked for it, and the ball would fly once more.
    if (!rejectCommand()) return;
    ApplyVerdict(); // it came first, so the snapshot is of the time after it
    // The snapshot's player is player 1. The flag tells the game which of the two sides belongs to
    // this phone.
    game->SyncGame(data, FirstPlayer());
    // Ends the pause for rejectCommand, now that the game has caught up.
    syncTime = Now();
    awaitsBattle_ = true;
    LogWarning("", "Game resynced!");
}

// Names, champs and the match's values.

void NetworkManager::SetName(const std::string& name) {
    // Each phone writes its own name only, and whoever isn't player 1 writes the second.
    if (Server::IsClient()) (FirstPlayer() ? p1Name : p2Name) = name;
}

void NetworkManager::SetCourtIndex(int index) {
    // Player 1 chooses the court for both; the other phone's choice has no effect.
    if (FirstPlayer()) courtIndex = index;
}

/// The variable follows the data: a server that sees it alone takes this phone for an old one.
void NetworkManager::SetConfig(const GameplayCharacterInfo& playerData) {
    if (!Server::IsClient()) return;
    CallServer("SetConfigRpc", WriteJson(playerData));
    (FirstPlayer() ? p1Config : p2Config) = 0;
}

void NetworkManager::SetConfigRpc(PeerId sender, std::string json) {
    if (!IsPlayer(sender)) return;
    bool isFirst = sender == Player1;
    auto champ = FromJson<GameplayCharacterInfo>(json);
    champ.Mobility = champ.Power = champ.Accuracy = champ.Crit = champ.Stamina = 0; // online only gear makes it strong
    (isFirst ? p1Data : p2Data) = champ;
    Log("Server", "Retrieved player data. p1? {0}: {1}", isFirst, WriteJson(champ));
}

void NetworkManager::SetGear(character::CharacterModelInfoData& characterModelInfo) {
    if (Server::IsClient()) CallServer("SetGearRpc", WriteJson(characterModelInfo.GameplayGear()));
}

void NetworkManager::SetGearRpc(PeerId sender, std::string json) {
    if (!IsPlayer(sender)) return;
    auto champ = std::make_shared<character::CharacterModelInfoData>();
    champ->SetGameplayGear(OneForEachSlot(FromJson<std::vector<character::MicroGearModel>>(json)));
    (sender == Player1 ? p1Gear : p2Gear) = champ;
    CustomLogger::Log(Fill("Retrieved player gear. p1? {0}: {1}", sender == Player1, json));
}

void NetworkManager::SetGameValues(int pointsToWin, uint8_t maxServeTimeouts) {
    // The phone takes the points at once, but the limit of timeouts is only sent to the server.
    if (game) game->pointsToWin = pointsToWin;
    Log("Gameplay", "SetGameValues(pointsToWin = {0}, maxServeTimeouts = {1})", pointsToWin, maxServeTimeouts);
    CallServer("SetGameValuesRpc", int32_t{pointsToWin}, maxServeTimeouts);
}

/// Values that would end the match at once are ignored. Online both phones must name the same, before the first point.
void NetworkManager::SetGameValuesRpc(PeerId sender, int32_t pointsToWin, uint8_t maxServeTimeouts) {
    if (!IsPlayer(sender) || !game || pointsToWin < 1 || maxServeTimeouts < 1) return;
    if (IsDedicated()) {
        if (game->Rounds > 0) return;
        // Kept even when the phones disagree, because Report later uses it to see who asked for
        // what.
        HeardFrom(sender).gameValues = {pointsToWin, maxServeTimeouts};
        // A missing value differs from a present one, so the first phone's wish waits for the
        // second. (11, 3) against nothing or against (7, 3) changes nothing; (11, 3) from both is
        // taken.
        if (p1Heard_.gameValues != p2Heard_.gameValues) return;
    }
    game->pointsToWin = pointsToWin;
    game->maxServeTimeouts = maxServeTimeouts;
    Log("Server", "SetGameValuesRpc(pointsToWin = {0}, maxServeTimeouts = {1})", pointsToWin, maxServeTimeouts);
}

// Messages with structured data.

void NetworkManager::SendGenericMessage(GenericGameMessageType type, const Json& payload) {
    // The id lets a receiver recognise its own message when the server passes it on to everyone.
    GenericGameMessage message{static_cast<float>(Now()), Network().LocalId(), type, payload.ToString()};
    CallServer("SendGenericMessageRPC", WriteJson(message));
}

void NetworkManager::SendServerGenericMessage(GenericGameMessageType type, const Json& payload) {
    GenericGameMessage message{static_cast<float>(Now()), Network().LocalId(), type, payload.ToString()};
    // On a host or a client nothing is sent.
    if (IsDedicated()) CallClients("ReceiveGenericMessageRPC", WriteJson(message));
}

/// A client speaks for itself, and only the server speaks for the server.
bool NetworkManager::MaySay(PeerId sender, const GenericGameMessage& message) const {
    using enum GenericGameMessageType;
    // The handlers learn the sender from ClientId inside the text, so it must equal the sender
    // that the network reports. Otherwise one phone's gear could be counted for the other.
    if (!IsPlayer(sender) || message.ClientId != sender) return false;
    switch (message.MessageType) {
        case GearActivated:
        case GearDeactivated:
        case HitModifier:
            return true;
        case BattleMatch:
            // After the first round the kind of match is settled.
            return game->Rounds == 0;
        case BattleRoundUpdate:
            return sender == Player1;
        // BattleMatchSync, MissedPingTimeout and ClientPingReceived end up here, so a phone can't
        // have them passed on.
        default:
            return false;
    }
}

void NetworkManager::SendGenericMessageRPC(PeerId sender, std::string json) {
    auto message = FromJson<GenericGameMessage>(json);
    if (IsDedicated()) {
        if (!MaySay(sender, message)) {
            LogWarning("Server", "A message of client {0} was refused", sender);
            return;
        }
        // The phones get the message before the server handles it, so an exception in a handler
        // here doesn't keep it from them. The sender gets it back too and drops it by its id.
        CallClients("ReceiveGenericMessageRPC", json);
    }
    messages_.MessageReceived(message, Network().LocalId());
}

/// A resync doesn't tell which abilities work.
void NetworkManager::ReceiveGenericMessageRPC(std::string json) {
    using enum GenericGameMessageType;
    auto message = FromJson<GenericGameMessage>(json);
    bool isAboutGear = message.MessageType == GearActivated || message.MessageType == GearDeactivated;
    // While a pause waits for its snapshot, everything but news of gear is dropped.
    // BattleMatchSync still gets through, because the snapshot ahead of it has ended the pause.
    if (isAboutGear || !rejectCommand()) messages_.MessageReceived(message, Network().LocalId());
}

// Players who leave, and the end.

/// Once the match is over, this phone shows its end and tells it, whatever becomes of the match server.
void NetworkManager::OnConnectionLost(PeerId self) {
    if (game && game->IsOver()) return;
    if (logger_) logger_->GameLogError("GamePlay", Fill(" CLIENT DISCONNECTED! {0}", self));
    if (auto* host = (*gameInteraction::PellmarGame::instance).Get()) host->ShowResultScreen();
}

void NetworkManager::OnViewerLeft(PeerId client) {
    (client == Player1 ? p1Disconnect : p2Disconnect) = true;
    LogWarning("Server", "CLIENT DISCONNECTED! p1? {0} : p2? {1} : {2} : {3} : GameReady? {4}", p1Disconnect,
               p2Disconnect, client,
               p1Disconnect && p1Data   ? p1Data->UserId.Str()
               : p2Disconnect && p2Data ? p2Data->UserId.Str()
                                        : "UNKNOWN - other match?",
               GameReady);
    // A second seat that still holds ServerPeer was never taken, so the room is empty once player
    // 1 has left.
    if (p1Disconnect && (p2Disconnect || Player2 == ServerPeer)) {
        LogWarning("Server", "BOTH CLIENTS DISCONNECTED! Ending session: {0}", sessionId());
        // The room is given up at once, though this object lives on for a while. OnDestroyed makes
        // the same call again, so it has to bear being repeated.
        Server::PendingRoomDestroyed(*this);
        LogWarning("Server", "Both clients disconnected, destroying instance");
        StartRoutine(DestroyInstance());
        return;
    }
    // With both gone the method has returned above, so exactly one flag is set here, and
    // p1Disconnect alone tells who left.
    game->ClientDisconnected(p1Disconnect);
    Log("Server", "PlayerDisconnected({0})", p1Disconnect);
    if (!gameOver) CallClients("PlayerDisconnectedRpcC", p1Disconnect);
}

void NetworkManager::PlayerDisconnectedRpcC(bool firstPlayer) {
    // Turns the seat into this phone's view: true when the news is about itself. If player 1 has
    // gone, player 2's phone compares true with false and gets false, so it was the opponent.
    if (game) game->ClientDisconnected(firstPlayer == FirstPlayer());
}

void NetworkManager::OpponentDroppedOut(bool player1) {
    Log("Server", "OpponentDroppedOut({0})", player1);
    CallClients("OpponentDroppedOutRpcC", player1);
}

void NetworkManager::OpponentDroppedOutRpcC(bool firstPlayer) {
    if (game) game->ClientDropped(firstPlayer == FirstPlayer());
}

void NetworkManager::GameCompleted(bool firstHasWon, bool dropOut) {
    if (!gameOver) { // whatever a phone may still send
        // The first result stands. A match counts as played out only if nobody dropped out and
        // both phones are still connected at this moment.
        firstHasWon_ = firstHasWon;
        isPlayedOut_ = !dropOut && !p1Disconnect && !p2Disconnect;
    }
    CleanUp(false);
}

/// Who alone has asked for another match than the event's has lost: that takes both phones' word.
RoomReport NetworkManager::Report(const Json& match) const {
    if (!game || !game->player) return {};
    auto isIt = [&](const std::optional<gameContent::BattleMatch>& battle, int pointsToWin) {
        // A battle fits when its JSON text equals one of the listed items exactly. Without a
        // battle, match has to be the number of points to win.
        return battle ? std::ranges::count(match.Items(), WriteJson(*battle)) > 0 : match == pointsToWin;
    };
    if (!isIt(game->BattleMatch, game->pointsToWin)) {
        auto hasAskedForIt = [&](const Heard& phone) {
            auto [pointsToWin, timeouts] = phone.gameValues.value_or(std::pair(0, 0));
            // Points that were named with another limit of timeouts are replaced by 0, so they
            // don't fit a match that needs at least one point. A phone that has named nothing gets
            // 0 too.
            return isIt(phone.battle, timeouts == game->maxServeTimeouts ? pointsToWin : 0);
        };
        // If both or neither have asked for the right match, no one can be singled out, and the
        // report stays empty.
        if (hasAskedForIt(p1Heard_) == hasAskedForIt(p2Heard_)) return {};
        return {.winner = hasAskedForIt(p1Heard_) ? p1User : p2User, .winnerPoints = 1};
    }
    // Without a result, and with both phones here or both gone, there is no winner to name.
    if (!firstHasWon_ && p1Disconnect == p2Disconnect)
        return {.isUndecided = true, .isPlayed = !p1Disconnect && game->PlayersResponsive()};
    // Without a result exactly one phone has left by now, and the one that stayed wins: if player
    // 2 is gone, that is player 1.
    bool first = firstHasWon_.value_or(p2Disconnect);
    // The winner must come out ahead even if he was behind when the other left. At 2 to 5 the one
    // who stays is reported with max(2, 5 + 1) = 6 against 5. In a battle the loser gets 0 and the
    // winner at least 1.
    int lost = game->BattleMatch ? 0 : game->Side(!first).points();
    return {.isUndecided = !firstHasWon_,
            .winner = first ? p1User : p2User,
            .winnerPoints = std::max(game->Side(first).points(), lost + 1),
            .loserPoints = lost,
            .isPlayedOut = isPlayedOut_};
}

void NetworkManager::CleanUp(bool matchMakingFailed) {
    if (gameOver) return;
    // Set before DestroyInstance starts, which takes its waiting time from it, and it makes a
    // second CleanUp do nothing.
    gameOver = true;
    Log(IsDedicated() ? "Server" : "GamePlay", "Cleanup called.");
    if (IsDedicated()) {
        StartRoutine(DestroyInstance());
        return;
    }
    GameReady = false;
    StartRoutine(StopNetworking(matchMakingFailed));
}

Routine NetworkManager::StopNetworking(bool matchMakingFailed) {
    if (matchMakingFailed)
        co_await EndOfFrame();
    else
        co_await Seconds(1);
    Log("GamePlay", !OwnsNetwork()       ? "The network has stopped already"
                    : Network().IsHost() ? " [PellmarGame] StopHost"
                                         : "***** [PellmarGame] StopClient");
    // Asked after the wait, since the network may have stopped or begun another run in the
    // meantime.
    if (OwnsNetwork()) Network().Stop();
    Destroy(Ref(&Owner()), matchMakingFailed ? 0.5 : 1);
}

Routine NetworkManager::DestroyInstance() {
    LogWarning("Server", "DESTROYING INSTANCE! p1? {0} : p2? {1} : GameReady? {2}", p1Disconnect, p2Disconnect,
               GameReady);
    // A finished match stays for 60 seconds, one that both phones left before the end for 30. The
    // length is fixed when the wait begins.
    co_await Seconds(gameOver ? 60 : 30); // the back end may still ask how it has ended
    GameReady = false;
    Destroy(Ref(&Owner()));
}

// Ends the session at once and without CleanUp, so gameOver stays as it was and no routine waits.
void NetworkManager::ClientDisconnect() {
    Log("GamePlay",
        Network().IsHost() ? " [PellmarGame] StopHost - client quit" : "***** [PellmarGame] StopClient - client quit");
    Network().Stop();
    Destroy(Ref(&Owner()));
}

/// The logger is destroyed with the session and gets no further frame to write in.
void NetworkManager::EndLog() {
    logger_->GameLog(IsDedicated() ? "Server" : "GamePlay",
                     Fill("The session ends. server = {0}, host = {1}, client = {2}", Server::IsServer(),
                          OwnsNetwork() && Network().IsHost(), Server::IsClient()));
    logger_->OnFrame();
    // The member is emptied first, so the log is ended once even if this runs again.
    if (auto log = std::exchange(serverLogging_, nullptr)) log->EndLogging();
}

void NetworkManager::OnDestroyed() {
    // Must come before the network stops, as the last line still asks whether this was a host.
    EndLog();
    if (OwnsNetwork()) Network().Stop();
    // The game is shared and may outlive this object, so its routines have to be stopped here.
    if (game) game->StopAllRoutines();
    // A newer session may have taken the place already, and then it keeps it.
    if (*Instance == this) Instance = nullptr;
    Server::PendingRoomDestroyed(*this);
}

}
