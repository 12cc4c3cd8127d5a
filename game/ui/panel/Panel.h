#pragma once

#include <any>
#include <string>
#include <vector>

#include "engine/event/Event.h"
#include "engine/scene/Scenes.h"
#include "engine/tween/Ease.h"
#include "game/core/device/IDeviceBackListener.h"
#include "game/ui/panel/PanelType.h"

namespace ui {

/// Base of the full-screen views. Each registers itself with the PanelManager, which shows and hides it; the base
/// slides the panel's first child in from the right and out again.
class Panel : public Component, public IDeviceBackListener {
public:
    /// Each time the panel is enabled.
    Event<Panel&> OnReady;
    /// It is meant to be on the screen.
    bool IsShowing = false;
    /// Active from the start, though it isn't shown yet.
    bool enableOnStart = false;
    bool showOnStart = false;
    bool isPersistent = false;
    /// Never on the back stack: it stays until it is hidden by its type.
    bool isStaticPanel = false;
    Event<> OnSlideAnimationComplete;
    PanelType type = PanelType::None;
    /// By this name the scene gives the type.
    std::string panelTypeStr;
    /// Off: it can't be left by going back.
    bool isBackAllowed = true;

    bool OnDeviceBack() override;
    /// The player goes back from here.
    virtual void OnBack() {}
    virtual void OnContinue() {}
    void OnEnabled() override;
    virtual void Show();
    virtual void Hide();
    /// Moves the panel's first child to a place on the screen; snapping is at once and tells nobody. At the end the
    /// panel's own object is active, unless it was to be disabled.
    virtual void MoveTo(float target, bool snapping = false, bool disableOnComplete = false);
    virtual void MoveToY(float target, bool snapping = false, bool disableOnComplete = false,
                         Ease customEase = Ease::InOutCirc, float tweenDuration = 0.25f, int childIndexOverride = 0);
    virtual void ReceiveMessage(const std::vector<std::any>& args) { (void)args; }
    /// Back from another panel.
    virtual void OnReturn(PanelType panelType);
    virtual void OnDeepLink();
    void OnCreated() override;
    void OnStart() override { SetEnable(); }
    void OnDestroyed() override;

    void RegisterBackButtonListener();
    void UnregisterBackButtonListener();
    void OnMoveComplete(bool disableOnComplete);
    void PrepPanel(bool show = true) { IsShowing = show; }
    void SetActive(bool value);
    bool IsBackAllowed() const { return isBackAllowed; }
    void SetIsBackAllowed(bool value) { isBackAllowed = value; }
    void SetEnable();

private:
    void Slide(int axis, int child, float target, bool snapping, bool disableOnComplete, Ease ease, float seconds);
    void OnSceneUnloaded(const Scenes::Scene& scene);
};

}
