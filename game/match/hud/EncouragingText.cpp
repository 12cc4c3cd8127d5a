/*
 * Sets up a label, then starts a routine that raises the "Show" flag of one animator and lowers it
 * after a wait. Plain texts, crits, curses and abilities have separate animators, so different
 * kinds can be up together. Hide lowers the four flags but leaves waiting routines running, and
 * these later lower their flag again.
 */
#include "game/match/hud/EncouragingText.h"

namespace match {

void EncouragingText::ShowText(const std::string& text, Color color, int sizeOverride, float durationOverride) {
    if (Label) {
        Label->color = color;
        Label->text = text;
        Label->fontSize = static_cast<float>(Size(sizeOverride));
    }
    constexpr float dimmed = 0.7f;
    // The shadow takes 70% of each channel, alpha included: opaque white gives 0.7 grey at 0.7
    // alpha.
    if (Shadow) Shadow->color = {color.r * dimmed, color.g * dimmed, color.b * dimmed, color.a * dimmed};
    // An override of exactly 0 means "use Duration".
    StartRoutine(Pop(Anim, durationOverride == 0 ? Duration : durationOverride));
}

void EncouragingText::ShowAbility(const std::string& text, bool isCurse, int sizeOverride) {
    if (auto& label = isCurse ? CurseLabel : AbilityLabel) {
        label->text = text;
        label->fontSize = static_cast<float>(Size(sizeOverride));
    }
    StartRoutine(Pop(isCurse ? CurseAnim : AbilAnim, Duration));
}

void EncouragingText::Hide() {
    for (const auto& animator : {Anim, CritAnim, CurseAnim, AbilAnim})
        if (animator) animator->SetBool("Show", false);
}

Routine EncouragingText::Pop(Ref<Animator> animator, float seconds) {
    if (!animator) co_return;
    animator->SetBool("Show", true);
    co_await Seconds(seconds);
    // Checked again, since the animator may have gone during the wait.
    if (animator) animator->SetBool("Show", false);
}

}
