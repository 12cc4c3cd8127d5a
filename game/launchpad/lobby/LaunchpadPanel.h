#pragma once

#include "game/launchpad/lobby/LaunchpadPanelBase.h"
#include "game/messaging/LSConnStatus.h"

namespace character {
class CharacterSpawner;
}

namespace launchpad {

class ConnectionWatch;
class LaunchpadFooter;
class LaunchpadHeader;
class QuickPlayHint;

/// The lobby: a strip of pages between a header and a footer. It outlives matches, and opens again on the page on which
/// it was left. Only the page that shows is active.
class LaunchpadPanel : public LaunchpadPanelBase {
public:
    Ref<LaunchpadHeader> Header;
    Ref<LaunchpadFooter> Footer;
    Ref<character::CharacterSpawner> characterSpawner;
    /// The items of the pages come and go one by one.
    bool transitionTabItemsOnTabSelect = false;
    Ref<QuickPlayHint> hint;
    Ref<ConnectionWatch> connection;

    /// Its template.
    static void Register();
    /// None while there is no such lobby.
    static Ref<LaunchpadPanel> Registered();

    /// For the footer; all others say `NavigateToTab`.
    void ShowTab(UiPage page, const std::string& triggerSource, bool snapping);
    void HideTab(UiPage page);
    void ShowPreviousTab();
    Ref<LaunchpadtabBase> CurrentTab() const { return GetLaunchpadTab(currentSavedTab); }
    void ShowHeader();
    void HideHeader();

    Ref<ILaunchpadFooter> GetLaunchpadFooter() const override;
    Ref<ICurrencyHeader> Counters() const override;
    /// It always slides, but for the first page.
    void NavigateToTab(UiPage page, const std::string& triggerSource, bool snapping = false) override;
    void ShowChooseContest(const std::string& triggerSource, bool highlightPaidEvents = false) override;

    void Show() override;
    void Hide() override { Owner().SetActive(false); }
    void OnReturn(PanelType) override;
    void OnCreated() override;
    void OnDestroyed() override;

private:
    void ClickFooter(UiPage page);
    void ChangePage(UiPage page, bool snapping);
    void MoveTab(UiPage page, bool snapping);
    void Slide(const Move& move, bool snapping);
    void OnTransitionComplete();
    void ArriveIfInSight();
    std::string TriggerSourceOfShow() const;
    Routine FinishFirstShow();
    void OnPageWanted(UiPage page, const std::string& triggerSource) { NavigateToTab(page, triggerSource); }
    void OnCurrentPageChangedEvent(UiPage current, UiPage previous);
    void HandleApplicationPause(bool paused);
    void OnChannel(messaging::LSConnStatus status);
    void FetchBalances();

    /// The player has stood on it last.
    UiPage arrivedPage_ = UiPage::None;
    std::string triggerSource_;
    /// The real-time channel, and with it what was pushed meanwhile.
    bool wasLost_ = false;
    Running fetchingAgain_;
};

}
