/*
 * Empties both rows and settles how many cards go into the first, by default 2 of 4 and otherwise
 * up to 3, which RowOf relies on.
 */
#include "game/rewards/RewardRows.h"

#include "game/ui/OptionalParts.h"

namespace rewards {

void RewardRows::Begin(size_t count) {
    DestroyChildren(row1);
    DestroyChildren(row2);
    inFirstRow_ = count == currencyCountForColumnConstraint ? numberOfCurrencyInColumnConstraint
                                                            : numberOfCurrencyInRowConstraint;
    ui::SetVisible(row2, count > numberOfCurrencyInRowConstraint);
}

}
