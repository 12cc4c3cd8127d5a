#pragma once

#include <memory>
#include <string>

#include "engine/routine/Routine.h"
#include "game/gameContent/data/GameData.h"

namespace gameContent {

/// Decides whether a game's content has to be downloaded, and remembers that it was.
class GameDownloadUtility {
public:
    /// Not when its catalogue ships with the app.
    static Task<bool> ShouldDownloadGame(std::shared_ptr<const GameData> gameData);
    static bool IsGameDownloaded(const GameData& gameData);
    static void SetGameDownloaded(const GameData& gameData);
    static bool IsEngineAssetDownloadPendingForGame(const GameData& gameData);
    /// The catalogue's file name: new content comes with a new one.
    static std::string GetUserPrefKey(const GameData& gameData);
};

}
