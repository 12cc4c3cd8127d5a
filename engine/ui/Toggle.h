#pragma once

#include "engine/event/Event.h"
#include "engine/ui/Control.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

class ToggleGroup;

/// A button that stays on or off.
class Toggle : public Control, public IPointerClick {
public:
    /// Seen while it is on.
    Ref<Graphic> mark;
    /// Of its toggles at most one is on.
    Ref<ToggleGroup> group;
    Event<bool> onChanged;

    bool Value() const { return on_; }
    void Set(bool on) { Change(on, true); }
    /// Without raising `onChanged`, here or in the group.
    void SetSilently(bool on) { Change(on, false); }

    void OnEnabled() override;
    void OnPointerClick(const PointerEvent&) override {
        if (Responds()) Set(!on_);
    }

private:
    friend class ToggleGroup;
    void Change(bool on, bool tell);

    bool on_ = false;
};

}
