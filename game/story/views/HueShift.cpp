/*
 * Recolours a graphic's mesh by turning the red, green and blue of its corners around the line of
 * greys, by the angle that its material holds when the mesh is changed.
 */
#include "game/story/views/HueShift.h"

#include "engine/render/Material.h"

namespace story {

void HueShift::AddTo(Graphic& graphic) {
    graphic.material = std::make_shared<Material>("Hue");
    graphic.Owner().Add<HueShift>();
}

/// The colours lie around the axis of the greys.
void HueShift::ChangeMesh(std::vector<UiVertex>& corners) const {
    float hue = Get<Graphic>()->material->Get(Property, 0.0f);
    if (!std::isfinite(hue)) return;
    // By 120 degrees pure red becomes pure green, while a grey lies on the axis and stays as it
    // is.
    Quat turn = glm::angleAxis(glm::radians(hue), glm::normalize(Vec3(1)));
    for (UiVertex& corner : corners) {
        Pixel& color = corner.color;
        // The half makes the cut to whole bytes round to the nearest; the clamp is needed because
        // a turned strong colour can leave 0 to 255.
        glm::u8vec3 turned(glm::clamp(turn * Vec3(color.r, color.g, color.b) + 0.5f, 0.0f, 255.0f));
        color = {turned.r, turned.g, turned.b, color.a};
    }
}

}
