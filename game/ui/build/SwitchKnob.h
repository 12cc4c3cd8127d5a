#pragma once

#include "engine/ui/Toggle.h"
#include "game/Namespaces.h"

namespace ui {

/// Slides to the right while its toggle is on.
class SwitchKnob : public Widget {
public:
    /// From the middle to either end.
    static constexpr float Way = 26;

    Ref<Toggle> toggle;

    void OnLateFrame() override;
};

}
