/*
 * Fills one pooled line of a fee's breakup and puts it last under the given parent, so lines
 * filled in turn stand in that order.
 */
#include "game/wallet_and_xp/screens/BreakupEntity.h"

#include "game/ui/OptionalParts.h"

namespace wallet_and_xp {

void BreakupEntity::UpdateUI(const DeductData& deductData, const Ref<SceneObject>& parent) {
    Owner().SetActive(true);
    Owner().SetParent(parent);
    Owner().SetAsLastSibling();
    infoLabel->text = deductData.title;
    costLabel->text = deductData.amount;
    SetVisible(vcGO, deductData.resourceType == ResourceType::key);
    SetVisible(vcQelCoin, deductData.resourceType == ResourceType::qelCoin);
}

}
