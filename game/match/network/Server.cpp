/*
 * Pairs connecting clients into rooms and answers the back end's questions through the same
 * approval step. ApprovalCheck files a client under its room's session and in ConnectionRoom_,
 * from where OnClientConnected shows it that session and forgets the entry. A host gets its
 * session from OnHostStarted instead, with an empty room name and no entry in Rooms_. StartUp has
 * to finish before ServerPing sends its first request.
 */
#include "game/match/network/Server.h"

#include "engine/app/Random.h"
#include "engine/device/Device.h"
#include "engine/scene/Templates.h"
#include "engine/web/WebClient.h"
#include "game/character/CharacterDataHandler.h"
#include "game/core/device/UserLocation.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/network/RoomReport.h"
#include "game/match/simulation/CourtCharacteristics.h"
#include "game/match/simulation/CourtOption.h"

namespace match {

namespace {

Global<std::vector<CourtOption>> courts;
constexpr size_t defaultCourt = 5;

using character::CharacterDataHandler;

// A country that could not be read stays empty and so counts as elsewhere.
bool IsInIndia() {
    std::string country;
    Guarded("location",
            [&] { country = ReaderWriter::GetData<UserLocation>(UserLocation::LastFetched).userCountry.Str(); });
    return country == "IN" || country == "IND";
}

/// The back end names a room by a GUID, for one match. A third phone there comes from one of the two players: it could
/// play a match of its own, to be taken for theirs.
bool IsForOneMatch(const std::string& room) { return room.size() >= 36; }

/// More than any user's id has. One answer to the back end names the winners of many rooms.
constexpr size_t LongestUser = 100;

// An unset variable gives null, from which no string may be built, so it becomes an empty text.
std::string Setting(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

}

const CourtOption* Server::Court(int index) {
    if (courts->empty()) courts = CourtCharacteristics::Load();
    auto wanted = static_cast<size_t>(index);
    // With 8 courts, -1 and 8 both become 5, while 7 stays. With 4 courts, 9 also becomes 5, which
    // is still outside, and the caller gets null.
    if (index < 0 || wanted >= courts->size()) wanted = defaultCourt;
    return wanted < courts->size() ? &(*courts)[wanted] : nullptr;
}

void Server::OnCreated() {
    Network().OnApproval.Add(this, &Server::ApprovalCheck);
    Network().OnClientConnected.Add(this, &Server::OnClientConnected);
    Network().OnServerStarted.Add(this, &Server::OnHostStarted);
    instance_ = this;
}

void Server::OnStart() { StartRoutine(StartUp()); }

Routine Server::StartUp() {
    if (version) {
        co_await version.Load();
        if (const std::string* text = version.Asset()) Version = Trim(*text);
    }
    if (!*CharacterDataHandler::CharactersInfo)
        co_await Until([] { return static_cast<bool>(*CharacterDataHandler::CharactersInfo); });
    initialized_ = true;
}

// The player and the room's name are set inside the callback, so that both are there when Spawn
// runs.
Ref<NetworkManager> Server::MakeSession(PeerId player1, const std::string& room) {
    Ref<NetworkManager> session;
    Instantiate(NetworkManager::templateAddress, {}, [&](SceneObject& object) {
        session = object.Get<NetworkManager>();
        session->Player1 = player1;
        session->roomName = room;
    });
    session->Spawn(NetworkManager::templateAddress);
    return session;
}

void Server::OnHostStarted() {
    if (Network().IsHost()) MakeSession(Network().LocalId(), "");
}

Approval Server::ApprovalCheck(PeerId client, const Bytes& connectionData) {
    std::string room, user;
    try {
        std::string text = AsText(connectionData);
        auto info = gameInteraction::MatchInfo::InitWithJson(text);
        // A request without a room name is a question: the refusal's text carries the reports, and
        // no session is made.
        if (info.roomName.IsEmpty()) return Approval::No(ReportsOf(Json::Parse(text)["reportsOf"]));
        room = info.roomName.Str();
        if (info.myInfo) user = info.myInfo->userId.substr(0, LongestUser);
    } catch (const std::exception&) {
        return Approval::No("no match");
    }
    Ref<NetworkManager>& session = Rooms_[room];
    // ServerPeer as Player2 marks a free second place. The first phone that names a room makes its
    // session, the second takes this place. A third is refused if the name has 36 characters or
    // more; with a shorter name it opens a new session, which replaces the full one in the table.
    if (session && session->Player2 == ServerPeer) {
        session->Player2 = client;
        session->p2User = user;
    } else if (session && IsForOneMatch(room)) {
        return Approval::No("the room is full");
    } else {
        session = MakeSession(client, room);
        session->p1User = user;
    }
    ConnectionRoom_[client] = session;
    return Approval::Yes();
}

std::string Server::ReportsOf(const Json& rooms) const {
    RoomReports reports;
    // Rooms without a live session are left out of the answer, not reported as undecided.
    for (const auto& [room, match] : rooms.Members())
        if (auto found = Rooms_.find(room); found != Rooms_.end() && found->second)
            reports[room] = found->second->Report(match);
    return WriteJson(reports);
}

void Server::OnClientConnected(PeerId client) {
    auto found = ConnectionRoom_.find(client);
    if (found == ConnectionRoom_.end()) return;
    // The session may have gone between approval and connection.
    if (found->second) found->second->ShowTo(client);
    ConnectionRoom_.erase(found);
}

void Server::PendingRoomDestroyed(const NetworkManager& session) {
    if (!*instance_) return;
    auto& rooms = (*instance_)->Rooms_;
    auto found = rooms.find(session.roomName);
    if (found == rooms.end()) return;
    // A session still waiting for its second player frees the name. One with both players keeps
    // its entry while the reference holds, and a newer session under the same name is left alone.
    bool isPending = session.Player2 == ServerPeer && found->second == &session;
    if (isPending || !found->second) rooms.erase(found);
}

void Server::ConnectToPvPServer(const std::string& gameServerAddress) {
    Ref<Server> server = *instance_;
    if (server && (!server->serverFound || IsInIndia())) server->GetServerIP(gameServerAddress);
    NetworkManager::StartClient();
}

void Server::GetServerIP(const std::string& gameServerAddress) {
    Network().address = gameServerAddress;
    serverFound = true;
    CustomLogger::Log(Fill("*** MatchServerIP :: {0}:{1}", Network().address, Network().port));
}

Routine Server::ServerPing(std::string registry) {
    if (!initialized_) co_await Until([this] { return initialized_; });
    const WebRequest request{
        .method = "POST",
        .url = registry + Fill("server/Quorvex-AcquireServerIP?Game={0}&Version={1}&Region={2}&IPAddress={3}", GameID,
                               *Version, Setting("Region"), Setting("IP")),
        .headers = {{"x-api-key", Setting("APIKEY")}},
        .timeout = 30,
    };
    SeededRandom pause(std::random_device{}()); // not the matches' chance
    while (true) {
        auto call = Web().Send(request);
        co_await Until([call] { return call->IsDone(); });
        // Counted from the end of the last request, whatever its outcome. The random part keeps
        // servers that started together from calling in step.
        co_await RealSeconds(45 + pause.Range(0, 30));
    }
}

}
