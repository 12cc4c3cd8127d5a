/*
 * Holds the look that the log-in screens share. Form lays out a page's column with an emblem and a
 * title and returns it, so callers add their widgets below. The welcome screen uses Emblem by
 * itself, and the overlay uses FollowKeyboardWithForm to move its message along with the forms.
 */
#include "game/onboarding/screens/Screens.h"

#include "engine/ui/Widgets.h"
#include "game/ui/layout/KeyboardFollower.h"
#include "game/ui/theme/TwoColorGradient.h"

namespace onboarding {

namespace {

Ref<Image> Disc(SceneObject& parent, float size, Color color) {
    auto disc = MakeWidget<Image>("Disc", parent, Vec2(size));
    disc->sprite = LargeDisc();
    disc->color = color;
    disc->catchesTouches = false;
    return disc;
}

}

Ref<Image> Emblem(SceneObject& column, const std::string& picture, float size) {
    SceneObject& emblem = FixSize(MakeWidget<Rect>("Emblem", column)->Owner(), {-1, size});
    // Drawn from the largest to the smallest, as later ones lie on top. For a size of 160 the
    // discs measure 160, 139.2 and 118.4, and the icon 76.8.
    Disc(emblem, size, Tone::Accent().WithAlpha(0.1f));
    Disc(emblem, size * 0.87f, Tone::Accent().WithAlpha(0.2f));
    Disc(emblem, size * 0.74f, Tone::Text())->Owner().Add<TwoColorGradient>([](TwoColorGradient& light) {
        light.color1 = Tone::Accent();
        light.color2 = Tone::Card();
    });
    return Icon(emblem, picture, size * 0.48f);
}

void FollowKeyboardWithForm(SceneObject& object) {
    object.Add<KeyboardFollower>([](KeyboardFollower& follower) { follower.factor = 0.18f; });
}

SceneObject& Form(const Page& page, const std::string& picture, std::string title) {
    // The header keeps its height even when it is empty, so forms start at the same place with or
    // without buttons in it.
    FixSize(page.header, {-1, Touchable});
    StandBehind(page, PackagedPicture("scenes/welcome.png"), {700, 460}, 170);
    SceneObject& form = FitHeight(Column(page.body, {.gap = 22, .align = Align::Center}));
    form.name = "Form";
    // Pinned to the top, then anchored to both sides: the width follows the body, less 32, while
    // the height is left to FitHeight. The positive y lifts the form 16 above the body's upper
    // edge.
    Rect& rect = *Pin(form, {0.5f, 1}, {0, 0}).Get<Rect>();
    rect.anchorMin.x = 0;
    rect.anchorMax.x = 1;
    rect.sizeDelta.x = -32;
    rect.anchoredPosition.y = 16;
    FollowKeyboardWithForm(form);
    Emblem(form, picture, 160);
    Write(form, std::move(title), 48);
    return form;
}

}
