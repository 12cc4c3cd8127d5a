#pragma once

#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace match {

/// The plate behind the speed of a serve. It is seen for a moment once the number has come.
class Speedometer : public Component {
public:
    Ref<Label> number;

    static Ref<Speedometer> Make(SceneObject& hud);

    void OnLateFrame() override;

private:
    float shownFor_ = 0;
};

}
