#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "game/core/data/RewardsList.h"
#include "game/ui/currency/ICurrencyHeader.h"
#include "game/ui/popup/PopupBase.h"

namespace rewards {

class RewardCollectionManager;
class UpgradeRewardsUITemplate;

/// Shows currencies or shards on cards in up to two rows. When the player collects, they fly to their counters and the
/// popup hides and destroys itself.
class CurrencyRewardPopup : public PopupBase {
public:
    static constexpr const char* Template = "popups/currency_reward";
    static constexpr const char *CURRENCY_TITLE = "CURRENCY", *SHARDS_TITLE = "SHARDS";

    Ref<Button> collectButton;
    Ref<Label> popupLabelText, titleText;
    Ref<RewardCollectionManager> rewardCollectionManager;
    std::vector<Ref<Rect>> rectTransformToReBuild;
    Ref<SceneObject> rewardHolderRow1, rewardHolderRow2;
    /// Copied for each card; the second for a reward that comes alone.
    Ref<UpgradeRewardsUITemplate> currencyTemplate, soleTemplate;
    /// Takes no taps while the popup is there. Set by the scene, else the one that is shown.
    Ref<ICurrencyHeader> launchpadHeader;
    Ref<Canvas> popUpCanvas;
    /// So many cards stand in rows of `numberOfCurrencyInColumnConstraint`.
    size_t currencyCountForColumnConstraint = 4;
    size_t numberOfCurrencyInColumnConstraint = 2, numberOfCurrencyInRowConstraint = 3;

    using PopupBase::Show;
    /// An empty label leaves the template's.
    void Show(std::vector<gameContent::RewardsList> rewards, std::function<void()> onHideCompleted,
              const std::string& labelText = "");
    void SetPopupLabelText(std::string text) { popupLabelText->text = std::move(text); }
    void ClosePopUp();

    void Hide(float delay) override;
    void OnHideCompleted() override;
    void OnDestroyed() override { FreeHeader(); }

private:
    void BuildCards();
    void AddCard(const gameContent::RewardsList& reward, Ref<SceneObject> row);
    void Collect();
    void Collect(const gameContent::RewardsList& reward);
    void FreeHeader();

    std::vector<gameContent::RewardsList> rewardsList;
    bool isRewardAnimationPlaying = false;
    bool isHiding_ = false;
    std::function<void()> onHideCompleteEvent;
    Ref<Image> seasonalGemRefIcon;
    Subscription collecting_;
};

}
