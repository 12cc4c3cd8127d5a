#pragma once

#include <functional>
#include <string>
#include <type_traits>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ui/build/SortingOrder.h"
#include "game/ui/popup/PopupBase.h"

namespace engine {
class Animator;
}

namespace ui {

struct CardStyle {
    std::string title;
    /// A cross at the upper right corner.
    bool close = false;
    float width = 660;
    int order = SortingOrder::FeaturePopup;
};

/// A card in the middle of the screen, as high as its content, over a shade that catches all other touches.
struct PopupCard {
    /// The canvas's object, and its only child, which holds shade and card.
    SceneObject &root, &content;
    Ref<Image> shade;
    /// The card holds a row for the title, a column whose texts are centred, and a row for buttons that `Share` it. The
    /// first is inactive without a title.
    SceneObject &card, &header, &body, &buttons;
    Ref<Label> title;
    Ref<Button> close;
};
PopupCard MakeCard(std::string name, const CardStyle& style = {});

/// Lets the card pop up when it is activated. The animator's triggers "Hide" and "Show" fade it out and in again.
Ref<Animator> Animate(const PopupCard& card);

namespace build {
/// Lets the popup slide the card up over its shade, and the cross do what the back key does.
void Connect(PopupBase& popup, const PopupCard& card);
}

/// A card with a feature's popup on its root. `fill` builds what stands on it and sets the popup's fields, before its
/// hooks run.
template <std::derived_from<PopupBase> T>
Ref<T> MakeFeaturePopup(std::string name, const CardStyle& style,
                        const std::type_identity_t<std::function<void(T&, PopupCard&)>>& fill) {
    PopupCard card = MakeCard(std::move(name), style);
    return card.root.Add<T>([&](T& popup) {
        build::Connect(popup, card);
        fill(popup, card);
    });
}

}
