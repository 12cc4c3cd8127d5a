#pragma once

#include "engine/ui/Label.h"
#include "game/ui/panel/UiPage.h"

namespace launchpad {

/// The badge on the menu button of one page. The profile's has a banner too, while a spin or a claim is free.
class MenuNotification : public Component {
public:
    UiPage menuItem = UiPage::None;
    Ref<SceneObject> notification, freeBannerItem;
    Ref<Label> infoText;

    UiPage GetMenuPage() const { return menuItem; }
    void ShowNotification(const std::string& text);
    void HideNotification();
    /// Looks at the banner now, and every few seconds from here on.
    void CheckHudStatus();
    /// Shows or hides the banner, and answers whether something is free.
    bool IsSpinnerAvailable();

    void OnStart() override;
    void OnEnabled() override;

private:
    void HandleNotificationReceived(UiPage page, const std::string& text, bool show);

    Running bannerCheck_;
};

}
