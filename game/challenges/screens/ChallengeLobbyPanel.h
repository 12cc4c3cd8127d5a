#pragma once

#include <optional>

#include "game/challenges/IChallengeCoordinator.h"
#include "game/ui/panel/Panel.h"
#include "game/ui/widgets/LoaderWithExit.h"

namespace challenges {

class QuestUiHandler;

/// The quest screen. No quest toast comes while it shows; when it hides, `HomeHooks::OnChallengeLobbyPanelClosed` is
/// raised.
class ChallengeLobbyPanel : public Panel, public IChallengeLobbyPanel {
public:
    Ref<QuestUiHandler> uiHandler;

    /// Its template. Once in an app.
    static void Register();

    void Initialize() override;
    void RefreshUI() override;
    void Show() override;
    void Hide() override;
    void OnReturn(PanelType panelType) override;
    void OnEnabled() override;
    void OnFrame() override;

private:
    void Activate();
    void Refresh();
    void OnFetched(int64_t status);

    /// Of the season.
    int shownDay_ = 0;
    std::optional<LoaderWithExit> loader_;
};

}
