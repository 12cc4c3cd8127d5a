/*
 * Plays the host app's part for the harness: it registers as the message listener, fills in two
 * players and a room, and turns the end of a match into the result screen.
 */
#include "game/match/devtools/menu/HarnessHost.h"

#include "game/common/gameInteraction/PellmarGame.h"
#include "game/match/devtools/menu/GameOverScreen.h"
#include "game/match/devtools/prototype/RalvantoMatchInfo.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

using gameInteraction::PellmarGame;

/// All harnesses meet in one room.
void HarnessHost::OnCreated() {
    PellmarGame::MessageHandler = Ref<gameInteraction::IPellmarGameMessageListener>(this);
    gameInteraction::MatchInfo match;
    match.myInfo = gameInteraction::UserInfo{.userId = "player", .userName = "Player"};
    match.opponentArray = {{.userId = "opponent", .userName = "Opponent", .position = 1}};
    match.roomName = "harness";
    PellmarGame::pellmarGameInfo = NetworkManager::ConnectionToken = match;
}

// The score passed in is ignored: both sides' scores are read from the current match, and without
// one no result appears.
void HarnessHost::OnGamePlayEnded(int) {
    Ref<GameInstance> match = GameManager::CurrentGame();
    if (!match) return;
    int own = match->clientScore(), other = match->opponentScore();
    bool won = own >= other; // a draw is one that a developer has ended as won
    gameOver->Show(won, own, other);
    // Has to follow `Show`, which writes the text of `scoreField` that is passed on here.
    RalvantoMatchInfo::Leave(won, gameOver->scoreField->text);
}

}
