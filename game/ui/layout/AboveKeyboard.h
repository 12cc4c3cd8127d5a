#pragma once

#include "engine/ui/Widget.h"
#include "game/Namespaces.h"

namespace ui {

/// Raises a widget that stands in no row or column as far as the phone's keyboard would cover it, but not off the
/// screen.
class AboveKeyboard : public Widget {
public:
    float gap = 16;

    void OnFrame() override;

private:
    float raised_ = 0;
};

}
