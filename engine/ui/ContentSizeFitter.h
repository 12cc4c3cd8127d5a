#pragma once

#include "engine/ui/LayoutController.h"

namespace engine {

/// Makes its own rectangle as large as its text, image or layout group wants to be.
class ContentSizeFitter : public LayoutController {
public:
    enum class Fit { Unconstrained, Min, Preferred };

    Fit horizontal = Fit::Unconstrained;
    Fit vertical = Fit::Unconstrained;

private:
    bool Arrange(int axis) override;
};

}
