/*
 * Lists the times a graphic is painted, from the lowest up: its shadows and the sides of its
 * outline first, the graphic itself last. All of them fade with its groups and its control's
 * state.
 */
#include "engine/paint/Coat.h"

#include "engine/paint/Corner.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Control.h"
#include "engine/ui/Outline.h"

namespace engine {

Pixel Coat::Of(Pixel color) const { return Tinted(isShadow ? Pixel{255, 255, 255, color.a} : color, tint); }

std::vector<Coat> CoatsOf(const Graphic& graphic, const Placement& place) {
    auto control = graphic.Owner().GetInParents<Control>();
    Color tint = control && control->targetGraphic.Get() == &graphic ? control->StateColor() : Color();
    tint.a *= GroupState::Of(graphic.Owner()).alpha;
    if (tint.a <= 0) return {};

    std::vector<Coat> coats;
    graphic.Owner().Each<Shadow>([&](Shadow& shadow) {
        if (!shadow.Enabled()) return;
        auto add = [&](Vec2 way) {
            Placement shifted{place(shadow.distance * way), place.right, place.up};
            coats.push_back({shifted, ToPixel(shadow.color.WithAlpha(shadow.color.a * tint.a)), true});
        };
        // An `Outline` is also a `Shadow`, so it gets this copy and three more, one towards each
        // diagonal: a distance of (2, -2) then also gives (2, 2), (-2, -2) and (-2, 2).
        add({1, 1});
        if (!dynamic_cast<Outline*>(&shadow)) return;
        for (Vec2 way : {Vec2(1, -1), Vec2(-1, 1), Vec2(-1, -1)}) add(way);
    });
    coats.push_back({place, ToPixel(tint)});
    return coats;
}

}
