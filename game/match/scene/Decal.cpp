/*
 * Copies "_Size" to the width and depth of the object and "_OpacityBackground" to "_Opacity" in
 * every late frame, skipping what the material lacks.
 */
#include "game/match/scene/Decal.h"

#include "engine/render/Material.h"
#include "engine/render/MeshRenderer.h"

namespace match {

void Decal::OnLateFrame() {
    auto material = Get<MeshRenderer>()->OwnMaterial();
    if (material->Has("_Size")) {
        float size = material->Get<float>("_Size");
        Place().SetLocalScale({size, 1, size});
    }
    if (material->Has("_OpacityBackground")) material->Set("_Opacity", material->Get<float>("_OpacityBackground"));
}

}
