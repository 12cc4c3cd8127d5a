#pragma once

#include <optional>
#include <string>

#include "engine/data/Record.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ui/panel/Panel.h"
#include "game/ui/widgets/InlineTextSpriteData.h"
#include "game/ui/widgets/LoaderWithExit.h"

namespace launchpad {

struct AnnouncementSeasonButton {
    /// Empty keeps the button's own.
    Text button_text;
    /// It is shown.
    bool button_switch = false;
};
RECORD(AnnouncementSeasonButton, button_text, button_switch)

/// The season's announcement: a picture, the time that is left, and a button that leads to the battle pass.
class SeasonNotificationPanel : public Panel {
public:
    Ref<Label> status;
    Ref<SceneObject> statusParent;
    Ref<Image> seasonDetailsImage;
    InlineTextSpriteData seasonChallengeTimeTextSpriteData{.spriteIndexOrName = "clock"};
    Ref<Button> battlePassButton;
    Ref<Label> ctaButtonText;
    float dimTitleAlpha = 0.5f, regularTitleAlpha = 1;

    /// Its template. Once in an app.
    static void Register();

    // Both at once, without a slide.
    void Show() override;
    void Hide() override;

    void OnRacketPassButtonClicked();

private:
    void MoveImmediately();
    void GetButtonData();
    void UpdateUI();
    void UpdateSeasonImage();
    void OnDownloadComplete();
    void SeasonButtonInteractable(bool interactable);

    AnnouncementSeasonButton buttonData_;
    /// Of the picture that has come.
    std::string lastUsedImageUrl_;
    /// It has the back key.
    bool isUp_ = false;
    std::optional<LoaderWithExit> loader_;
};

}
