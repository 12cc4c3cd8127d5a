#pragma once

#include <vector>

#include "engine/data/Enum.h"
#include "engine/math/Color.h"
#include "engine/scene/SceneObject.h"
#include "game/ui/tabs/ITabItem.h"

namespace engine {
class Button;
class Image;
class Label;
}

namespace ui {

/// When a tab's title is dimmed.
ENUM(DimTabOption, None, OnUnavailable, OnDeselect, OnUnavailableOrDeselect)

/// A tab with a button, a picture that shows that it is selected, and the content that it opens.
class TabItem : public Component, public ITabItem {
public:
    Text tabName;
    bool tabAvailable = true;
    /// Announced, but not open yet.
    bool tabComingSoon = false;
    /// Otherwise a click is only reported.
    bool selectOnClick = true;
    /// Active while the tab is selected.
    Ref<Image> selectedImage;
    Ref<SceneObject> tabContent;
    Ref<Label> tabTitle;
    Ref<Label> tabComingSoonText;
    DimTabOption dimTitleOption = DimTabOption::None;
    Color availableColor, unavailableColor;
    float dimTitleAlpha = 0.5f;
    /// The title changes its colour in place of its opacity.
    bool isFontColorChangeRequired = false;
    Color selectedFontColor, unSelectedFontColor;
    std::vector<Ref<Image>> icons;
    Ref<TabController> tabController;
    Ref<Image> tabBackground;
    /// The first one below when the scene sets none.
    Ref<Button> button;
    int tabIndex = 0;

    Event<int, Text, bool>& OnTabSelected() override { return onTabSelected_; }
    int TabIndex() const override { return tabIndex; }
    bool IsSelected() const override;
    void SetIsSelected(bool selected) override;
    bool TabAvailable() const override { return tabAvailable; }
    void SetTabAvailable(bool available) override;
    Text TabName() const override { return tabName; }
    void SetTabName(Text name) override { tabName = std::move(name); }
    bool TabComingSoon() const { return tabComingSoon; }
    void SetTabComingSoon(bool comingSoon);

    void Initialize(Ref<TabController> controller, int index) override;
    void Show() override { Select(); }
    void Hide() override { ResetTab(); }
    void SetTabVisibility(bool visible) override { Owner().SetActive(visible); }
    void SetTabTitle(const std::string& title) override;

    virtual void TabClicked();
    virtual void ResetTab() { Deselect(); }
    virtual void Select() { SetIsSelected(true); }
    virtual void Deselect() { SetIsSelected(false); }
    virtual std::string GetComingSoonText() const { return "Coming Soon"; }

    void OnCreated() override;

private:
    bool DimsWhenUnavailable() const;
    bool IsDim(bool selected) const;
    void StyleTitle(bool selected);

    Event<int, Text, bool> onTabSelected_;
};

}
