#pragma once

#include <functional>
#include <optional>

#include "engine/ui/Button.h"
#include "game/character/filter/FilterScreen.h"
#include "game/inventory/filter/FilterBi.h"
#include "game/ui/popup/PopupBase.h"

namespace inventory {

class FilterUiHandler;
class SortingUiHandler;

/// Lets the player choose what a screen's list shows and in which order. It works on a copy; "Apply" stores that in the
/// `FilterStore`, and "Reset" stores the default set at once.
class FilterView : public PopupBase {
public:
    /// Gets what was applied or reset, for `FilterBi`; none when neither was pressed.
    using CloseHandler = std::function<void(const std::optional<FilterBiData>&)>;

    /// What a list says in place of its items when none passes.
    static constexpr const char* NothingFound = "No results found. \nTry adjusting your filters";

    Ref<Button> applyFilterButton, resetFilterButton;
    Ref<FilterUiHandler> filterUiHandler;
    Ref<SortingUiHandler> sortingUiHandler;

    static void Register();
    /// Above all panels.
    static Ref<FilterView> Open(FilterScreenName screen, CloseHandler onViewClosed);

    void OnCreated() override;
    bool OnDeviceBack() override {
        OnCloseButtonClicked();
        return true;
    }
    void OnHideCompleted() override { Close(); }

private:
    void Initialize(FilterScreenName screen, CloseHandler onViewClosed);
    void OnApplyFilterButtonClicked();
    void OnResetFilterButtonClicked();
    void OnCloseButtonClicked();
    FilterBiData BiDataOf(bool isApplied) const;

    FilterScreenName filterScreenName_{};
    FilterScreen screen_;
    std::shared_ptr<FilterSet> filterSet_;
    CloseHandler onViewClose_;
    std::optional<FilterBiData> biData_;
};

}
