#pragma once

#include <string>

#include "engine/animation/Animator.h"
#include "engine/ui/Label.h"
#include "engine/ui/Shadow.h"
#include "game/match/scene/SceneParts.h"

namespace match {

/// Pops short texts up above a champ. They don't wait for one another: the first one that ends hides what is shown.
class EncouragingText : public engine::Component, public IEncouragingText {
public:
    // Set by the scene. The animators show while their "Show" is true.

    engine::Ref<engine::Animator> Anim, CritAnim, CurseAnim, AbilAnim;
    engine::Ref<engine::Label> Label, AbilityLabel, CurseLabel;
    /// Of the plain label.
    engine::Ref<engine::Shadow> Shadow;
    float Duration = 1.5f;
    int DefaultSize = 80;

    void ShowText(const std::string& text, engine::Color color, int sizeOverride, float durationOverride) override;
    void ShowAbility(const std::string& text, bool isCurse, int sizeOverride) override;
    void ShowCrit() override { StartRoutine(Pop(CritAnim, Duration)); }
    void Hide() override;

private:
    int Size(int sizeOverride) const { return sizeOverride < 1 ? DefaultSize : sizeOverride; }
    static engine::Routine Pop(engine::Ref<engine::Animator> animator, float seconds);
};

}
