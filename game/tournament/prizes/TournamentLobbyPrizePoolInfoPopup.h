#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/gameContent/data/GameModeData.h"
#include "game/ui/popup/PopupBase.h"

namespace tournament {

/// What else an event says about its prizes, as a numbered list.
class TournamentLobbyPrizePoolInfoPopup : public PopupBase {
public:
    static constexpr const char* ADDITIONAL_INFO = "ADDITIONAL INFO";

    Ref<Label> titleText, infoText;
    Ref<Button> okayButton;

    /// Hidden, on a parent that fills the screen.
    static Ref<TournamentLobbyPrizePoolInfoPopup> Make(SceneObject& screen);

    void ShowPopup(gameContent::BannerRulesText bannerRules, std::function<void()> onHidden);
    void Show(float delay) override;
    void Hide(float delay) override;
    void OnHideCompleted() override;

private:
    void SetInfo();
    void OnOkayClicked() { Hide(0); }

    gameContent::BannerRulesText bannerRulesText;
    std::function<void()> onHideCompleted;
};

}
