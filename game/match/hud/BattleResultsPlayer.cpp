/*
 * Compares a side's health before and after a point and plays the difference. SetData takes the
 * numbers and fixes whether health was lost and the match won; the animation's events later draw
 * from these fields. CleanUp then makes the new health the starting value for the next point, so
 * SetData must come before PlayAnimation and AnnounceWinnerAnim.
 */
#include "game/match/hud/BattleResultsPlayer.h"

#include "engine/tween/Tween.h"
#include "game/match/hud/BattleMode.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace match {

const DarizePlayer* BattleResultsPlayer::Side() const {
    Ref<GameInstance> match = battlePointScreen_ ? GameManager::CurrentGame() : nullptr;
    return match ? (player1 ? match->player : match->opponent).get() : nullptr;
}

void BattleResultsPlayer::Initialize(Ref<BattlePointScreen> battlePointScreen) {
    battlePointScreen_ = battlePointScreen;
    startingHealth_ = -1;
    for (const auto& sign : {winner, winningConfetti, winningStateIcon, losingStateIcon}) SetVisible(sign, false);
    if (const DarizePlayer* side = Side(); side && staminaBar) staminaBar->Initialize(*side);
    // Later it may stand where the last match has left it.
    if (scoreHolder && !startingScoreHolderLocation_)
        startingScoreHolderLocation_ = scoreHolder->Place().LocalPosition();
}

bool BattleResultsPlayer::SetData(bool announceWinner) {
    const DarizePlayer* side = Side();
    if (!side) {
        CustomLogger::LogError("Battle results player not found, was it initialized?");
        return false;
    }
    // FlyDamage has moved the holder onto the health in an earlier point.
    if (scoreHolder) scoreHolder->Place().SetLocalPosition(*startingScoreHolderLocation_);
    finalHealth_ = side->points();
    // Before the first point there is no earlier health, so the count starts from the full hit
    // points.
    if (startingHealth_ == -1) startingHealth_ = side->BaseHitPoints();
    auto battleMode = Owner().GetInParents<BattleMode>();
    int shownDamage = !battleMode ? 0 : player1 ? battleMode->PlayerDamage : battleMode->OpponentDamage;
    // The damage is capped by the health it was taken from: 15 damage against 12 health shows 12.
    roundDamageVal_ = std::min(shownDamage, startingHealth_);
    SetColor(roundDamage, losePointDmgColor);
    SetText(roundDamage, ToText(roundDamageVal_));
    SetText(playerHealth, ToText(startingHealth_));
    losingPoints_ = finalHealth_ < startingHealth_;
    // False for every round's score, since only a final score announces a winner.
    wonMatch_ = finalHealth_ > 0 && announceWinner;

    if (staminaBar) staminaBar->UpdateBarData(startingHealth_, losingPoints_ ? side->PointDamage() : 0, false);
    SetVisible(damageContainer, losingPoints_);
    SetPartEnabled(animator, losingPoints_);
    // The side without a loss may not be animated at all, so its health is taken over here and
    // does not wait for the end of a count.
    if (!losingPoints_) CleanUp();
    return losingPoints_;
}

void BattleResultsPlayer::SyncData() {
    // The next SetData then compares with the health of this moment, and earlier changes no longer
    // count as a loss.
    if (const DarizePlayer* side = Side()) startingHealth_ = side->points();
}

void BattleResultsPlayer::PlayAnimation() {
    // SetData switches the animator off for a side that lost nothing, and that side may be the one
    // to play.
    SetPartEnabled(animator, true);
    Trigger(animator, losingPoints_ ? "AnimateDamage" : "NoPointsLost");
    SetVisible(damageContainer, losingPoints_);
}

void BattleResultsPlayer::DamageProcessStarted() {
    SetColor(roundDamage, losingPoints_ ? losePointDmgColor : noLosePointDmgColor);
    // The next point's starting value changes only when the count has ended.
    Tween::Count(playerHealth, std::max(0, startingHealth_), finalHealth_, 0.5)
        .OnComplete(WhileAlive(this, &BattleResultsPlayer::CleanUp));
    if (const DarizePlayer* side = Side(); side && staminaBar) staminaBar->UpdateBarData(side->points(), 0, true);
    if (!losingPoints_) Tween::Count(roundDamage, roundDamageVal_, 0, 0.8);
}

void BattleResultsPlayer::FlyDamage() {
    if (scoreHolder && playerHealth) Tween::MoveBeside(scoreHolder, playerHealth, Vec3(0), 0.35).Ease(Ease::InQuad);
}

void BattleResultsPlayer::SetIcon() {
    SetVisible(winningStateIcon, wonMatch_);
    SetVisible(losingStateIcon, !wonMatch_);
}

void BattleResultsPlayer::ShowWinnerText() { SetVisible(winner, wonMatch_); }
void BattleResultsPlayer::ShowWinnerVFX() { SetVisible(winningConfetti, wonMatch_); }

void BattleResultsPlayer::AnnounceWinnerAnim() {
    // The winner has often lost nothing in the last point, so its animator may still be off.
    SetPartEnabled(animator, true);
    SetColor(rays, wonMatch_ ? winnerRaysColor : loserRaysColor);
    Trigger(animator, wonMatch_ ? "PlayerWinsMatch" : "PlayerLosesMatch");
}

void BattleResultsPlayer::PlayerAnimationComplete() {
    if (battlePointScreen_) battlePointScreen_->PlayerAnimationComplete();
}

}
