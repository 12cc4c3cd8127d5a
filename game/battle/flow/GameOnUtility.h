#pragma once

#include <memory>
#include <string>

#include "engine/render/Sprite.h"
#include "game/Namespaces.h"

namespace gameContent {
struct GameData;
}

namespace battle {

/// What is still to be done before a game's first matches: its download and its tutorial.
class GameOnUtility {
public:
    using GameData = gameContent::GameData;

    static bool IsAssetDownloadPendingForGame(const GameData& gameData);
    /// The game's own, else the usual one.
    static std::shared_ptr<Sprite> GetBackgroundImageForGame(const GameData& gameData);

    static std::string GetTutViewCountKey(const std::string& gameId);
    static std::string GetTutCompleteStatusKey(const std::string& gameId);
    static int32_t GetViewCountForGame(const std::string& gameId);
    static void SetViewCountForGame(const std::string& gameId, int32_t viewCount);
    static bool HasSeenTutorialForGame(const std::string& gameId);
    static void UpdateTutorialSeenStatus(const std::string& gameId);

    /// For a beginner, until he has finished or skipped it, or has opened it three times.
    static bool ShouldShowTutorialsForGame(const GameData& gameData);
    static bool CanShowTutorialAfterOnboarding(const GameData& gameData);
};

}
