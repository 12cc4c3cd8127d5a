#pragma once

#include "engine/ui/CanvasGroup.h"
#include "game/Namespaces.h"

namespace ui {

/// While its object shows, another part is neither seen nor tapped.
class InPlaceOf : public Component {
public:
    Ref<CanvasGroup> covered;

    void OnEnabled() override { Uncover(false); }
    void OnDisabled() override { Uncover(true); }

private:
    void Uncover(bool show) {
        if (!covered) return;
        covered->alpha = show ? 1 : 0;
        covered->interactable = covered->blocksTouches = show;
    }
};

}
