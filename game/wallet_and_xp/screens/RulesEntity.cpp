/*
 * Fills one rule's row, with a narrower text and a wider left padding when a number stands before
 * it.
 */
#include "game/wallet_and_xp/screens/RulesEntity.h"

#include "engine/ui/Layout.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Boxes.h"

namespace wallet_and_xp {

void RulesEntity::UpdateUI(const std::string& rule, int index) {
    bool isNumbered = index != Unnumbered;
    Owner().SetActive(true);
    rulesLabel->text = rule;
    // Index 0 shows 1; Unnumbered gives 0, but then the bullet is hidden.
    bulletLabel->text = ToText(index + 1);
    SetVisible(bulletGO, isNumbered);
    FixSize(rulesLabel, {isNumbered ? 475 : 516, -1});
    verticalLayoutGroup->padding.left = isNumbered ? 102 : 44;
    ForceRebuild(Ref(&Owner()));
}

}
