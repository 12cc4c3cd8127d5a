#pragma once

#include <vector>

#include "game/core/device/IDeviceBackListener.h"
#include "game/launchpad/home/selector/CharacterItem.h"
#include "game/launchpad/home/selector/CharacterSelector.h"

namespace launchpad {

/// Opens the selector over the home page, lists the player's champs in it and brings the one that he looks at onto the
/// stage. Unless he confirms, the selected champ comes back.
class ChampPicker : public Component, public IDeviceBackListener {
public:
    Ref<CharacterSelector> selector;
    Ref<SceneObject> list;
    /// What makes room while the selector is open.
    Ref<SceneObject> covered;

    /// Over a whole page.
    static Ref<ChampPicker> Make(SceneObject& page, SceneObject& covered);

    void Open();
    void Close();

    bool OnDeviceBack() override;
    void OnStart() override;
    void OnDisabled() override { Close(); }

private:
    void ListChamps(const character::Item& selected);
    void LookAt(const character::Item& champ);
    void OnDetails(bool show, bool play);

    std::vector<Ref<CharacterItem>> items_;
    bool isOpen_ = false;
};

}
