#pragma once

#include <memory>
#include <vector>

#include "engine/math/Color.h"
#include "engine/ui/Widget.h"

namespace engine {

class Material;
struct UiVertex;

/// Base of everything that is seen on a canvas.
class Graphic : public Widget {
public:
    Color color;
    /// Touches end here and don't reach what lies behind, however transparent it is.
    bool catchesTouches = true;
    /// None: the usual one. Several graphics may share one; give this a copy to change it for one alone.
    std::shared_ptr<Material> material;

    /// Its corners as the mesh effects of the object leave them: bottom left, top left, top right, bottom right. They
    /// are made anew in every call, so that no change has to be reported.
    std::vector<UiVertex> Mesh() const;

    void SetAlpha(float alpha) { color.a = Clamp01(alpha); }
};

}
