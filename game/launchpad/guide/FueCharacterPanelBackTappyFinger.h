#pragma once

#include "game/common/remoteconfig/Constant.h"
#include "game/fue/steps/LobbyStep.h"

namespace fue {

/// A finger on the way out of the champ's screen, when the player knows his gear.
class FueCharacterPanelBackTappyFinger : public LobbyStep {
public:
    Ref<Rect> backButton;

    FueCharacterPanelBackTappyFinger()
        : LobbyStep(Constant::FUE_CHARACTER_PANEL_CLOSE_TAPPY_FINGER_STEP,
                    {.page = UiPage::CharacterInfo, .shows = Shows::Finger, .blocksBackKey = true}) {}

    void OnCreated() override;

protected:
    bool IsWanted() override;
    Ref<Rect> Target() override { return backButton; }
    void OnTargetTapped() override {}
    void OnShown() override;

private:
    void OnCloseGearDetailsPopup() { isGearPopupClosed_ = true; }

    bool isGearPopupClosed_ = false;
};

}
