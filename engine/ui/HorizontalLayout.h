#pragma once

#include "engine/ui/LinearLayout.h"

namespace engine {

/// Arranges its children from left to right.
class HorizontalLayout : public LinearLayout {
public:
    HorizontalLayout() : LinearLayout(0) {}
};

}
