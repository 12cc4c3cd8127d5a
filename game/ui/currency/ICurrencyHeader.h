#pragma once

#include <optional>

#include "engine/app/Global.h"
#include "engine/scene/SceneObject.h"
#include "game/ui/popup/CurrencyType.h"

namespace ui {

/// The row of counters to which collected rewards fly.
class ICurrencyHeader {
public:
    /// The one on the screen says so here.
    static inline Global<Ref<ICurrencyHeader>> Shown;

    virtual ~ICurrencyHeader() = default;
    /// None when it has no such counter.
    virtual Ref<SceneObject> GetCurrency(CurrencyType type) const = 0;
    virtual void SetInteractable(bool) {}
    /// Lifts the counters above what covers them.
    virtual void HighlightCurrencyHeader(bool /*interactable*/, std::optional<int> /*sortingOrder*/ = {}) {}
    virtual void UnhighlightCurrencyHeader(bool /*interactable*/) {}
    virtual void CheckCurrencyInteractability() {}
};

}
