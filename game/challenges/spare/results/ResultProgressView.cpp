/*
 * Tells a match's gains on one label and one level bar, as timed tween sequences. UpdateResultText
 * sets the headline; UpdateChampPoints then shows the champ's gain and raises
 * OnChampPointsUpdated, to which the owner answers with UpdateXpResponseAndAddAnimation. That one
 * ends in levelupDone, either directly or after the level-up popup. The running sequences are kept
 * in two handles so that Cleanup can kill them, and their callbacks are bound to the life of this
 * view.
 */
#include "game/challenges/spare/results/ResultProgressView.h"

#include "engine/tween/Tween.h"
#include "engine/tween/TweenSequence.h"
#include "game/challenges/spare/results/ShiningFill.h"
#include "game/character/CharacterModelInfo.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/text/StringExtensions.h"
#include "game/rewards/levelup/LevelUpViewModel.h"
#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/XP.h"

namespace battle {

using profile::LevelUpViewModel;
using wallet_and_xp::UserXPResponse;

namespace {

constexpr double FadeDuration = 0.25;

// With no stored record a default one is used, so callers needn't test for it.
UserXPResponse StoredXp() { return wallet_and_xp::XP::Instance()->Get().value_or(UserXPResponse()); }

}

void ResultProgressView::UpdateResultText(const std::string& resultText, ResultTextMode resultTextMode) {
    // Taken anew with each headline: Cleanup puts the block back here, and StartXPToOriginal moves
    // it here.
    _canvasAnchoredPosition = Block().anchoredPosition;
    SetVisible(xpCanvasGroup, false);
    SetVisible(sizeSliderHolder, false);
    SetVisible(resultLabelHolder, !resultText.empty());
    resultLabel->SetAlpha(1);
    resultLabel->text = resultText;
    resultLabel->fontSize = resultTextMode == ResultTextMode::Big ? 72 : 40;
}

void ResultProgressView::ShowEarned(int64_t amount, const char* what, float fontSize) {
    resultLabel->text = Fill("+ {0} {1}", amount, StringExtensions::ToColor(what, "04d3ff"));
    resultLabel->fontSize = fontSize;
    AudioManager::Instance()->PlaySFX(xpAwarded);
}

void ResultProgressView::UpdateChampPoints(const Text& characterId) {
    currentSequence.Kill();
    character::Item champ = character::CharacterModelInfo::Instance()->FindRevealed(characterId);
    // Only the gain is told: xp 130 after previousXp 100 gives 30. A champ that isn't found gives
    // 0, and the sequence still runs, since the XP step waits for its event.
    int64_t earned = champ ? champ->xp - champ->previousXp : 0;
    // Times are in seconds from the start. The headline begins to fade at 1.5 and is gone at 1.75,
    // the moment the text is swapped, so the change isn't seen.
    currentSequence = TweenSequence()
                          .Insert(0.75, Tween::Fade(resultLabel, 1, FadeDuration))
                          .Insert(1.5, Tween::Fade(resultLabel, 0, FadeDuration))
                          .Insert(1.75, Tween::Fade(resultLabel, 1, FadeDuration))
                          .InsertCall(1.75, WhileAlive(this, [=, this] { ShowEarned(earned, "Champ Points", 70); }))
                          .InsertCall(2.75, WhileAlive(this, [this] {
                                          // Started on its own and not as a part of the sequence,
                                          // because the owner's answer to the event kills
                                          // currentSequence.
                                          Tween::Fade(resultLabel, 0, FadeDuration);
                                          OnChampPointsUpdated();
                                      }));
}

void ResultProgressView::UpdateXpResponseAndAddAnimation(const UserXPResponse& response) {
    currentSequence.Kill();
    restoreSequence.Kill();
    // Missing old points count as 0: 250 points after 200 give 50, but 250 when the old value is
    // absent.
    int earned = response.points - response.oldPoints.value_or(0);
    sizeSlider->SetValue(response.PreviousLevelProgress());
    // After a level-up the bar runs to its full end, not to the progress within the new level.
    float barEnd = response.IsLevelIncremented() ? 1 : response.CurrentLevelProgressDisplay();
    LevelUpViewModel::LoadLevelupIfRequired(response);
    // Text and size are copied now, because ShowEarned overwrites both on the label at 0.75
    // seconds.
    auto finish = [this, response, text = resultLabel->text, size = resultLabel->fontSize] {
        if (!LevelUpViewModel::IsLevelUpRequired(response)) return RestoreResultText(text, size, 0);
        LevelUpViewModel::CheckAndShowLevelUpPopup(this, response, RequestId, InstanceId, EventId,
                                                   WhileAlive(this, [=, this] { RestoreResultText(text, size, 1); }));
    };
    // The XP text shows from 0.75 and begins to fade at 1.75. At 2 the bar appears with the old
    // level and fills within half a second, which leaves it at rest for another half before finish
    // runs at 3.
    currentSequence =
        TweenSequence()
            .Insert(0.75, Tween::Fade(resultLabel, 1, FadeDuration))
            .InsertCall(0.75, WhileAlive(this, [=, this] { ShowEarned(earned, "XP", 80); }))
            .Insert(1.75, Tween::Fade(resultLabel, 0, FadeDuration))
            .InsertCall(2, WhileAlive(this, [this, level = response.oldLevel.value_or(0)] { ShowBar(level); }))
            .Insert(2, Tween::Value(0.0f, 1.0f, FadeDuration,
                                    [group = xpCanvasGroup](float alpha) {
                                        if (group) group->alpha = alpha;
                                    }))
            .Insert(2, Tween::To(sizeSlider, &SizeSlider::Value, &SizeSlider::SetValue, barEnd, 0.5))
            .InsertCall(3, WhileAlive(this, finish));
}

void ResultProgressView::ShowBar(int oldLevel) {
    SetVisible(xpCanvasGroup, true);
    SetVisible(sizeSliderHolder, true);
    SetLevels(oldLevel);
    AudioManager::Instance()->PlaySFX(resultBarFill);
}

// The bar spans one level: 4 writes 4 at its lower end and Level 5 at its upper.
void ResultProgressView::SetLevels(int level) {
    lowerLevelLabel->text = ToText(level);
    upperLevelLabel->text = Fill("Level {0}", level + 1);
}

void ResultProgressView::RestoreResultText(const std::string& resultText, float resultTextSize, double delay) {
    // Hidden while the text is put back; UpdateResultText is what shows the holder again.
    SetVisible(resultLabelHolder, false);
    SetVisible(sizeSliderHolder, false);
    resultLabel->text = resultText;
    resultLabel->fontSize = resultTextSize;
    // levelupDone follows the fade, so it comes at delay + 0.25 seconds: 0.25 without a popup,
    // 1.25 after one has called back.
    restoreSequence =
        TweenSequence().Insert(delay, Tween::Fade(xpCanvasGroup, 0, FadeDuration)).AppendCall(WhileAlive(this, [this] {
            levelupDone();
        }));
}

void ResultProgressView::StartXPToOriginal(Vec3 position) {
    CustomLogger::Log(
        fmt::format("Called start XPTOOriginal position to :({}, {}, {})", position.x, position.y, position.z));
    // The block is set down at the given position first, and the tween then brings it home to the
    // remembered anchored position. Bar and levels come from the stored record, not from a
    // response.
    xpCanvasGroup->Place().SetPosition(position);
    sizeSlider->SetValue(StoredXp().CurrentLevelProgress());
    SetLevels(StoredXp().level);
    xpCanvasGroup->alpha = 0.2f;
    currentSequence = TweenSequence()
                          .Append(Tween::Fade(xpCanvasGroup, 1, 0.5))
                          .Join(Tween::MoveAnchored(xpCanvasGroup, _canvasAnchoredPosition, 0.5));
}

Routine ResultProgressView::IncreaseXP() {
    return ShiningFill(sizeSlider, StoredXp().PreviousLevelProgress(), StoredXp().CurrentLevelProgress());
}

void ResultProgressView::ShowNoInternetIcon() {
    SetVisible(noInternetIconSceneObject, true);
    resultLabel->GetRect().anchoredPosition = {0, 0};
}

void ResultProgressView::Cleanup() {
    // The sequences go first, so that no running move or fade works against the positions restored
    // below.
    currentSequence.Kill();
    restoreSequence.Kill();
    // Catches the label's fade that UpdateChampPoints starts outside its sequence.
    Tween::Kill(resultLabel);
    Block().anchoredPosition = _canvasAnchoredPosition;
    SetVisible(noInternetIconSceneObject, false);
    resultLabel->GetRect().anchoredPosition = resultTextAnchoredPosition;
}

}
