#pragma once

#include "engine/ui/Image.h"
#include "game/Namespaces.h"

namespace story {

/// A downloaded picture that fills its parent without being squeezed. Until it has one, plain hills show.
class Backdrop : public Component {
public:
    /// Answers the image for the picture.
    static Ref<Image> Make(SceneObject& parent);

    void OnLateFrame() override;

private:
    Ref<Image> picture_;
};

}
