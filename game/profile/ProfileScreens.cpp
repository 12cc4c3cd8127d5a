/*
 * Builds the pieces that several profile screens put into their templates: picture frames, the
 * confirm button and the card's animation.
 */
#include "game/profile/ProfileScreens.h"

#include "engine/ui/RawImage.h"
#include "engine/ui/Widgets.h"
#include "game/authentication/pictures/ProfilePicUpdater.h"

namespace profile {

SceneObject& AddPictureFrame(SceneObject& row, float size) {
    Ref<RawImage> image = MakeWidget<RawImage>("Picture", Row(row, {.inset = 8, .color = Tone::Accent()}));
    // The picture lets touches through, so it doesn't take them from the row around it.
    image->catchesTouches = false;
    // Hands back the picture's object, not the row, so that `AddOwnPicture` can add the updater to
    // it.
    return FixSize(image->Owner(), Vec2(size));
}

void AddOwnPicture(SceneObject& row, float size) { AddPictureFrame(row, size).Add<ProfilePicUpdater>(); }

Ref<Button> AddConfirmButton(PopupCard& card, std::string text) {
    return Share(Tappable(card.buttons, std::move(text), Tone::Good()));
}

Ref<InOutAnimation> AddInOutAnimation(PopupCard& card) {
    return card.root.Add<InOutAnimation>([&](InOutAnimation& made) {
        made.anim = Animate(card);
        made.delayTime = 0.25f;
    });
}

}
