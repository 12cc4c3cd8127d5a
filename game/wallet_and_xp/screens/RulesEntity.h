#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroup.h"
#include "game/Namespaces.h"

namespace wallet_and_xp {

/// One rule of an event.
class RulesEntity : public Component {
public:
    static constexpr int Unnumbered = -1;

    Ref<Label> rulesLabel, bulletLabel;
    Ref<SceneObject> bulletGO;
    Ref<LayoutGroup> verticalLayoutGroup;

    /// The index counts from 0.
    void UpdateUI(const std::string& rule, int index);
    void Hide() { Owner().SetActive(false); }
};

}
