/*
 * Leads through the score after a point as a chain of animation events. ShowScore fills both
 * results and restarts the screen, and IntroComplete then plays the result of one side. When that
 * reports its end, a round's score continues to OutroComplete, which calls back and hides the
 * screen, while a final score has both sides announce the verdict and stays.
 */
#include "game/match/hud/BattlePointScreen.h"

#include "game/match/hud/BattleMode.h"
#include "game/ui/OptionalParts.h"

namespace match {

void BattlePointScreen::Initialize(const std::string& playerProfileUrl, const std::string& opponentProfileUrl) {
    // Each result finds its side of the match only once it knows this screen.
    for (const auto& side : {battleResultPlayer, battleResultOpponent})
        if (side) side->Initialize(this);
    PointScreen::Initialize(playerProfileUrl, opponentProfileUrl);
}

void BattlePointScreen::ShowScore(bool finalScore, Done onComplete) {
    onComplete_ = std::move(onComplete);
    finalScore_ = finalScore;
    Owner().SetActive(false); // it begins anew, though a round's score may still be shown
    Owner().SetActive(true);
    SetText(bannerRibbonText, finalScore ? "FINAL SCORE" : "ROUND SCORE");
    ShowNames();
    // Only the player's answer is kept. If the player lost nothing, the opponent's result is
    // played, even when neither side lost health.
    playerLosingPoints_ = battleResultPlayer && battleResultPlayer->SetData(finalScore);
    if (battleResultOpponent) battleResultOpponent->SetData(finalScore);
    StartRoutine(HideDamage());
}

Routine BattlePointScreen::HideDamage() {
    co_await Seconds(1);
    if (auto battleMode = Owner().GetInParents<BattleMode>()) battleMode->HideDamage();
}

void BattlePointScreen::SyncData() {
    for (const auto& side : {battleResultPlayer, battleResultOpponent})
        if (side) side->SyncData();
}

void BattlePointScreen::IntroComplete() {
    if (auto& loser = playerLosingPoints_ ? battleResultPlayer : battleResultOpponent) loser->PlayAnimation();
}

void BattlePointScreen::PlayerAnimationComplete() {
    if (!finalScore_) {
        StartRoutine(Continue());
        return;
    }
    for (const auto& side : {battleResultPlayer, battleResultOpponent})
        if (side) side->AnnounceWinnerAnim();
}

Routine BattlePointScreen::Continue() {
    co_await Seconds(1);
    Trigger(anim, "Continue");
}

void BattlePointScreen::OutroComplete() {
    // Taken out before it is called, so it runs once for each ShowScore.
    if (auto done = std::exchange(onComplete_, nullptr)) done();
    Owner().SetActive(false);
}

}
