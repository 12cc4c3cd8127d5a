/*
 * Passes the calls of a match on to both sides' health displays, the point screen and the round
 * screen, and skips those that are not set. It also keeps the damage that each side's display last
 * answered. The results on the point screen read that number from here when a score is shown, so
 * UpdateDamage has to run before ShowScore for it to be current.
 */
#include "game/match/hud/BattleMode.h"

#include "game/match/scene/GameManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace match {

void BattleMode::OnStart() {
    if (auto scene = *GameManager::Instance) scene->OnStartMatch.Add(this, &BattleMode::CloseScreen);
}

void BattleMode::CloseScreen() { SetVisible(PointScreen, false); }

void BattleMode::Initialize(const gameContent::BattleMatch&, const Side& player, const Side& opponent) {
    // A score that is shown before any hit thus reports no damage from the last match.
    PlayerDamage = OpponentDamage = 0;
    if (PointScreen) PointScreen->Initialize(player.pictureUrl, opponent.pictureUrl);
    if (PlayerHud) PlayerHud->Initialize(player.name, player.pictureUrl, true);
    if (OpponentHud) OpponentHud->Initialize(opponent.name, opponent.pictureUrl, true);
}

void BattleMode::SetRoundData(int round, int damage) {
    if (RoundScreen) RoundScreen->SetRoundData(round, damage);
    if (PlayerHud) PlayerHud->RoundReset();
    if (OpponentHud) OpponentHud->RoundReset();
}

/// Who hit the ball last threatens the other side.
void BattleMode::UpdateDamage(bool forcePlayerUpdate, bool forceOpponentUpdate) {
    auto scene = *GameManager::Instance;
    if (!scene || !scene->InBattle()) return;
    const GameInstance& match = *scene->game();
    match.Side(match.ball->playerHit).ShowDamage = true;
    // After the player's hit the opponent's health is at stake, so only the opponent's display and
    // its force flag count.
    if (match.ball->playerHit) {
        if (OpponentHud) OpponentDamage = OpponentHud->UpdateDamage(forceOpponentUpdate);
    } else if (PlayerHud) {
        PlayerDamage = PlayerHud->UpdateDamage(forcePlayerUpdate);
    }
}

void BattleMode::HideDamage() {
    if (PlayerHud) PlayerHud->HideDamage();
    if (OpponentHud) OpponentHud->HideDamage();
}

void BattleMode::ShowScore(bool finalScore, const Done& onComplete) {
    // Without a point screen the callback runs at once, so the caller is not left waiting.
    if (PointScreen)
        PointScreen->ShowScore(finalScore, onComplete);
    else
        onComplete();
}

void BattleMode::SyncData() {
    if (PointScreen) PointScreen->SyncData();
}

}
