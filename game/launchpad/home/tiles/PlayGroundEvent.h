#pragma once

#include <memory>

#include "engine/animation/Curve.h"
#include "engine/tween/TweenHandle.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"
#include "game/gameContent/EventList.h"

namespace launchpad {

enum class PlaygroundEventState { Disabled, Enabled, Focused };

/// An event's tile on a drum: it flips in and out of its slot around its horizontal axis.
class PlayGroundEvent : public Component {
public:
    Ref<Label> title, rewardText, entryFeeText;
    Ref<Image> rewardImage, entryFeeImage;
    Ref<SceneObject> rewardLayoutGroup, feeLayoutGroup;
    /// These may be absent.
    Ref<SceneObject> onboardingArrow, onboardingGlow;
    float animInTime = 0.5f, animOutTime = 0.5f;
    Curve animInCurve = Curve::Line(0, 0, 1, 1), animOutCurve = Curve::Line(0, 0, 1, 1);

    /// With its index.
    Event<int> OnClicked;

    /// It fills the slot.
    static Ref<PlayGroundEvent> Make(SceneObject& slot);

    void Initialize(int eventIndex, std::shared_ptr<gameContent::BattleEvent> eventData);
    void PopulateData();
    int EventIndex() const { return eventIndex_; }
    void SetState(PlaygroundEventState state);
    void Show(bool withAnim, bool fromTop);
    void Hide(bool withAnim, bool toBottom);
    /// It begins to flip, and comes back: the drum ends here.
    void Bounce(bool isTop);
    void OnClick() { OnClicked(eventIndex_); }

private:
    struct Pose {
        /// In heights of the slot.
        float lift = 0;
        float tilt = 0;
        /// In heights of the tile.
        float depth = 0;
    };

    void Take(const Pose& pose);
    /// Answers the move in depth, which has no ease yet.
    TweenHandle MoveTo(const Pose& pose, float seconds, const Curve& curve);

    int eventIndex_ = 0;
    std::shared_ptr<gameContent::BattleEvent> eventData_;
};

}
