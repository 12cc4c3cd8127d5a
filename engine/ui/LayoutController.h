#pragma once

#include "engine/ui/Widget.h"

namespace engine {

/// Base of what sets sizes and places by rules: groups for their children, fitters for themselves.
class LayoutController : public Widget {
public:
    void OnEnabled() override;

private:
    friend class Layouts;
    /// False when nothing had to change.
    virtual bool Arrange(int axis) = 0;
    /// The next `Arrange` starts afresh, also when nothing seems to have changed.
    virtual void Forget() {}
    /// On one object, fitters come before groups.
    virtual int Rank() const { return 0; }
};

}
