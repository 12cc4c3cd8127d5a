#pragma once

#include <functional>

#include "engine/ui/Image.h"
#include "game/Namespaces.h"

namespace story {

/// A downloaded picture that fills its parent without being squeezed. Until it has one, plain hills show.
class Backdrop : public Component {
public:
    /// Below the parent's other children.
    static Ref<Backdrop> Make(SceneObject& parent);

    /// By its asset path. `onEnd` runs once, whether it comes or not; for no path and for what shows already, at once.
    void Show(const std::string& path, std::function<void()> onEnd);

    void OnLateFrame() override;

private:
    Ref<Image> picture_;
    Ref<SceneObject> hills_;
    std::string path_;
};

}
