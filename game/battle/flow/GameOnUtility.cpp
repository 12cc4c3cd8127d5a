/*
 * Decides whether a game's tutorial should be shown and keeps the record of it in local storage,
 * next to small helpers for a game's background and pending downloads. Each game has its own view
 * count and its own completion flag, and ShouldShowTutorialsForGame combines both with the game's
 * eligibility and the player's level.
 */
#include "game/battle/flow/GameOnUtility.h"

#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConstants.h"
#include "game/core/content/BuiltIn.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/GameDownloadUtility.h"
#include "game/wallet_and_xp/XP.h"

namespace battle {

namespace {

constexpr const char* Tag = "GameOnUtility";
// Counts of 0, 1 and 2 still allow the tutorial; 3 ends it.
constexpr int32_t MostViews = 3;

}

bool GameOnUtility::IsAssetDownloadPendingForGame(const GameData& gameData) {
    return gameContent::GameDownloadUtility::IsEngineAssetDownloadPendingForGame(gameData);
}

std::shared_ptr<Sprite> GameOnUtility::GetBackgroundImageForGame(const GameData& gameData) {
    // For the game "darize" this looks for "Art/Textures/darize_bg", and the default stands in
    // when there is no such picture.
    auto own = BuiltIn::Picture("Art/Textures/" + gameData.gameID + "_bg");
    return own ? own : BuiltIn::Picture("Art/Textures/default_bg");
}

std::string GameOnUtility::GetTutViewCountKey(const std::string& gameId) {
    return GameConstants::TUT_VIEW_COUNT_KEY + gameId;
}

std::string GameOnUtility::GetTutCompleteStatusKey(const std::string& gameId) {
    return GameConstants::TUT_COMPLETE_KEY + gameId;
}

int32_t GameOnUtility::GetViewCountForGame(const std::string& gameId) {
    return ReaderWriter::GetInt(GetTutViewCountKey(gameId));
}

// Stores the number as given and adds nothing, so the caller has to count up.
void GameOnUtility::SetViewCountForGame(const std::string& gameId, int32_t viewCount) {
    ReaderWriter::SetInt(GetTutViewCountKey(gameId), viewCount);
}

bool GameOnUtility::HasSeenTutorialForGame(const std::string& gameId) {
    return ReaderWriter::GetBool(GetTutCompleteStatusKey(gameId));
}

void GameOnUtility::UpdateTutorialSeenStatus(const std::string& gameId) {
    ReaderWriter::SetBool(GetTutCompleteStatusKey(gameId), true);
}

bool GameOnUtility::ShouldShowTutorialsForGame(const GameData& gameData) {
    const std::string& gameId = gameData.gameID;
    if (!gameData.IsEligibleForTutorials()) {
        CustomLogger::Log(Tag, "ShouldShowTutorialsForGame: " + gameId + " false");
        return false;
    }
    // From level 2 on the tutorial is skipped, whatever has been stored for this game.
    if (wallet_and_xp::XP::Level() > 1) return false;
    int32_t viewCount = GetViewCountForGame(gameId);
    bool hasSeen = HasSeenTutorialForGame(gameId);
    CustomLogger::Log(
        Tag, Fill("ShouldShowTutorialsForGame: {0} viewCount: {1} hasSeenTutorial: {2}", gameId, viewCount, hasSeen));
    // Completing the tutorial once ends it, even if views are left.
    return viewCount < MostViews && !hasSeen;
}

bool GameOnUtility::CanShowTutorialAfterOnboarding(const GameData& gameData) {
    // With the remote flag off, the game's own conditions aren't looked at.
    return GameServices::RemoteConfig().GetBool(RemoteConfig::FUE_ENABLED) && ShouldShowTutorialsForGame(gameData);
}

}
