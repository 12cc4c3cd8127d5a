#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/sound/AudioSource.h"
#include "engine/tween/TweenHandle.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/battle/results/scripts/ChampProgressViews.h"
#include "game/character/attributes/CharacterInfoAttributeView.h"
#include "game/core/presentation/TextSlideAndFadeTweener.h"
#include "game/inventory/champ/levelup/TierProgress.h"
#include "game/inventory/champ/levelup/TierSliderUI.h"
#include "game/ui/currency/CurrencyTextSpriteData.h"

namespace profile {
class OthersProfilePicUpdater;
}

namespace character {

class CharacterGradesInfo;
class TraitViewPopup;

ENUM(LevelInfoIconDisplayType, Nft, ChampPoints)
ENUM(LevelInfoProgressInfoType, XP, LEVEL, LEVEL_PROGRESS)
ENUM(LevelInfoNextTierDisplayType, NextTier, Tier)
ENUM(LevelInfoNextRewardDisplayType, NextTierReward, NextRewardAtTier)

/// Which parts a champ's progress gets. The bar and the name of the tier are always there.
struct LevelInfoParts {
    /// The stars of his grade, beside the tier.
    bool stars = true;
    /// A small bar for each tier of the grade.
    bool tiers = true;
    /// What the next tier brings.
    bool reward = true;
    /// The column for play style and rarity, and a button for his traits.
    SceneObject* attributes = nullptr;
    /// Its owner has something to tell when it is tapped. It swallows taps that are meant for what lies below.
    bool tappable = false;
};

/// A champ's progress: the bar of his tier, which fills from what he had before his last match. It tells when it has
/// done so, and then its owner may offer the next grade. Any of its parts may be absent.
class CharacterLevelInfoView : public Component, public battle::ICharacterLevelInfoView {
public:
    Ref<Image> background;
    bool showBackground = true;
    Ref<Label> currentLevelText, nextLevelText, levelProgressText, rewardText;
    Ref<Slider> levelProgress;
    Ease levelProgressEaseType = Ease::InCirc;
    Ref<SceneObject> cpIconHolder, nftIconHolder;
    Ref<profile::OthersProfilePicUpdater> nftProfilePicUpdater;
    LevelInfoIconDisplayType iconDisplayType = LevelInfoIconDisplayType::ChampPoints;
    LevelInfoProgressInfoType progressInfoType = LevelInfoProgressInfoType::XP;
    LevelInfoProgressInfoType currentLevelInfoType = LevelInfoProgressInfoType::LEVEL;
    LevelInfoNextTierDisplayType nextTierDisplayType{};
    LevelInfoNextRewardDisplayType nextRewardDisplayType{};
    Ref<SceneObject> progressXPCompleteSpark;
    CurrencyTextSpriteData rewardTextSpriteData;
    Ref<Image> levelUpRewardIcon;
    Ref<Button> levelProgressButton;
    Ref<CharacterGradesInfo> gradesInfo;
    bool showNextAvailableGrade = false;
    Ease pulseEaseType = Ease::InOutFlash;
    Ref<TextSlideAndFadeTweener> progressTextTweener;
    Ref<Image> upgradeGlow;
    std::vector<Ref<TierSliderUI>> tierSliders;
    Ref<SceneObject> tierSliderLayout, attributeLayout;
    std::vector<Ref<CharacterInfoAttributeView>> characterAttributeViews;
    bool showTraitButton = false;
    Ref<Button> traitButton;
    Ref<Image> progressBarStarImage;
    Color defaultStarColor, redColorStarColor;
    float attributeLayoutTime = 0.1f;

    /// As wide as its column.
    static Ref<CharacterLevelInfoView> Make(SceneObject& parent, const LevelInfoParts& parts = {});

    void Show(const Item& record, bool animateIn, bool snapToProgress) override;
    /// Fills everything but the bar.
    void Initialize(const Item& record) override;
    void Hide(bool animateOut) override;
    /// The next showing doesn't wait for the screen to come.
    void Reset() { firstProgressInitialization_ = false; }

    void SetLevelProgress(bool tweenValue);
    void UpdateXp();
    bool IsProgressFull() const override { return xp_.IsFull(); }
    bool IsStartingProgressFull() const override { return xp_.IsStartingFull(); }
    void SetCurrentLevelText();
    void SetNextLevelText();
    void TweenToCurrentLevelText();

    /// The bar pulses and says "UPGRADE!".
    void AnimateLevelProgress();
    void StopAnimatingLevelProgress();
    void OnCharacterLevelUpSuccess(const Item& record);

    /// The only way to give the bar something to do when it is tapped.
    void SetLevelProgressButtonInteractability(bool interactable, std::function<void()> onClick) override;
    void OpenTraitPanel();

    /// Below a list or on another tab it doesn't fill, and its owner still waits for the end.
    void OnEnabled() override { StartFilling(); }
    void OnDisabled() override { StopFilling(); }
    void OnDestroyed() override;

private:
    const CharacterModelInfoData& Champ() const { return *champ_; }
    bool IsFullWithoutUpgrade() const { return upgradeNotAvailable_ && IsProgressFull(); }
    void Listen();
    void OnUpgraded();
    void PlayIntro();
    Routine AnimateProgress();
    void ShowIcon();
    void ShowRewards();
    void SetReward(const gameContent::Costs* rewards, int fullTier);
    void InitializeProgress(const gameContent::Costs* rewards, const gameContent::Costs* laterRewards, int laterTier);
    void ShowAttributes();
    void SetProgress(float value);
    void SetProgressText(bool tweenValue);
    std::string ProgressText(int64_t xp) const;
    std::string GetCurrentLevelFormatted() const;
    void TweenCurrentLevelText(const std::string& text);
    void OnProgressBarCompleted(float target, bool hasProgressToAnimate);
    void StartPulseAnimation();
    /// While there is something to fill, and it is seen.
    void StartFilling();
    /// It is at its end then, and nobody is told.
    void StopFilling();
    void StopFillingSound();

    Item champ_;
    TierXp xp_;
    bool upgradeNotAvailable_ = false, firstProgressInitialization_ = true, hasToFill_ = false;
    TweenHandle levelProgressTween_, levelProgressTextTween_, pulseAnimationSequence_;
    Running progressRoutine_;
    Subscription panelHides_, upgradeEnds_, buttonClicks_;
    Ref<AudioSource> fillingSound_;
    Ref<TraitViewPopup> traitViewPopup_;
};

}
