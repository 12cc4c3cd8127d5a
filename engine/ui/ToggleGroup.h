#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace engine {

class Toggle;

/// Lets one of its toggles be on at a time. Toggles name their group themselves; inactive ones don't count.
class ToggleGroup : public Component {
public:
    /// A tap on the one that is on turns it off.
    bool allowAllOff = false;

    std::vector<Ref<Toggle>> Toggles() const;
    /// The one that is on, if any.
    Ref<Toggle> Active() const;
    void SetAllOff(bool tell = true);

private:
    friend class Toggle;
    bool AnyOnBeside(const Toggle& toggle) const;
    void TurnOffOthers(const Toggle& toggle, bool tell);
};

}
