#pragma once

#include "engine/render/Renderer.h"

namespace engine {

/// The colour in which a renderer is painted, faded by its opacity. Its own values go before its material's.
/// With a tone, that colour of the material if it has one.
inline Color ColorOf(const Renderer& renderer, const char* tone = nullptr, size_t slot = 0) {
    const Material* material = slot < renderer.materials.size() ? renderer.materials[slot].get() : nullptr;
    auto value = [&](const char* name, auto otherwise) {
        return renderer.values.Get(name, material ? material->Get(name, otherwise) : otherwise);
    };
    Color color = value(Material::MainColor, material ? Color{0.8f, 0.8f, 0.8f, 1} : Color());
    if (tone) color = value(tone, color);
    color = Lerp(color, Color().WithAlpha(color.a), value("_HitFlashAmount", 0.0f));
    return color.WithAlpha(color.a * value("_Opacity", 1.0f));
}

}
