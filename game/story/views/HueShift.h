#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/IMeshEffect.h"
#include "game/Namespaces.h"

namespace story {

/// Turns the colour of its graphic by what the graphic's material says, in degrees.
class HueShift : public Component, public IMeshEffect {
public:
    static constexpr const char* Property = "_Hue";

    /// With a material of its own.
    static void AddTo(Graphic& graphic);

    void ChangeMesh(std::vector<UiVertex>& corners) const override;
};

}
