/*
 * Builds the badge that sits on a button's corner and gives plain badges their condition. The view
 * is a small tree: a root with the animator, a dot, and four marks laid over it at the same
 * corner. `NewNotificationUI` gets references to the marks and afterwards switches between them.
 */
#include "game/ui/badges/Badge.h"

#include "engine/ui/Widgets.h"
#include "game/ui/badges/StaticBadge.h"
#include "game/ui/build/Boxes.h"
#include "game/ui/build/Displays.h"
#include "game/ui/effects/ClipSwell.h"

namespace launchpad {

namespace {

constexpr float Height = 40;

// Returns the label, not the mark. Callers reach the mark as the label's parent, so the text has
// to stay its direct child.
Ref<Label> Mark(SceneObject& badge, std::string text, Color color, float width) {
    SceneObject& mark = Pin(Row(badge, {.color = color, .align = Align::Center}), {1, 1}, {width, Height});
    // Lets a touch on the mark reach the button beneath.
    mark.Get<Image>()->catchesTouches = false;
    auto label = Write(mark, std::move(text), Small, TextColorOn(color));
    label->bold = true;
    label->wrapping = false;
    return label;
}

}

bool Badge::NotificationConditionsMet() { return StaticBadge::IsShown(id); }

// The dot of 28 sits in the middle of the 40 square because its offset is (40 - 28) / 2 = 6.
Ref<NewNotificationUI> MakeBadgeView(SceneObject& button) {
    // Shared by all badges. The clip's name has to match the view's `triggerName` and the key in
    // `strengths`, or nothing pulses.
    static const auto Clips = std::make_shared<const AnimatorController>(
        AnimatorController{.clips = {{"Rest"}, {.name = "Pulse", .length = 0.5f, .next = "Rest"}}});
    SceneObject& badge = Pin(MakeWidget<Rect>("Badge", button)->Owner(), {1, 1}, Vec2(Height), {2, 6});
    badge.Get<Rect>()->MovePivot(Vec2(0.5f));
    badge.SetActive(false);
    badge.Add<Animator>()->controller = Clips;
    badge.Add<ClipSwell>([](ClipSwell& swell) { swell.strengths = {{"Pulse", 0.3f}}; });
    // Beneath the marks. It is all that pulses when no mark shows.
    RoundGround(Pin(MakeWidget<Rect>("Dot", badge)->Owner(), {1, 1}, Vec2(28), {-6, -6}), Tone::Bad())->catchesTouches =
        false;
    return badge.Add<NewNotificationUI>([&](NewNotificationUI& view) {
        view.infoText = Mark(badge, "", Tone::Bad(), Height);
        view.notificationNumber = view.infoText->Owner().Parent();
        view.notificationNew = Mark(badge, "NEW", Tone::Gold(), 60)->Owner().Parent();
        view.notificationUpgrade = Mark(badge, "▲", Tone::Good(), Height)->Owner().Parent();
        view.notificationAlert = Mark(badge, "!", Tone::Bad(), Height)->Owner().Parent();
        // The alert mark is left out and stays active, because showing the default look does not
        // touch the marks.
        for (auto& mark : {view.notificationNumber, view.notificationNew, view.notificationUpgrade})
            mark->SetActive(false);
    });
}

}
