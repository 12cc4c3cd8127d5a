#pragma once

#include <vector>

#include "engine/app/Global.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/launchpad/footer/LaunchpadFooterTransitioner.h"
#include "game/ui/lobby/ILaunchpadFooter.h"

namespace launchpad::platform {

/// The platform's footer. A button's index is the value of its page, and all such footers show the same one.
class LaunchpadFooter : public Component, public ILaunchpadFooter {
public:
    static inline Global<int> currentTabIndex{[] { return -1; }};
    static inline Global<Event<int>> OnHighlightChanged;

    std::vector<Ref<Toggle>> toggles;
    /// One for each button.
    std::vector<Ref<Label>> toggleNames;
    Ref<LaunchpadFooterTransitioner> footerTransitioner;
    Event<int> OnTabChanged;
    /// From the second tap on.
    Event<> OnTabChangedNoInt;

    void TabClicked(int index);

    int TabCount() const override { return static_cast<int>(toggles.size()); }
    void Select(UiPage page) override;
    std::string GetCurrentTabName() const override;
    void Show() override { Owner().SetActive(true); }
    void Hide() override { Owner().SetActive(false); }
    bool IsVisible() const override { return Owner().ActiveInHierarchy(); }

    void OnCreated() override;
    void OnEnabled() override { Highlight(*currentTabIndex); }

private:
    bool Has(int index) const { return index >= 0 && index < TabCount(); }
    void Highlight(int selected);
    void MoveMarker();

    std::vector<Subscription> taps_;
    StateColors colors_;
    bool localInitialized_ = false;
};

}
