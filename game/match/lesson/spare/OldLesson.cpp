/*
 * Builds what the older lesson shows and connects it to an FTUE component. MakeOldLesson first
 * makes a canvas with its safe area, then a separate object for the steps, and each helper stores
 * what it has made in the lesson's fields. The speech bubble, the swipe hint and the exit button
 * lie on the canvas, while the marks on the court hang from the lesson's own object.
 */
#include "game/match/lesson/spare/OldLesson.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/ITapped.h"
#include "game/match/hud/HudKit.h"
#include "game/match/hud/SwipingFinger.h"
#include "game/match/lesson/TalkingChamp.h"
#include "game/match/lesson/spare/FTUE.h"
#include "game/match/scene/ClipFollower.h"
#include "game/match/scene/SceneKit.h"
#include "game/match/simulation/CourtBounds.h"

namespace fue {

using match::CourtBounds;
using match::GroundLevel;
using match::HudColor;

namespace {

/// Its taps are no swipes.
constexpr int buttonLayer = 9;

/// The player's own court, while he is to tap it.
class TapArea : public Component, public ITapped {
public:
    // Must be set before the first tap, which uses it unchecked. AddMarks does so while it adds
    // the component.
    Ref<FTUE> lesson;

    void OnTapped() override { lesson->PlayerPositionTapped(); }
};

/// The champ looks over the edge of what he says.
void AddMessage(FTUE& lesson, SceneObject& area) {
    constexpr Color paper{0.97f, 0.97f, 1, 0.96f}, ink{0.1f, 0.1f, 0.22f};
    SceneObject& bubble = match::Plate("Message", area, {Align::UpperCenter, {700, 150}, {0, 110}}, paper)->Owner();
    TalkingChamp::Make(match::Group("Speaker", bubble, {Align::LowerLeft, {180, 212}, {0, 6}}));
    lesson.message =
        match::Caption("Text", bubble, {Align::MiddleRight, {490, 130}, {20, 0}}, 34, ink, Align::MiddleLeft);
    lesson.message->wrapping = true;
    lesson.messageAnim = match::AddSwitch(bubble);
    match::PopDuring(bubble, lesson.messageAnim, "Show");
    lesson.speechBubbleSfx =
        bubble.Add<AudioSource>([](AudioSource& source) { source.clip = match::Sound("uipopup", 0.35f); });
}

void AddSwipe(FTUE& lesson, SceneObject& area) {
    // The finger travels from (0, -110) to (0, 110) around the group's middle, so 220 units along
    // y.
    constexpr Vec2 half{0, 110};
    SceneObject& middle = match::Group("Swipe", area, {Align::LowerCenter, Vec2(100), {0, 500}});
    lesson.swipeAnim = match::AddSwitch(middle);
    match::ShowDuring(middle, lesson.swipeAnim, {"Show"});
    // The closure holds the finger and a copy of half, because it is still called after this
    // function has returned.
    match::ClipFollower::Add(lesson.swipeAnim, [finger = match::SwipingFinger(middle), half](auto, float seconds) {
        finger.Show(-half, half, seconds);
    });
}

void AddExit(FTUE& lesson, SceneObject& area) {
    auto exit = Tappable(area, "I'm ready", Tone::Good());
    Dock(exit->GetRect(), Align::UpperCenter, {300, Touchable}, {0, match::HudSize::margin});
    exit->onClick.Bind(&lesson, &FTUE::Exit);
    // The button is hidden twice, by its alpha and by being inactive. Whoever shows it has to undo
    // both.
    exit->Owner().Add<CanvasGroup>()->alpha = 0;
    exit->Owner().SetActive(false);
    exit->Owner().SetLayerBelow(buttonLayer);
    lesson.exitButton = &exit->Owner();
}

/// The far court, and a ring that shines until the player goes somewhere.
void AddMarks(FTUE& lesson) {
    constexpr float side = CourtBounds::courtRightXEdge, baseline = CourtBounds::courtOuterZEdge;
    lesson.boundsHighlight = match::MakeHidden("Bounds", &lesson.Owner());
    // Centred at z = -baseline / 2 and baseline deep, the patch reaches from -baseline to 0. With
    // a baseline of 12 it would lie around -6 and cover -12 to 0.
    Solid light =
        match::Patch({0, GroundLevel::marks, -baseline / 2}, {2 * side, baseline}, HudColor::gold.WithAlpha(0.35f));
    match::AddShape(*lesson.boundsHighlight, {light}, {0, 0, 0, 0});

    lesson.tapFx = match::MakeHidden("TapHere", &lesson.Owner());
    match::AddShape(*lesson.tapFx, {match::Disc(0.7f, 0), match::Circle(1.6f, 0.14f, 0)}, HudColor::gold);
    match::AddStream(*lesson.tapFx, HudColor::gold, {.count = 14, .size = 0.14f, .radius = 0.8f, .rise = 2.5f}, 0.6f);
    // The area that takes the tap is 16 by 12 units, much larger than the ring, so the player
    // needn't hit the mark itself. As a trigger it stops no moving body.
    lesson.tapFx->Add<BoxCollider>([](BoxCollider& court) {
        court.isTrigger = true;
        court.size = {16, 0.1f, 12};
    });
    lesson.tapFx->Add<TapArea>([&](TapArea& area) { area.lesson = &lesson; });
}

}

Ref<FTUE> MakeOldLesson() {
    SceneObject& canvas = MakeCanvas("OldLesson", 6)->Owner();
    SceneObject& area = match::AddSafeArea(canvas);
    return SceneObject::Make("OldLessonSteps")->Add<FTUE>([&](FTUE& lesson) {
        AddMessage(lesson, area);
        AddSwipe(lesson, area);
        AddExit(lesson, area);
        AddMarks(lesson);
    });
}

}
