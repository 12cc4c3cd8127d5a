#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace ui {

/// Gives the image of the same object the icon of the real-money currency.
class TokenIconUpdate : public Component {
public:
    void OnStart() override;
};

}
