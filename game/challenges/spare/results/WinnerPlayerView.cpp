/*
 * Fills one player's side of a two-player result: name, score, pictures and, for a winner, the
 * honours with a crown that jumps in and shines. UpdatePlayerView sets every part for the new
 * result and starts the winner's tweens, so one view can serve several results in turn. The states
 * without an opponent share ShowNobody and then choose their own pictures. OnDisabled ends the
 * tweens and resets what they may have left half done.
 */
#include "game/challenges/spare/results/WinnerPlayerView.h"

#include "engine/tween/Tween.h"
#include "engine/tween/TweenSequence.h"
#include "game/battle/results/views/PlayerCard.h"
#include "game/ui/OptionalParts.h"

namespace battle {

namespace {

// Zero width and height make a part vanish while it stays active, so that a tween can grow it from
// nothing.
const Vec3 Flat{0, 0, 1};

std::string ScoreOf(const UserPvpSessionSummary& summary) {
    return summary.FinalScore ? ToText(*summary.FinalScore) : "";
}

}

void WinnerPlayerView::UpdatePlayerView(const UserPvpSessionSummary& summary) {
    bool hasWon = summary.Result == GameResult::WIN;
    ShowHonours(hasWon);
    // Both tweens end before the parts are set, or a crown still jumping from an earlier win would
    // go on over the new result.
    currentSeq.Kill();
    crowning_.Kill();
    for (const auto& part : {winSparkle, winTitle, winBackground}) SetVisible(part, hasWon);
    SetVisible(normalBackground, !hasWon);
    SetVisible(crown, false);

    nameLabel->overflow = Label::Overflow::Ellipsis;
    nameLabel->text = PlayerCard::NameOf(summary.UserModel, summary.IsSelf(), summary.Result);
    SetVisible(scoreText, true);
    scoreText->text = ScoreOf(summary);
    if (virtualWinObject) virtualWinObject->alpha = 0;

    const authentication::LeanUser* user = summary.UserModel ? &*summary.UserModel : nullptr;
    // A picture that already shows this user is kept rather than set again.
    if (!profilePicUpdater->Shows(user)) profilePicUpdater->SetPic(user, nullptr);
    if (!modelPicUpdater->Shows(user)) modelPicUpdater->SetNFTPic(user, nullptr);
    if (!hasWon) return;
    if (crown && crownShine) Crown();
    currentSeq = Tween::Scale(winSparkle, 1, 1).Delay(0.5);
}

void WinnerPlayerView::Crown() {
    crown->SetActive(true);
    crown->transform.SetLocalScale(Flat);
    // After a second's wait the crown climbs to 600 in 1/3 s while it grows over 1/2 s, then
    // settles back to 550. The shine is guarded by WhileAlive because the view may be gone by
    // then.
    crowning_ = TweenSequence()
                    .AppendInterval(1)
                    .Append(Tween::MoveLocalY(crown, 600, 1 / 3.0))
                    .Join(Tween::Scale(crown, 1, 0.5))
                    .AppendCall(WhileAlive(this, [this] { CrownShine(); }))
                    .Append(Tween::MoveLocalY(crown, 550, 2 / 3.0));
}

void WinnerPlayerView::CrownShine() {
    if (!crownShine) return;
    crownShine->transform.SetLocalScale(Flat);
    crownShine->transform.SetLocalEuler({0, 0, 45});
    shining_.Kill();
    shining_ = TweenSequence()
                   .Append(Tween::Scale(crownShine, 1, 0.2))
                   .Join(Tween::RotateLocal(crownShine, {0, 0, 70}, 2 / 3.0))
                   .AppendInterval(1 / 15.0)
                   .Append(Tween::Scale(crownShine, Flat, 4 / 15.0));
}

void WinnerPlayerView::ShowHonours(bool show) {
    SetVisible(glitter, show);
    SetVisible(winnerLabel, show);
}

void WinnerPlayerView::ShowNobody(const char* name) {
    ShowHonours(false);
    SetVisible(crown, false);
    // The notices must show in full, one of them on two lines. UpdatePlayerView puts the ellipsis
    // back for real names.
    nameLabel->overflow = Label::Overflow::Overflow;
    nameLabel->text = name;
    scoreText->text = "?";
}

void WinnerPlayerView::UpdateForPending() {
    ShowNobody("Searching for \nopponent...");
    for (const auto& picture : {profilePicUpdater, modelPicUpdater}) picture->SetPic(nullptr, nullptr);
}

void WinnerPlayerView::SetupUnknownPlayer() {
    ShowNobody("Opponent Not Found");
    modelPicUpdater->SetUnknownNftPic();
    profilePicUpdater->SetUnknownPic();
}

void WinnerPlayerView::OnDisabled() {
    currentSeq.Kill();
    crowning_.Kill();
    // Completed rather than killed, so the shine ends flat and isn't left at half size.
    shining_.Complete();
    scoreText->SetAlpha(1);
    if (winSparkle) winSparkle->transform.SetLocalScale(0);
    SetVisible(virtualWinObject, false);
}

void scripts::WinnerPlayerView::UpdatePlayerView(const UserPvpSessionSummary& summary) {
    battle::WinnerPlayerView::UpdatePlayerView(summary);
    if (summary.PvpSessionType != PvPSessionType::SYNC) scoreText->text = ScoreOf(summary);
}

}
