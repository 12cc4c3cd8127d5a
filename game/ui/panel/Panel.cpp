/*
 * Enters a panel in the PanelManager's table when it is created, removes it when it is destroyed,
 * and slides it in and out in between. The manager calls SetActive, which sets IsShowing and then
 * runs Show or Hide. Hiding leaves the object active until the slide has ended, and OnMoveComplete
 * then disables it.
 */
#include "game/ui/panel/Panel.h"

#include "engine/input/Screen.h"
#include "engine/tween/Tween.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/widgets/ScreenTransition.h"

namespace ui {

void Panel::OnCreated() {
    // A name given by the scene overrides `type`. An unknown name becomes None, which the manager
    // refuses to register.
    if (!panelTypeStr.empty()) type = ParseEnum<PanelType>(panelTypeStr).value_or(PanelType::None);
    PanelManager::RegisterPanel(type, this);
    Scenes::Unloaded->Add(this, &Panel::OnSceneUnloaded);
    if (isPersistent) PersistentObjectManager::DontDestroyOnLoad(&Owner(), false);
}

void Panel::OnDestroyed() { PanelManager::UnregisterPanel(type); }

void Panel::OnSceneUnloaded(const Scenes::Scene&) {
    if (!isPersistent) DestroyNow(&Owner());
}

void Panel::SetEnable() {
    // The panel may have been shown before its start, and IsShowing keeps it active then.
    Owner().SetActive(enableOnStart || IsShowing);
    if (showOnStart && !IsShowing) PanelManager::ShowPanel(type, false);
}

void Panel::OnEnabled() { OnReady(*this); }

void Panel::SetActive(bool value) {
    IsShowing = value;
    value ? Show() : Hide();
}

void Panel::Show() {
    RegisterBackButtonListener();
    ScreenTransition::ShowTransition();
    int width = Screen::Current->width;
    // Puts the child off the screen before it slides to the middle: at a width of 1080 it jumps to
    // 2160 and moves to 540.
    MoveTo(static_cast<float>(2 * width), true);
    MoveTo(static_cast<float>(width / 2));
}

void Panel::Hide() {
    UnregisterBackButtonListener();
    MoveTo(static_cast<float>(2 * Screen::Current->width), false, true);
}

/// A link may show again what is there already, and a way back hide again what another screen has covered.
void Panel::RegisterBackButtonListener() {
    UnregisterBackButtonListener();
    if (isBackAllowed) DeviceBackManager::RegisterListener(this);
}
void Panel::UnregisterBackButtonListener() {
    if (isBackAllowed && DeviceBackManager::IsRegistered(this)) DeviceBackManager::UnregisterListener(this);
}

void Panel::MoveTo(float target, bool snapping, bool disableOnComplete) {
    Slide(0, 0, target, snapping, disableOnComplete, Ease::InOutCirc, 0.25f);
}

void Panel::MoveToY(float target, bool snapping, bool disableOnComplete, Ease customEase, float tweenDuration,
                    int childIndexOverride) {
    Slide(1, childIndexOverride, target, snapping, disableOnComplete, customEase, tweenDuration);
}

void Panel::Slide(int axis, int child, float target, bool snapping, bool disableOnComplete, Ease ease, float seconds) {
    Ref<SceneObject> moved = Owner().Child(child);
    if (snapping) {
        if (!moved) return;
        Vec3 position = moved->transform.Position();
        position[axis] = target;
        position.z = 0;
        moved->transform.SetPosition(position);
        return;
    }
    // Finishes a slide that is still running, so that two don't pull at the same child.
    Tween::Complete(moved);
    TweenHandle slide = axis == 0 ? Tween::MoveX(moved, target, seconds) : Tween::MoveY(moved, target, seconds);
    // The panel may be destroyed during the slide, and the callback must not touch it then.
    slide.Ease(ease).OnComplete(WhileAlive(this, [this, disableOnComplete] { OnMoveComplete(disableOnComplete); }));
}

void Panel::OnMoveComplete(bool disableOnComplete) {
    // Listeners are told before the object is disabled.
    OnSlideAnimationComplete();
    Owner().SetActive(!disableOnComplete);
}

bool Panel::OnDeviceBack() {
    PanelManager::PrevPanel();
    // The press counts as handled even when PrevPanel refuses to go back.
    return true;
}

void Panel::OnReturn(PanelType) {
    IsShowing = true;
    Show();
}

void Panel::OnDeepLink() { PanelManager::ShowPanel(type, true); }

}
