/*
 * Turns the slider's position into a texture shift each frame. The shift goes to a material copied
 * for this label, so other labels that share the original keep their look.
 */
#include "game/launchpad/effects/TextColorFill.h"

#include "engine/render/Material.h"

namespace launchpad {

void TextColorFill::OnCreated() {
    text = Get<Label>();
    slider = Owner().GetInParents<Slider>();
    if (text) text->material = textureMat = text->material ? text->material->Copy() : std::make_shared<Material>();
}

// Divides by the label's width, so `OnFrame` must rule out zero first. A centred text that wishes
// for 100 of 200 gets 0.25 to 0.75; a slider at 0.5 is then halfway through it, and a `step` of
// 0.1 gives 0.05.
std::pair<float, float> TextColorFill::Extent() const {
    float width = text->GetRect().Width(), share = text->Wish(0).preferred / width;
    switch (static_cast<int>(text->alignment) % 3) {
        case 0:
            return {std::max(0.f, text->margins.left - sliderFillOffset.x) / width, share};
        case 2:
            return {1 - share, 1 - (text->margins.right + sliderFillOffset.y) / width};
        default:
            return {(1 - share) / 2, (1 + share) / 2};
    }
}

void TextColorFill::OnFrame() {
    if (!slider || !text || text->GetRect().Width() <= 0) return;
    auto [start, end] = Extent();
    offset = InverseLerp(start, end, slider->Normalized()) * step;
    Apply();
}

void TextColorFill::Apply() {
    if (!text || !textureMat) return;
    offset = std::max(minRange, std::min(offset, maxRange));
    if (overrideTextColor) {
        text->color = overriddenTextColor;
        textureMat->Set(materialUnderlayColorPropertyName, overriddenUnderlayColor);
    }
    Material::Tiling& face = textureMat->TilingOf(materialFacePropertyName);
    // A mirrored face texture has a negative scale and must shift the other way.
    face.offset = {face.scale.x > 0 ? -offset : offset, 0};
}

}
