#pragma once

#include <string>
#include <vector>

#include "engine/ui/Dropdown.h"
#include "game/Namespaces.h"

namespace match {

/// Lets a finger choose in a dropdown: a tap on its field lists the options over the screen.
class Picker : public Component {
public:
    Ref<Dropdown> dropdown;

    /// A field as wide as its column; in a row say `Grow` of its parent.
    static Ref<Dropdown> Make(SceneObject& parent, const std::vector<std::string>& options = {});

    void Open();
    void OnDisabled() override { Close(); }

private:
    void Choose(int option);
    void Close();

    Ref<SceneObject> list_;
    std::vector<Subscription> taps_;
};

}
