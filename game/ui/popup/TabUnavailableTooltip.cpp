/*
 * Grows and fades a tooltip in for one champ, and shrinks it out again. Both ways share `motion_`,
 * so whichever is called last ends the other's tween and runs alone.
 */
#include "game/ui/popup/TabUnavailableTooltip.h"

#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"

namespace ui {

namespace {

constexpr double ScaleDuration = 0.2, FadeDuration = 0.15;

}

void TabUnavailableTooltip::OnCreated() {
    // A group set by the scene is kept.
    if (!canvasGroup) canvasGroup = Owner().GetOrAdd<CanvasGroup>();
}

void TabUnavailableTooltip::Show(std::shared_ptr<character::CharacterModelInfoData> champ) {
    Owner().SetActive(true);
    infoData = std::move(champ);
    SetDescriptionText();
    // Or the end of a `Hide` would switch it off.
    motion_.Kill();
    // Each showing starts from nothing, even when it cuts a half-done `Hide` short.
    Root()->transform.SetLocalScale(0.0f);
    if (canvasGroup) canvasGroup->alpha = 0;
    motion_ = TweenSequence()
                  .Append(Tween::Scale(Root(), 1, ScaleDuration).Ease(Ease::OutBack))
                  .Join(Tween::Fade(canvasGroup, 1, FadeDuration).Ease(Ease::OutBack));
}

void TabUnavailableTooltip::Hide() {
    motion_.Kill();
    // The object stays active until the longer tween, the scale at 0.2 s, has ended.
    motion_ = TweenSequence()
                  .Append(Tween::Scale(Root(), 0, ScaleDuration))
                  .Join(Tween::Fade(canvasGroup, 0, FadeDuration))
                  .OnComplete(WhileAlive(this, [this] { Owner().SetActive(false); }));
}

}
