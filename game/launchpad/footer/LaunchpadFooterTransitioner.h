#pragma once

#include "engine/ui/Rect.h"
#include "game/Namespaces.h"

namespace launchpad {

/// Slides the footer's marker under the selected button.
class LaunchpadFooterTransitioner : public Component {
public:
    static constexpr float SELECTION_TRANSITION_DURATION = 0.25f;

    /// Anchored like the buttons.
    Ref<Rect> transitionerRect;

    void TransitionToSelected(const Ref<Rect>& selected);
    /// Makes the marker as wide as one button.
    void OnStart() override;
};

}
