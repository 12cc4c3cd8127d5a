/*
 * Builds a signed-in app with the game-play panel loaded, and gives tests the means to open a
 * match, push server messages and read what was sent back. Open makes a new session, handler and
 * view model for each match, while the event, the game data and the flow live as long as the
 * fixture, so changes to them carry over. Begin goes on from there to the first moment of play.
 */
#include "tests/game/battle/gameplay/RunningMatch.h"

#include "engine/crypto/Aes.h"
#include "engine/device/Device.h"
#include "game/authentication/UserEncryptedKey.h"
#include "game/battle/gameplay/bridge/EmbeddedGameHandler.h"
#include "game/battle/gameplay/screen/GamePlayPanel.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/messaging/LSMessageService.h"
#include "game/ui/SharedViews.h"
#include "game/ui/panel/PanelManager.h"
#include "tests/support/ApiTest.h"

namespace battle {

using messaging::LSMessageService;

namespace {

// Sixteen bytes, as AES-128 needs. The constructor hands it to the app and Messages decrypts with
// it, so both must use the same one.
constexpr const char* Key = "0123456789abcdef";
constexpr const char* Server = "https://realtime.test/";

authentication::LeanUser Player(const std::string& id) {
    authentication::LeanUser player;
    player.UserId = id;
    // The tag and the length are there to test how the screen treats names.
    player.UserName = "<b>" + id + " the Unbeatable Champion of Courts";
    player.GameLevel = id.starts_with("bot") ? 1'001'000 : 0;
    return player;
}

}

void RunningMatch::Flow::Leave(std::string exit) {
    exits.push_back(std::move(exit));
    // Hiding the panel makes it let go of the view model, which is why `model` is empty after an
    // exit.
    PanelManager::HidePanel(PanelType::GamePlayPanel, true);
}

RunningMatch::RunningMatch() {
    StartServices();
    SignIn();
    app.web.On("GET", "*/userPlayEventCountDetail*", {.status = 200, .body = "[]"});
    SceneObject::Make()->Add<DeviceBackManager>();
    SceneObject::Make()->Add<PanelManager>();
    MakeSharedViews();
    GamePlayPanel::Register();
    authentication::UserEncryptedKey::CreateBase64Key(Key);
    LSMessageService::Instance()->Initialize("42", Server, false);
    event->id = 12;
    PanelManager::LoadPanels(nullptr, nullptr, {PanelType::GamePlayPanel});
    app.Run(0.2);
}

void RunningMatch::Open(const std::vector<std::string>& opponents) {
    session = std::make_shared<BattleSession>(event, data, nullptr);
    MatchFoundResponse found{.players = {Player("42")},
                             .tgtServerAddress = Server,
                             .gameSessionId = "s1",
                             .gameServerAddress = "match.test"};
    for (const std::string& id : opponents) found.players.push_back(Player(id));
    session->UpdateMatchResponse({MMCommandType::MATCH_FOUND, found});
    // The match response brings the long name for player 42 as well. It is replaced afterwards, in
    // both places where the session keeps it.
    session->selfLeanModel->UserName = session->matchPlayers[0].UserName = "Me";
    handler = std::make_shared<EmbeddedGameHandler>(data, nullptr);
    auto made = std::make_shared<GamePlayViewModel>(data, session, LSMessageService::Instance(), flow, handler);
    // `model` does not own the object. The local pointer keeps it alive until the panel has taken
    // it over.
    model = made;
    PanelManager::GetRegisteredPanel<GamePlayPanel>(PanelType::GamePlayPanel)->SetViewModel(made);
    PanelManager::ShowPanel(PanelType::GamePlayPanel);
    app.Run(0.1);
}

void RunningMatch::Begin(const std::vector<std::string>& opponents) {
    Open(opponents);
    Push("GAME_START");
    // Throws away GAME_READY, and costs a second of play that tests with a clock must count in.
    Messages();
    game->commands.clear();
}

void RunningMatch::Push(const std::string& command, const std::string& payload) {
    // The payload goes in as it is, so it has to be JSON text itself.
    stream->Push(Item, R"({"command": ")" + command + R"(", "data": )" + payload + "}");
    app.Run(0.1);
}

std::vector<Json> RunningMatch::Messages() {
    app.Run(1);
    std::vector<Json> opened;
    // Takes the queue and leaves an empty one, so no message is returned twice.
    for (const StreamMessage& message : std::exchange(stream->messages, {})) {
        Json envelope = Json::Parse(message.text);
        Bytes plain = AesCbcDecrypt(Base64Decode(envelope["msg"].AsText()), Key, Base64Decode(envelope["iv"].AsText()));
        opened.push_back(Json::Parse(AsText(plain)));
    }
    return opened;
}

std::vector<std::string> RunningMatch::Sent() {
    std::vector<std::string> lines;
    for (const Json& message : Messages()) {
        std::string line = message["command"].AsText() + " " + message["userId"].AsText();
        // Pings go out by themselves, inside game events, and would upset the exact lists that
        // tests compare.
        if (Contains(message["gamePlayEventData"].AsText(), "PING_UPDATE")) continue;
        // A score that is 0 or absent adds no number, as in "GAME_END bot".
        lines.push_back(message["score"].AsInt() ? line + " " + message["score"].ToString() : line);
    }
    return lines;
}

void RunningMatch::SetOnline(bool online) {
    Device::Current->reachability = online ? Reachability::LocalNetwork : Reachability::NotReachable;
}

gameContent::OverridablePlatformGameModeData& RunningMatch::Mode() {
    return *data->selectedGameModeData->overridablePlatformGameModeData;
}

}
