#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "game/launchpad/lobby/LaunchpadPanelBase.h"
#include "game/ui/currency/ICurrencyHeader.h"

namespace launchpad::platform {

/// The platform's lobby, which a scene may have in place of the game's. Its pages show before they slide, and it ends a
/// new player's first steps.
class LaunchpadPanel : public LaunchpadPanelBase {
public:
    static inline Global<Event<>> OnFueCompleted;

    /// With an `ILaunchpadFooter`.
    Ref<SceneObject> launchpadFooterGO;
    /// Its parent is the overlay of the first steps.
    Ref<Image> tutorialScrim;
    Ref<SceneObject> winCashPopup;

    void ShowTab(UiPage page, const std::string& triggerSource, bool snapping);
    void ShowWinCashOrEndTutorial(bool shouldShowWinPopup);
    void OnClickWinCash();

    Ref<ILaunchpadFooter> GetLaunchpadFooter() const override;
    Ref<ICurrencyHeader> Counters() const override { return *ICurrencyHeader::Shown; }
    void NavigateToTab(UiPage page, const std::string& triggerSource, bool snapping = false) override;
    void ShowChooseContest(const std::string& triggerSource, bool highlightPaidEvents = false) override;

    /// Ends the app.
    bool OnDeviceBack() override;
    void Show() override;
    void Hide() override;
    void OnReturn(PanelType) override;
    void OnCreated() override;

private:
    void MoveTab(UiPage page, bool snapping);
    void AnimateWinCash(const char* trigger);
    void HideTutorialOverlay();
    Routine CloseWinCash();
    Routine AskForPermission(float delay);

    Running notificationPermissionsCo_;
};

}
