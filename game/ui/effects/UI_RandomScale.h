#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace ui {

/// Gives a widget a size by chance.
class UI_RandomScale : public Component {
public:
    float sizeMin = 1, sizeMax = 1;

    void OnStart() override {
        if (Place().GetRect()) Place().SetLocalScale(Chance().Range(sizeMin, sizeMax));
    }
};

}
