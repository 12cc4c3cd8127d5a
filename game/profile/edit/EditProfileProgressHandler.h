#pragma once

#include "engine/ui/Slider.h"
#include "game/Namespaces.h"

namespace profile {

/// The strip above a step: a marker for each thing that was missing, ticked when it has been given. It is built once.
class EditProfileProgressHandler : public Component {
public:
    /// A row.
    Ref<SceneObject> stepsHolder;
    Ref<Slider> progressSlider;

    static Ref<EditProfileProgressHandler> Make(SceneObject& column);

    void OnStart() override;
};

}
