/*
 * Passes switches for use and visibility on to one counter or to all of them. Calls for a type
 * reach only the first counter of that type.
 */
#include "game/launchpad/header/CurrencyHeader.h"

#include "game/ui/OptionalParts.h"

namespace launchpad {

Ref<CurrencyHeaderView> CurrencyHeader::GetCurrency(CurrencyType type) const {
    for (const auto& counter : currencies)
        if (counter && counter->currencyType == type) return counter;
    return {};
}

void CurrencyHeader::SetCurrencyInteractability(bool interactable) {
    // A counter may still decline: an inactive one ignores the call, and allowCurrencyClickAction
    // can keep its button off.
    for (const auto& counter : currencies)
        if (counter) counter->SetCurrencyButtonEnabled(interactable);
}

void CurrencyHeader::SetCurrencyTypeInteractability(CurrencyType type, bool interactable) {
    // A type without a counter is passed over.
    if (auto counter = GetCurrency(type)) counter->SetCurrencyButtonEnabled(interactable);
}

void CurrencyHeader::SetCurrencyTypeVisibility(CurrencyType type, bool visible) {
    SetVisible(GetCurrency(type), visible);
}

void CurrencyHeader::SetAllCurrencyVisibility(bool visible) {
    for (const auto& counter : currencies) SetVisible(counter, visible);
}

}
