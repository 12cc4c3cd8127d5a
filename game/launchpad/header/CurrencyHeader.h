#pragma once

#include <vector>

#include "game/launchpad/header/CurrencyHeaderView.h"

namespace launchpad {

/// A row of counters.
class CurrencyHeader : public Component {
public:
    std::vector<Ref<CurrencyHeaderView>> currencies;

    /// The first of this type; may be none.
    Ref<CurrencyHeaderView> GetCurrency(CurrencyType type) const;
    void SetCurrencyInteractability(bool interactable);
    void SetCurrencyTypeInteractability(CurrencyType type, bool interactable);
    void SetCurrencyTypeVisibility(CurrencyType type, bool visible);
    void SetAllCurrencyVisibility(bool visible);
};

}
