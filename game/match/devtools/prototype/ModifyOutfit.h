#pragma once

#include <memory>
#include <vector>

#include "engine/render/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace match {

struct Outfit;

/// Dresses a figure.
class ModifyOutfit : public Component {
public:
    std::shared_ptr<const Outfit> outfit;

    // The figure.

    Ref<Renderer> character, racket;
    /// One for each hat.
    std::vector<Ref<Renderer>> hatRenderers;
    Ref<SceneObject> glasses;
    std::vector<Ref<SceneObject>> hats;
    /// One for each style.
    std::vector<Ref<SceneObject>> hair;
    Ref<SceneObject> skirt;
    /// The materials of the body.
    size_t rendererPantsIndex = 0, rendererShirtIndex = 1, rendererSkinIndex = 2, rendererShoesIndex = 3;

    /// The one whom the user has chosen; else his next opponent.
    bool player = false;
    bool dontUpdateOnCreate = false;

    /// As that opponent.
    void Initialize(int index);
    /// `editor`: in the outfit's own materials, which change with whoever else wears it.
    void SetOutfit(bool editor);

    void OnCreated() override;
};

}
