#pragma once

#include <deque>
#include <optional>

#include "engine/animation/Curve.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "game/core/device/BackKeyBlock.h"
#include "game/core/presentation/TextSlideAndFadeTweener.h"
#include "game/rewards/flight/RewardFlyEffect.h"
#include "game/rewards/levelup/LevelUpViewModel.h"
#include "game/rewards/levelup/RewardsView.h"
#include "game/ui/effects/RenderParticlesEffect.h"
#include "game/ui/panel/Panel.h"

namespace profile {

/// Celebrates a new level and hands out its prizes. `LevelUpViewModel` opens it; only collecting closes it, for good.
class LevelUpPopup : public Panel {
public:
    static constexpr const char* LVL = "LVL";
    static constexpr double PANEL_FADE_IN_DURATION = 1, PANEL_FADE_OUT_DURATION = 0.3;
    static constexpr double XP_PROGRESS_FILL_DURATION = 1, XP_PROGRESS_BUBBLE_ANIM_DURATION = 1;
    static constexpr float XP_PROGRESS_BUBBLE_SCALE_FACTOR = 0.15f;
    static constexpr double COLLECT_BUTTON_FADE_IN_DURATION = 0.3;

    /// What flies for a prize whose title has this word.
    struct RewardEffectMapping {
        std::string rewardType;
        RewardFlyEffect::EffectConfigs effectConfig;
    };

    /// Its template.
    static void Register();

    Ref<Label> levelText, buttonText;
    Ref<Rect> levelBadge;
    Ref<Slider> xpFill;
    Ref<CanvasGroup> popupGroup, xpFillGroup, buttonsGroup;
    RewardsView rewardsView;
    Ref<Button> collectButton;
    std::vector<RewardEffectMapping> rewardEffectMappings;
    Curve scaleCurve;
    // These may be absent.
    Ref<TextSlideAndFadeTweener> levelTextTweener;
    Ref<RenderParticlesEffect> confetti;
    /// Outside the popup, and destroyed with it.
    Ref<SceneObject> confettiStage;
    std::string showSound = "Results_Level_Up_Appears", levelNumberSound = "Results_Level_Up_Small_Number_Change",
                buttonAppearsSound = "Collect_Rewards_Appears";

    std::function<void()> OnComplete;

    void SetViewModel(std::shared_ptr<LevelUpViewModel> levelUpViewModel, Ref<ILevelUpInteractor> levelUpInteractor);
    void Show() override;
    void Hide() override {}
    void OnDestroyed() override;
    void OnClick();
    /// None reads as the first level.
    void SetLevelText(std::optional<int32_t> level, bool tweenText);
    void SetButtonText(std::string text) { buttonText->text = std::move(text); }

private:
    void QueueFlyEffects();
    Routine Celebrate();
    TweenHandle FillXp(float to);
    void BringInRewardsAndButton();
    void FlyNextEffect();
    void Complete();
    void FadeOut();

    std::shared_ptr<LevelUpViewModel> viewModel_;
    Ref<ILevelUpInteractor> interactor_;
    std::deque<RewardFlyEffect::EffectConfigs> flyEffects_;
    /// Held from its opening on: the key mustn't reach the screen below.
    std::optional<BackKeyBlock> backKeyBlock_;
    bool isCollected_ = false;
};

}
