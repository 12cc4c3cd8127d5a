#pragma once

#include <vector>

#include "game/inventory/champ/cards/ExpandableInfoCard.h"
#include "game/inventory/spare/ExpandingCardsLayoutHelper.h"

namespace inventory {

/// Base of a grid of cards of which one at a time may be open. It hears the cards of all grids.
class ExpandableCardsInfoBase : public Component {
public:
    ExpandingCardsLayoutHelper expandingCardsLayoutHelper;

    /// Once the cards are there.
    void Initialize();
    void ResetLayout() { expandingCardsLayoutHelper.Reset(); }

    void OnStart() override { expandingCardsLayoutHelper.GetLayoutDetails(); }

protected:
    using Item = character::Item;

    /// In the order of the grid's children.
    virtual std::vector<Ref<character::ExpandableInfoCard>> GetExpandableCards() const = 0;
    virtual void RegisterEvents();
    virtual void UnregisterEvents();
    virtual void OnCardExpandStart(const Item& record, int siblingIndex);
    virtual void OnCardCollapseStart(const Item& record, int siblingIndex);
};

}
