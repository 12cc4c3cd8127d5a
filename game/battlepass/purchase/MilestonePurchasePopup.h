#pragma once

#include <optional>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/api/NetworkResponse.h"
#include "game/core/data/RewardsList.h"
#include "game/ui/popup/PopupBase.h"

namespace core {
class HourGlass;
}

namespace battlepass {

class MilestoneHandler;

/// Asks whether to buy the points that the next milestone lacks, and buys them. It stays until the server has answered,
/// but no longer than `Patience`.
class MilestonePurchasePopup : public PopupBase {
public:
    Ref<Label> purchasePriceText;
    Ref<Image> purchasePriceIcon;
    /// Tells why it can't be confirmed.
    Ref<SceneObject> tooDearText;
    std::vector<Ref<SceneObject>> rectTransformToRebuild;
    Ref<Button> confirmButton;
    Ref<SceneObject> animationParent;
    Ref<HourGlass> hourGlass;

    /// Inactive until it is shown.
    static Ref<MilestonePurchasePopup> Make();

    void Show(Ref<MilestoneHandler> handler);
    void Show(float delay) override;
    void Hide(float delay = 0) override;
    /// For a screen that goes. One that waits for the server stays.
    void Dismiss();
    void InitializePopup();
    void UpdateAnimation(bool isWaiting);
    void SetButtonInteractable(bool interactable) { confirmButton->interactable = interactable; }
    void RebuildLayouts();
    void OnConfirmClicked();

    bool OnDeviceBack() override;
    void OnHideCompleted() override;

private:
    enum class Step { Closed, Asking, Waiting };

    void OnAnswer(const api::NetworkResponse& answer, int wantedPoints);

    Step step_ = Step::Closed;
    Ref<MilestoneHandler> milestoneHandler_;
    std::optional<gameContent::Reward> costData_;
    /// The one whose points he lacks. Another may have begun since, in which he lacks more.
    Text season_;
    int nextMilestoneNum_ = 0, wantedPoints_ = 0;
    float nextMilestoneCost_ = 0;
    bool hasSufficientBalance_ = false;
    Running patience_;
};

}
