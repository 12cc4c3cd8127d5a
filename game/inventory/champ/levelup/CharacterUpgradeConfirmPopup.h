#pragma once

#include <memory>
#include <string>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/presentation/TextSlideAndFadeTweener.h"
#include "game/inventory/champ/levelup/CharacterUpgradeInfo.h"
#include "game/rewards/UpgradeRewardsUITemplate.h"
#include "game/ui/currency/CurrencyTextSpriteData.h"
#include "game/ui/popup/PopupBase.h"

namespace character {

class CharacterLevelInfoView;

/// Shows what a champ's next grade brings and costs, and asks the server for it. It stays while that is under way, and
/// `ChampEvents::OnUpgradePopupHide` tells how it ended.
class CharacterUpgradeConfirmPopup : public PopupBase {
public:
    static constexpr const char* Template = "popups/champ_upgrade";

    Ref<SceneObject> launchpadHeader;
    Ref<Label> titleText, champNameText;
    Ref<Image> characterImage;
    Ref<Button> upgradeButton, closeButton;
    Ref<Label> upgradeButtonText;
    Ref<SceneObject> upgradeRewardsViewHolder, upgradeRewardsContentParent, upgradeCostsContentParent;
    /// Copied for each row.
    Ref<rewards::UpgradeRewardsUITemplate> upgradeRewardsTemplate, upgradeCostTemplate;
    CurrencyTextSpriteData upgradeSpriteData;
    Ref<CharacterLevelInfoView> levelInfoView;
    /// For a champ below the last tier of his grade, and for one who has reached it.
    Ref<SceneObject> nextTierText, gradesParent;
    Color insufficientFundsUpdateCostColor{1, 0, 0, 1}, insufficientFundsCostBGColor{1, 0, 0, 1};
    Ref<TextSlideAndFadeTweener> upgradeButtonTextTweener;

    static void Register();

    void ShowPopup(std::shared_ptr<CharacterUpgradeInfo> record, const std::string& triggerSource,
                   bool displayCurrencyHeader, CharacterUpgradeInfo::OnRewardsLeft onUpgradeFlowCompleted);
    void SetUpgradeInteractability(bool interactable) { upgradeButton->interactable = interactable; }

    void Show(float delay) override;
    /// Not while the server is asked, unless it takes too long.
    void Hide(float delay) override;
    void OnShowCompleted() override;
    void OnHideCompleted() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    const Item& Champ() const { return info_->CharacterInfoData; }
    void Initialize();
    void ShowTitle();
    void InitializeUpgradeRewards();
    /// Answers how many slots the next grade opens.
    int AddGearSlotRow();
    void AddRewardRow(const gameContent::RewardsList& reward);
    void AddRow(gameContent::RewardType type, std::shared_ptr<Sprite> icon, const std::string& text,
                const Text& currencyType);
    void InitializeCostToUpgrade();
    void SetUpgradeBtnText(const std::string& text);
    void OnUpgradeButtonClicked();
    void SendConfirmBi() const;
    void OnLevelUpSuccess(const std::string& text);
    void Succeed();
    void OnAnswer(int64_t status);
    Routine ShowUpgradeFailed();

    std::shared_ptr<CharacterUpgradeInfo> info_;
    std::string triggerViewSource_;
    CharacterUpgradeInfo::OnRewardsLeft onUpgradeFlowCompleted_;
    bool displayHeader_ = false, champUpgradeRequestRunning_ = false, upgradeSuccessful_ = false, isHiding_ = false;
};

}
