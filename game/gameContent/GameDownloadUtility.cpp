/*
 * Remembers finished downloads as flags on the device, stored under the name of the game's
 * catalogue. Writing and reading share GetUserPrefKey, so a change to how it forms the key makes
 * the app forget earlier downloads.
 */
#include "game/gameContent/GameDownloadUtility.h"

#include "game/common/gameInteraction/GameLoader.h"
#include "game/core/content/DynamicContent.h"
#include "game/core/storage/ReaderWriter.h"

namespace gameContent {

// The pointer is taken by value, which keeps the game's data alive across the co_await.
Task<bool> GameDownloadUtility::ShouldDownloadGame(std::shared_ptr<const GameData> gameData) {
    bool isLocal = co_await gameInteraction::GameLoader::Instance()->IsALocalCatalog(gameData->AssetDownloadLink());
    if (!isLocal && !IsGameDownloaded(*gameData)) co_return true;
    CustomLogger::Log("GameDownloadUtility", "ShouldDownloadGame:: Game is already downloaded");
    co_return false;
}

bool GameDownloadUtility::IsGameDownloaded(const GameData& gameData) {
    return ReaderWriter::GetBool(GetUserPrefKey(gameData));
}

void GameDownloadUtility::SetGameDownloaded(const GameData& gameData) {
    ReaderWriter::SetBool(GetUserPrefKey(gameData), true);
}

bool GameDownloadUtility::IsEngineAssetDownloadPendingForGame(const GameData& gameData) {
    return gameData.engineData.engineType == EngineType::ENGINE && !IsGameDownloaded(gameData);
}

std::string GameDownloadUtility::GetUserPrefKey(const GameData& gameData) {
    // A remote catalogue set here goes before the game's own link, so all games then share one
    // flag.
    if (!DynamicContent::ContentRemoteCatalog->empty()) return *DynamicContent::ContentRemoteCatalog;
    std::string link = gameData.AssetDownloadLink();
    if (link.empty()) return link;
    // "a/b/cat_7.json" gives "cat_7.json". Without a slash, npos + 1 wraps to 0 and the whole link
    // is the key.
    std::string catalogue = link.substr(link.rfind('/') + 1);
    CustomLogger::Log("Game Interaction", "GetUserPrefKey:: " + catalogue);
    return catalogue;
}

}
