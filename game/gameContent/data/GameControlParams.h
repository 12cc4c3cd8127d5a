/*
 * Holds the per-game settings for tutorials, scoring, results and interruptions as plain data with
 * defaults. GameData owns one GameControlParams and answers from it on session type, scoring,
 * pauses and tutorials. RECORD lists the fields that belong to the stored form, so a new setting
 * must be added there as well as to the struct.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/gameContent/data/GameModeData.h"

namespace gameContent {

ENUM(TutorialType, None, Slide, InGame)
ENUM(ScoringType, SCORE, TIMER)
ENUM(GameSessionType, InHouse, Remote)

struct TutorialData {
    TutorialType tutorialType = TutorialType::None;
    // Needed for the Slide type: GameData::IsEligibleForTutorials refuses such a tutorial when
    // this is empty. InGame doesn't need it.
    std::vector<std::string> slideUrls;
};
RECORD(TutorialData, tutorialType, slideUrls)

/// The switches and times that the screens around a match honour.
struct GameControlParams {
    TutorialData tutorialData;
    int32_t maxRankForWinner = 0;
    bool isNonScoreGame = false;
    bool showScoreInResult = false;
    bool canWinAfterAbandon = false;
    int32_t startingScore = 0;
    bool hideFromPgLeaderboard = false;
    bool showResultForAbandoned = false;
    bool showEqualAlignmentOnResultScreen = false;
    bool showWinLooseStatusOnResultScreen = false;
    bool canAbandonPlayerContinuePlaying = false;
    // TIMER makes GameData::IsScoringTimeBased true.
    ScoringType scoringType = ScoringType::SCORE;
    bool isMultiPlayerGame = false;
    bool autoStartGamePlay = false;
    bool enableInGameResultPopup = false;
    bool updateScoreOnCallback = false;
    bool resetAtStart = false;
    int32_t scoreToCompleteFue = 0;
    bool shouldHideMuteButton = false;
    bool shouldHidePlayerInfoInNativeCode = false;
    // The default makes GameData::IsInHouseGameSession true.
    GameSessionType gameSessionType = GameSessionType::InHouse;
    /// Seconds; below 1 a pause ends the match at once.
    int32_t acceptablePauseTime = 0;
    /// Seconds of grace after a lost connection.
    int32_t disconnectionBufferTime = 0;
    // Separate from the selected mode's list, which is the one that GameData::BannerImage
    // searches.
    std::vector<ImageData> imageDataList;
};
RECORD(GameControlParams, tutorialData, maxRankForWinner, isNonScoreGame, showScoreInResult, canWinAfterAbandon,
       startingScore, hideFromPgLeaderboard, showResultForAbandoned, showEqualAlignmentOnResultScreen,
       showWinLooseStatusOnResultScreen, canAbandonPlayerContinuePlaying, scoringType, isMultiPlayerGame,
       autoStartGamePlay, enableInGameResultPopup, updateScoreOnCallback, resetAtStart, scoreToCompleteFue,
       shouldHideMuteButton, shouldHidePlayerInfoInNativeCode, gameSessionType, acceptablePauseTime,
       disconnectionBufferTime, imageDataList)

}
