#pragma once

#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace match {

/// Shows what time it is where the device is, as a text and with hands.
class Clock : public Component {
public:
    Ref<Label> clockText;
    Ref<SceneObject> hourHand, minuteHand;

    void OnStart() override;

private:
    void ShowTime();
};

}
