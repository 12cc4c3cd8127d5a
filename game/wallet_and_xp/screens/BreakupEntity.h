#pragma once

#include "engine/ui/Label.h"
#include "game/wallet_and_xp/fees/DeductResourceRequest.h"

namespace wallet_and_xp {

/// One line of how a fee is taken.
class BreakupEntity : public Component {
public:
    Ref<Label> infoLabel, costLabel;
    /// The icons of the game's own currency and of the token.
    Ref<SceneObject> vcGO, vcQelCoin;

    void UpdateUI(const DeductData& deductData, const Ref<SceneObject>& parent);
    void Hide() { Owner().SetActive(false); }
};

}
