#pragma once

#include <map>
#include <vector>

#include "engine/ui/Toggle.h"
#include "game/launchpad/footer/LaunchpadFooterTransitioner.h"
#include "game/ui/lobby/ILaunchpadFooter.h"

namespace character {
class CharacterSpawner;
}

namespace launchpad {

class LaunchpadPanel;

/// The bar of page buttons below the lobby. Every change of page goes through it.
class LaunchpadFooter : public Component, public ILaunchpadFooter {
public:
    static constexpr double screenBlockDuration = 0.6;

    Ref<Rect> bgImage;
    /// Of one group, each with a `FooterToggleHelper`.
    std::vector<Ref<Toggle>> toggles;
    Ref<LaunchpadFooterTransitioner> footerTransitioner;
    Ref<character::CharacterSpawner> characterSpawner;
    Ref<LaunchpadPanel> LaunchpadPanelInstance;

    /// At the bottom of something that fills the safe area.
    static Ref<LaunchpadFooter> Make(SceneObject& parent, const LaunchpadPanel& lobby);

    /// None for a page without a button.
    Ref<Toggle> ToggleOf(UiPage page) const;
    /// Moves the lobby to the button's page. Without a network it says so instead, and answers false.
    bool TabClicked(const Ref<Toggle>& toggle) { return Click(toggle, false); }
    UiPage GetCurrentTabUiPage() const { return currentTab_; }
    void RebuildLayouts();
    void OnTransitionComplete();

    int TabCount() const override { return static_cast<int>(toggles.size()); }
    void Select(UiPage page) override;
    std::string GetCurrentTabName() const override { return std::string(EnumName(currentTab_)); }
    void Show() override { Slide(true); }
    void Hide() override { Slide(false); }
    bool IsVisible() const override { return isVisible_ && Owner().ActiveInHierarchy(); }

    void OnCreated() override;

private:
    void OnTapped(const Ref<Toggle>& toggle);
    bool Click(const Ref<Toggle>& toggle, bool byFinger);
    void Light(UiPage page, bool on);
    void TransitionToCurrentTab();
    void Slide(bool in);

    std::vector<Subscription> taps_;
    UiPage currentTab_ = UiPage::None;
    /// The first page has arrived.
    bool isFirstTransition_ = false;
    bool isVisible_ = true;
};

}
