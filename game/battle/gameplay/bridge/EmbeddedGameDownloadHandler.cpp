/*
 * Registers with GameMessageHandler for news of a download and passes on to the listener what
 * concerns its own game. There is one place for such a handler, so a later start takes it over
 * from an earlier one.
 */
#include "game/battle/gameplay/bridge/EmbeddedGameDownloadHandler.h"

#include "game/battle/gameplay/bridge/GameMessageHandler.h"
#include "game/gameContent/data/GameData.h"

namespace battle {

using gameInteraction::GameMessageHandler;
using Listener = IEmbeddedGameDownloadStatusListener;

void EmbeddedGameDownloadHandler::StartDownload() {
    if (gameData->engineData.engineType != gameContent::EngineType::ENGINE) return;
    const gameContent::PlatformAssetData* asset = gameData->engineData.AssetData();
    // Nothing to download: a registration from an earlier start is withdrawn.
    if (!asset) return RemoveListeners();
    // Registered before the request, so that news arriving during the call finds its handler.
    GameMessageHandler::Instance()->gameDownloadHandler = this;
    GameMessageHandler::Instance()->DownloadGame(*asset);
}

void EmbeddedGameDownloadHandler::RemoveListeners() {
    auto& registered = GameMessageHandler::Instance()->gameDownloadHandler;
    // Clears the place only while it is this handler's own; one that started later stays
    // registered.
    if (registered == this) registered = nullptr;
}

void EmbeddedGameDownloadHandler::OnDownloadProgress(const State& state) {
    if (GameMessageHandler::IsSameScene(state, *gameData)) Tell(&Listener::OnDownloadProgress, state);
}

void EmbeddedGameDownloadHandler::OnDownloadComplete(const State& state) {
    if (!GameMessageHandler::IsSameScene(state, *gameData)) return;
    // Done before the listener hears, so that a StartDownload on this handler from within the call
    // stays registered.
    RemoveListeners();
    Tell(&Listener::OnDownloadComplete, state);
}

void EmbeddedGameDownloadHandler::OnDownloadFail(const State& state) {
    if (!GameMessageHandler::IsSameScene(state, *gameData)) return;
    Tell(&Listener::OnDownloadFail, state);
    RemoveListeners();
}

void EmbeddedGameDownloadHandler::Tell(void (Listener::*news)(const State&), const State& state) {
    if (downloadStatusListener) WhileAlive(downloadStatusListener, news)(state);
}

}
