#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/ui/panel/UiPage.h"

namespace launchpad {

/// Hears that its button was switched, also when that happened silently.
class IToggleUpdater {
public:
    virtual ~IToggleUpdater() = default;
    virtual void OnToggleChanged(bool on) = 0;
};

/// Ties a button of the footer to its page, and gives it the look of its state.
class FooterToggleHelper : public Component, public IToggleUpdater {
public:
    UiPage uiPage = UiPage::None;
    Ref<Graphic> graphics;
    Color selectedColor, unselectedColor;
    // These may be absent.
    Ref<SceneObject> selectedBg, unSelectedBg;
    Ref<Label> title;
    Color selectedTitleColor{1, 1, 1}, unselectedTitleColor{0, 0, 0};

    UiPage GetUIPage() const { return uiPage; }
    /// Without a network the look stays, as the page does.
    void OnToggleChanged(bool on) override;
    void UpdateUI() { OnToggleChanged(Get<Toggle>()->Value()); }
    void SetToggleEnabled(bool enabled) { Get<Toggle>()->interactable = enabled; }

    void OnCreated() override { Get<Toggle>()->onChanged.Add(this, &FooterToggleHelper::OnToggleChanged); }
    void OnEnabled() override { UpdateUI(); }
};

}
