#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace rewards {

/// Two rows for the cards of rewards or costs. Up to three stand in the first one, and four stand two by two.
struct RewardRows {
    size_t currencyCountForColumnConstraint = 4;
    size_t numberOfCurrencyInColumnConstraint = 2, numberOfCurrencyInRowConstraint = 3;
    Ref<SceneObject> row1, row2;

    /// Empties them for so many cards.
    void Begin(size_t count);
    /// Where the card at that place belongs.
    Ref<SceneObject> RowOf(size_t place) const { return place < inFirstRow_ ? row1 : row2; }

private:
    size_t inFirstRow_ = 0;
};

}
