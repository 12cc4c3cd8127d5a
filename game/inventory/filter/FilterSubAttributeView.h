#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/character/filter/FilterScreen.h"
#include "game/ui/popup/PopupBase.h"

namespace inventory {

class FilterPriceRangeHandler;

/// The values of one filter, to tick, or the price range. However the player leaves it, what he has chosen counts.
class FilterSubAttributeView : public PopupBase {
public:
    /// Gets the ticked values in the order of ticking.
    using CloseHandler = std::function<void(const std::vector<int>&)>;

    Ref<Label> title;
    Ref<Button> doneButton;
    Ref<SceneObject> filterAttributeParent;
    Ref<FilterPriceRangeHandler> priceRangeHandler;

    static void Register();
    static Ref<FilterSubAttributeView> Open();

    /// Only prices are written into the set.
    void Init(FilterType filterType, const FilterScreen& screen, const std::shared_ptr<FilterSet>& filterSet,
              CloseHandler onClosed);

    void OnCreated() override;
    bool OnDeviceBack() override {
        OnBackButtonClicked();
        return true;
    }
    void OnHideCompleted() override { Close(); }

private:
    void OnBackButtonClicked();
    void AddRow(const struct FilterKind& kind, int value, bool isChosen);

    std::vector<int> selectedParameters_;
    CloseHandler onFilterSubTypeClosed_;
};

}
