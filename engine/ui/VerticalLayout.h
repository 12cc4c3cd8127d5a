#pragma once

#include "engine/ui/LinearLayout.h"

namespace engine {

/// Arranges its children from top to bottom.
class VerticalLayout : public LinearLayout {
public:
    VerticalLayout() : LinearLayout(1) {}
};

}
