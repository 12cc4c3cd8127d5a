#pragma once

#include "engine/tween/TweenHandle.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"
#include "game/ui/widgets/Lift.h"

namespace character {

/// One thing that a recruit costs, and how much of it the player has.
class RecruitmentRequirementView : public Component {
public:
    static constexpr float DisabledViewAlpha = 0.75f;

    Ref<CanvasGroup> infoCanvasGroup;
    Ref<Label> titleText, progressText;
    Ref<Image> icon;

    static Ref<RecruitmentRequirementView> Make(SceneObject& parent);

    /// Disabled for a champ who is for sale.
    void Initialize(const std::string& requirementId, int current, int required, bool isEnabled);
    bool RequirementsMet() const { return current_ >= required_; }
    const std::string& RequirementID() const { return requirementId_; }

private:
    std::string requirementId_;
    int current_ = 0, required_ = 0;
};

/// The row of recruit passes, whose icon flies to the middle of the screen when a champ was recruited.
class RecruitPassFlight : public Component {
public:
    static constexpr double Delay = 0.5, Duration = 0.5;

    Ref<Image> icon;
    Ref<SceneObject> target;

    void Play();
    /// Back in its row, at once.
    void Reset();

private:
    TweenHandle flight_;
    std::optional<Vec3> home_;
    Lift lift_;
};

}
