/*
 * Builds an event's tile, fills in its title, fee and prize, and flips it in and out of its slot.
 * Each movement is described by a `Pose`, where the default one is the tile at rest: `Take` jumps
 * to a pose and `MoveTo` glides there. `Show`, `Hide` and `Bounce` first stop the running tweens,
 * then choose the poses. `Initialize` has to come before `PopulateData`, which reads the stored
 * event.
 */
#include "game/launchpad/home/tiles/PlayGroundEvent.h"

#include "engine/text/Strings.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Layout.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/events/EventPrice.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/tabs/SwipeDetector.h"

namespace launchpad {

Ref<PlayGroundEvent> PlayGroundEvent::Make(SceneObject& slot) {
    SceneObject& row = Stretch(Row(slot, {.gap = 20, .inset = 20, .color = Tone::Card()}));
    return row.Add<PlayGroundEvent>([&](PlayGroundEvent& tile) {
        SceneObject& texts = Grow(Column(row, {.gap = 4}));
        tile.title = WriteLine(texts, "", Large);
        tile.rewardLayoutGroup = &Row(texts, {.gap = 6});
        tile.rewardImage = Icon(*tile.rewardLayoutGroup, "coin", 36);
        tile.rewardText = WriteLine(*tile.rewardLayoutGroup, "", Normal, Tone::Gold());
        tile.feeLayoutGroup = &Row(row, {.gap = 6, .inset = 16, .color = Tone::Accent()});
        tile.entryFeeImage = Icon(*tile.feeLayoutGroup, "coin", 36);
        tile.entryFeeText = WriteLine(*tile.feeLayoutGroup, "");
        tile.onboardingArrow = &Pin(Icon(row, "arrow_down")->Owner(), {0.5f, 1}, Vec2(56));
        tile.onboardingArrow->SetActive(false);
        MakeTappable(row)->onClick.Add(&tile, &PlayGroundEvent::OnClick);
    });
}

void PlayGroundEvent::Initialize(int eventIndex, std::shared_ptr<gameContent::BattleEvent> eventData) {
    Owner().name = "PG_" + std::to_string(eventIndex);
    eventIndex_ = eventIndex;
    eventData_ = std::move(eventData);
    PopulateData();
}

void PlayGroundEvent::PopulateData() {
    title->text = Trim(eventData_->displayName.Str());
    // A regular entry fee goes before a virtual one. With neither, the fee label and icon keep
    // what they had.
    if (eventData_->entryFee())
        EventPrice::Fee(*eventData_).ShowOn(entryFeeText, entryFeeImage);
    else if (!eventData_->virtualEntryFees().empty())
        EventPrice::Tag{EventPrice::Normalize(eventData_->GetFeeValue()).ToString(), true}.ShowOn(entryFeeText,
                                                                                                  entryFeeImage);
    if (auto prize = EventPrice::Prize(*eventData_)) prize->ShowOn(rewardText, rewardImage);
    // The texts and icons have just changed, so both rows are laid out again to fit them.
    ForceRebuild(rewardLayoutGroup);
    ForceRebuild(feeLayoutGroup);
}

void PlayGroundEvent::SetState(PlaygroundEventState state) {
    using enum PlaygroundEventState;
    Ref<CanvasGroup> group = Owner().GetOrAdd<CanvasGroup>();
    group->alpha = state == Disabled ? 0.5f : 1;
    group->interactable = state != Disabled;
    SetVisible(onboardingArrow, state == Focused);
    SetVisible(onboardingGlow, state == Focused);
    // Swiping works only in the `Enabled` state: a focused tile holds it back just as a disabled
    // one does. The detector sits on the tile or above it, so where tiles share one, the latest
    // call decides.
    SetPartEnabled(Owner().GetInParents<SwipeDetector>(), state == Enabled);
    if (state == Focused && onboardingArrow) Tween::JumpAnchored(onboardingArrow, {0, 0}, 50, 15, 30);
}

// Both anchors move by the same lift, so the tile keeps its height: a lift of 0.28 gives anchors
// from 0.28 to 1.28.
void PlayGroundEvent::Take(const Pose& pose) {
    Rect& rect = *Get<Rect>();
    rect.anchorMin = {0, pose.lift};
    rect.anchorMax = {1, 1 + pose.lift};
    Place().SetLocalEuler({pose.tilt, 0, 0});
    Vec3 position = Place().LocalPosition();
    Place().SetLocalPosition({position.x, position.y, pose.depth * rect.Height()});
}

// Starts four tweens that run side by side. The caller gets the last one to add an ease or a
// follow-up; the other three have their ease already.
TweenHandle PlayGroundEvent::MoveTo(const Pose& pose, float seconds, const Curve& curve) {
    Tween::AnchorMin(this, {0, pose.lift}, seconds).Ease(curve);
    Tween::AnchorMax(this, {1, 1 + pose.lift}, seconds).Ease(curve);
    Tween::RotateLocal(this, {pose.tilt, 0, 0}, seconds).Ease(curve);
    return Tween::MoveLocalZ(this, pose.depth * Get<Rect>()->Height(), seconds);
}

void PlayGroundEvent::Show(bool withAnim, bool fromTop) {
    Tween::Kill(this);
    Owner().SetActive(true);
    Owner().SetAsLastSibling();
    if (!withAnim) return Take({});
    // From the top it starts one slot higher and edge-on at 90 degrees; otherwise it starts
    // edge-on the other way, shifted in depth by its own height.
    Take(fromTop ? Pose{.lift = 1, .tilt = 90} : Pose{.tilt = -90, .depth = 1});
    MoveTo({}, animInTime, animInCurve).Ease(animInCurve);
}

void PlayGroundEvent::Hide(bool withAnim, bool toBottom) {
    Tween::Kill(this);
    if (!withAnim) return Owner().SetActive(false);
    // Towards the bottom it ends in the very pose from which `Show` starts when not coming from
    // the top. The tile stays active until the move is over, or the flip would not be seen.
    MoveTo(toBottom ? Pose{.tilt = -90, .depth = 1} : Pose{.lift = 0.98f, .tilt = 90}, animOutTime, animOutCurve)
        .Ease(animOutCurve)
        .OnComplete([this] { Owner().SetActive(false); });
}

void PlayGroundEvent::Bounce(bool isTop) {
    Tween::Kill(this);
    // Each way takes 0.3 of the time for coming in: with 0.5 seconds that is 0.15 out and 0.15
    // back.
    float half = animInTime * 0.3f;
    MoveTo(isTop ? Pose{.tilt = -30, .depth = 0.3f} : Pose{.lift = 0.28f, .tilt = 30}, half, animOutCurve)
        .OnComplete([this, half] { MoveTo({}, half, animInCurve).Ease(animInCurve); });
}

}
