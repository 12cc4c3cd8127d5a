/*
 * Fills a screen with both names and with the score before and after a point, then starts its
 * animation. Show remembers who won the point, and the animation later calls IncreaseScore, which
 * plays "Add" on that side's number.
 */
#include "game/match/hud/PointScreen.h"

#include "game/match/hud/ProfilePicture.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace match {

void PointScreen::Initialize(const std::string& playerProfileUrl, const std::string& opponentProfileUrl) {
    ProfilePicture::Load(playerProfile, playerProfileUrl);
    ProfilePicture::Load(opponentProfile, opponentProfileUrl);
}

void PointScreen::ShowNames() {
    auto session = *NetworkManager::Instance;
    SetText(playerName, session ? session->GetName() : "");
    SetText(opponentName, session ? session->GetOpponentName() : "");
}

void PointScreen::Show(bool wonPoint) {
    Ref<GameInstance> match = GameManager::CurrentGame();
    // Leaving here keeps the earlier winner and starts no animation.
    if (!match || !match->player || !match->opponent) return;
    playerWonPoint_ = wonPoint;
    ShowNames();
    if (match->gameMode != GameMode::Battle) {
        int mine = match->player->points(), theirs = match->opponent->points();
        SetText(playerPointsNew, ToText(mine));
        SetText(opponentPointsNew, ToText(theirs));
        // The match must have counted the point already, as the old score is worked back from the
        // new one. A won point at 3 to 2 shows 2 to 2 before it.
        SetText(playerPointsOld, ToText(wonPoint ? mine - 1 : mine));
        SetText(opponentPointsOld, ToText(wonPoint ? theirs : theirs - 1));
    }
    Trigger(anim, "Show");
}

void PointScreen::IncreaseScore() { Trigger(playerWonPoint_ ? playerScoreAnim : opponentScoreAnim, "Add"); }

}
