/*
 * Builds a hidden plate for the end of a match, fills it when told the result and fades it by
 * comparing matches. Show stores the match it tells of; each late frame the plate fades in while
 * that is still the current one, and out afterwards.
 */
#include "game/match/hud/ResultSign.h"

#include "game/match/hud/HudKit.h"
#include "game/match/hud/ShownDuring.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

Ref<ResultSign> ResultSign::Make(SceneObject& hud) {
    SceneObject& object = Plate("Result", hud, {Align::LowerCenter, {520, 190}, {0, 190}})->Owner();
    object.Add<CanvasGroup>()->alpha = 0;
    return object.Add<ResultSign>([&](ResultSign& sign) {
        sign.verdict_ = Caption("Verdict", object, {Align::UpperCenter, {480, 100}, {0, 14}}, 80);
        sign.score_ = Caption("Score", object, {Align::LowerCenter, {480, 64}, {0, 16}}, 48);
    });
}

void ResultSign::Show(bool wonMatch) {
    auto match = GameManager::CurrentGame();
    if (!match || match->gameMode == GameMode::Battle) return;
    match_ = match;
    // A player alone has no opponent to beat, so the words ignore wonMatch and the score is a
    // single number. The colour still follows wonMatch.
    bool isAlone = match->gameMode == GameMode::Bullseye;
    verdict_->text = isAlone ? "FINISHED!" : wonMatch ? "YOU WIN!" : "YOU LOSE";
    verdict_->color = wonMatch ? HudColor::gold : HudColor::dim;
    score_->text = isAlone ? Fill("{0} points", match->clientScore())
                           : Fill("{0} : {1}", match->player->points(), match->opponent->points());
}

// The first test matters before Show was called: with no current match either, two empty
// references would count as equal.
void ResultSign::OnLateFrame() { FadeTowards(*Get<CanvasGroup>(), match_ && match_ == GameManager::CurrentGame()); }

}
