#pragma once

#include <memory>
#include <string>

#include "engine/animation/Animator.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/tween/TweenHandle.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/battle/results/scripts/ChampProgressViews.h"
#include "game/inventory/champ/levelup/CharacterUpgradeInfo.h"
#include "game/ui/badges/INotification.h"
#include "game/ui/currency/CurrencyTextSpriteData.h"

namespace ui {
class ButtonEffects_JumpStretchSqueeze;
}

namespace character {

class CharacterGradeTierInfo;
class CharacterUpgradeConfirmPopup;

/// Offers a champ's next grade once he has filled the last tier of this one, on his own screen and on a match's result.
/// It leads the player through the upgrade and shows what that brings. Texts and effects may be absent.
class CharacterUpgradeInfoView : public Component,
                                 public battle::ICharacterUpgradeInfoView,
                                 public launchpad::INotification {
public:
    static constexpr double REWARD_TEXT_ANIMATE_DELAY = 0.5, REWARD_TEXT_ANIM_DURATION = 0.25;
    static constexpr float REWARD_TEXT_ANIM_POS_Y_OFFSET = 125;

    /// All that is seen of it. It shows only while there is something to offer.
    Ref<SceneObject> content;
    Ref<Label> upgradeFeeText, rewardText, upgradeToEarnMoreText;
    bool showUpgradeFee = true, showRewardSection = true, showUpgradeToEarnMoreText = true;
    Ref<SceneObject> rewardParent;
    Ref<Button> upgradeButton;
    CurrencyTextSpriteData upgradeRewardTextSpriteData, upgradeFeeTextSpriteData;
    Ref<SceneObject> upgradeButtonConfettiParent, upgradeButtonConfettiVFXParent;
    Ref<ParticleSystem> upgradeButtonConfettiVFX;
    bool showCurrencyHeaderInUpgradeFlow = false;
    Ref<CharacterGradeTierInfo> gradeTierInfo;
    Ref<ButtonEffects_JumpStretchSqueeze> upgradeButtonEffects;
    Ref<Animator> animator;

    static Ref<CharacterUpgradeInfoView> Make(SceneObject& parent);

    /// Without a result the last one stays.
    void Initialize(const Item& champ, std::shared_ptr<battle::ResultViewModelBase> resultViewModel) override;
    void Show(const Item& champ, const std::string& triggerSource, bool animateIn) override;
    void Hide(bool animateOut) override;
    bool IsDisplayed() const override { return isDisplayed_; }
    /// The champ can go on to his next grade; whether the player can pay is another question.
    bool UpgradeAvailable() const override;
    bool CanPay() const { return !insufficientBalance_; }
    void SetUpgradeButtonConfettiVisibility(bool show) override;
    void OnCharacterUpgradeSuccessful() override;
    void ShowAutoUpgradeRewards(ItemFees::Fee rewards,
                                std::function<void(rewards::LootBoxType, const std::string&)> onLootBoxTap) override;
    const Item& GetCharacterConfig() const { return champ_; }

    void ShowLevelUpSuccessParticles(float delay) { StartRoutine(LevelUpSuccessVFXRoutine(delay)); }
    void AnimateRewardText(bool animateIn);
    Routine DelayHide(float duration);
    /// Of "Intro" or "Outro"; 0 without that clip.
    float GetAnimatorClipLength(bool animatingIn) const;

    void OnCreated() override;

private:
    void VerifyUpgradeEligibility();
    void SetButtonInteractable(bool interactable);
    void ShowHint(bool animateIn);
    void OnUpgradeButtonClick();
    void SendClickBi() const;
    void OnConfirmationHidden(bool upgradeSuccess);
    void OnRewardFlowFinished(const gameContent::Costs& remaining);
    void OnLootBoxTapped(rewards::LootBoxType box);
    void ShowNewRecruitSlot();
    void ShowNewGearSlots();
    void OnUpgradeFlowCompleted();
    Routine LevelUpSuccessVFXRoutine(float delay);

    const std::shared_ptr<battle::BattleSession>& Session() const;

    Item champ_;
    std::shared_ptr<battle::ResultViewModelBase> result_;
    bool isDisplayed_ = false, upgradeAvailable_ = false, insufficientBalance_ = false, upgradeNotAvailable_ = false;
    bool upgradeSuccessful_ = false, newRecruitSlotAvailable_ = false;
    std::string rewardMessage_, upgradeMessage_, triggerSource_;
    Ref<CharacterUpgradeConfirmPopup> upgradeConfirmPopup_;
    Vec3 initialRewardTextLocalPosition_{0, 0, 0};
    TweenHandle rewardTextAnimSequence_;
    Subscription panelHides_, confirmationHides_;
};

}
