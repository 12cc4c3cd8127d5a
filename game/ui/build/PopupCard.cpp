/*
 * Builds popup cards and ties them to their popups. `MakeCard` lays a shade and above it the card
 * with title, body and buttons; `MakeFeaturePopup` then adds the popup to the root, calling
 * `Connect` before the caller's `fill`, so `fill` can still change the tweens set here. `Animate`
 * is a separate step for cards that should pop up by an animator.
 */
#include "game/ui/build/PopupCard.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Shadow.h"
#include "engine/ui/Widgets.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/CardMotion.h"

namespace ui {

namespace {

/// A popup leaves from its object's own place, which for a topmost canvas is the screen's middle in pixels.
class StraightExit : public Component {
public:
    Ref<PopupBase> popup;

    // Takes the object's own place out of the offset: at (540, 960), an offset of (0, -1000)
    // becomes (-540, -1960). It must happen once, as a second time would subtract the place again.
    void OnStart() override { popup->hidePosOffset -= Place().LocalPosition(); }
};

class CloseCross : public Component {
public:
    Ref<PopupBase> popup;

    void Close() {
        if (popup) popup->OnDeviceBack();
    }
};

}

PopupCard MakeCard(std::string name, const CardStyle& style) {
    SceneObject& root = MakeLayer(std::move(name), style.order);
    SceneObject& content = Stretch(MakeWidget<Rect>("Content", root)->Owner());
    // Made before the card, so that it is drawn behind it.
    auto shade = Cover(content, Tone::Shade);
    SceneObject& card = FitHeight(Column(content, {.gap = 28, .inset = 36, .color = Tone::Card()}));
    card.name = "Card";
    card.Get<Rect>()->sizeDelta.x = style.width;
    card.Add<Shadow>([](Shadow& edge) {
        edge.color = Tone::Accent();
        edge.distance = {0, 8};
    });
    PopupCard made{.root = root,
                   .content = content,
                   .shade = shade,
                   .card = card,
                   .header = Centered(card),
                   .body = Column(card, {.gap = 20, .align = Align::Center}),
                   .buttons = Row(card, {.gap = 16, .align = Align::Center})};
    made.title = Write(made.header, style.title, Large + 4);
    made.title->alignment = Align::Center;
    // An inactive header takes no room in the column, so a card without a title starts with its
    // body.
    made.header.SetActive(!style.title.empty());
    if (style.close) {
        made.close = SignButton(card, "×", Tone::Bad());
        made.close->Owner().name = "Close";
        // Pinned to the upper right corner, then moved 24 right and 52 up, so that it juts out
        // over the card's edge.
        Pin(made.close->Owner(), {1, 1}, Vec2(Touchable), {24, 52});
    }
    return made;
}

Ref<Animator> Animate(const PopupCard& card) {
    auto animator = card.content.Add<Animator>([](Animator& made) {
        made.controller = std::make_shared<AnimatorController>(AnimatorController{.clips = {{"Show"}, {"Hide"}}});
    });
    // Added after the animator, since it is handed the reference to it.
    card.content.Add<CardMotion>([&](CardMotion& motion) {
        motion.animator = animator;
        motion.card = &card.card;
    });
    return animator;
}

void build::Connect(PopupBase& popup, const PopupCard& card) {
    popup.transparentBGImage = card.shade;
    popup.transparentBGColor = Tone::Shade;
    popup.popupRoot = card.card.Get<Rect>();
    popup.showTweenType = ShowTweenTypes::FromDown;
    popup.hideTweenType = HideTweenTypes::ToDown;
    // `StraightExit` sits on the root because it is the root's place that has to be taken out of
    // the popup's offset.
    card.root.Add<StraightExit>([&](StraightExit& made) { made.popup = &popup; });
    if (!card.close) return;
    auto cross = card.close->Owner().Add<CloseCross>([&](CloseCross& made) { made.popup = &popup; });
    card.close->onClick.Bind(cross, &CloseCross::Close);
}

}
