/*
 * Finds the toggles that name this group and switches them through Toggle::Change. The list is
 * gathered anew for each question, so the group has none to keep up to date.
 */
#include "engine/ui/ToggleGroup.h"

#include <algorithm>

#include "engine/scene/World.h"
#include "engine/ui/Toggle.h"

namespace engine {

std::vector<Ref<Toggle>> ToggleGroup::Toggles() const {
    auto all = FindAll<Toggle>();
    std::erase_if(all, [this](const Ref<Toggle>& toggle) { return toggle->group != this || !toggle->Enabled(); });
    return all;
}

Ref<Toggle> ToggleGroup::Active() const {
    for (auto& toggle : Toggles())
        if (toggle->Value()) return toggle;
    return {};
}

void ToggleGroup::SetAllOff(bool tell) {
    // Otherwise Change would refuse to turn off the last one that is on.
    bool allowed = std::exchange(allowAllOff, true);
    for (auto& toggle : Toggles())
        if (toggle) toggle->Change(false, tell);
    allowAllOff = allowed;
}

bool ToggleGroup::AnyOnBeside(const Toggle& toggle) const {
    auto all = Toggles();
    return std::any_of(all.begin(), all.end(),
                       [&](const Ref<Toggle>& item) { return item != &toggle && item->Value(); });
}

void ToggleGroup::TurnOffOthers(const Toggle& toggle, bool tell) {
    // Toggle::Change sets its own on_ before it calls this, so AnyOnBeside finds it and the others
    // may go off.
    for (auto& other : Toggles())
        if (other && other != &toggle) other->Change(false, tell);
}

}
