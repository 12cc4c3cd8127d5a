/*
 * Runs the level-up popup from opening to destruction. `SetViewModel` has to come before `Show`,
 * which resets the widgets and starts `Celebrate`: the XP bar fills, the level number changes,
 * then prizes and button come in. A click flies the queued effects one after another and hands the
 * prizes to the rewards flow; after the last effect `Complete` calls back and fades the popup out.
 * Callbacks may outlast the popup, so they are bound with `WhileAlive` or test a `Ref`.
 */
#include "game/rewards/levelup/LevelUpPopup.h"

#include "engine/tween/Tween.h"
#include "game/core/audio/AudioManager.h"
#include "game/rewards/RewardsFlowManager.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/data/ShardType.h"

namespace profile {

using gameContent::RewardType;

namespace {

void Play(const std::string& sound) { AudioManager::Instance()->PlaySFX(sound); }

/// Items and shards have popups of their own.
rewards::Rewards ForRewardQueue(const std::vector<wallet_and_xp::LevelReward>& prizes) {
    // A prize with neither an item nor a shard currency is left out. An item takes precedence when
    // a prize has both, and a shard whose reward type can't be parsed counts as `VirtualCurrency`.
    rewards::Rewards list;
    for (const auto& prize : prizes) {
        if (const auto& item = prize.reward)
            list.push_back({.Name = item->Name,
                            .DisplayName = item->DisplayName,
                            .rewardType = item->RewardType,
                            .amount = float(item->Amount),
                            .CharacterType = item->CharacterType,
                            .TemplateName = item->TemplateName,
                            .Grade = item->Grade});
        else if (ParseEnum<wallet_and_xp::ShardType>(prize.currencyType.Str()))
            list.push_back(
                {.rewardType = ParseEnum<RewardType>(prize.rewardType.Str()).value_or(RewardType::VirtualCurrency),
                 .amount = float(prize.virtualAmount),
                 .currencyCode = prize.currencyCode,
                 .currencyType = prize.currencyType});
    }
    return list;
}

}

void LevelUpPopup::SetViewModel(std::shared_ptr<LevelUpViewModel> levelUpViewModel,
                                Ref<ILevelUpInteractor> levelUpInteractor) {
    viewModel_ = std::move(levelUpViewModel);
    interactor_ = levelUpInteractor;
}

void LevelUpPopup::SetLevelText(std::optional<int32_t> level, bool tweenText) {
    std::string text = Fill("{0} {1}", LVL, level.value_or(1));
    if (!tweenText || !levelTextTweener) return SetText(levelText, text);
    // The tweener hands back the rect that it shows, and `levelText` moves to that rect's label so
    // that later texts go there.
    levelTextTweener->Tween(text, WhileAlive(this, [this](Ref<Rect> shown) { levelText = shown->Get<Label>(); }));
}

// ---- opening

void LevelUpPopup::Show() {
    // The back key block also marks the popup as open: a second `Show` does nothing until the
    // block is released.
    if (!viewModel_ || backKeyBlock_) return;
    backKeyBlock_.emplace();
    Owner().SetActive(true);
    buttonsGroup->alpha = popupGroup->alpha = 0;
    collectButton->Place().SetLocalScale(Vec3(0));
    xpFill->Set(0);
    // Lets the XP bar fade in together with the popup.
    xpFillGroup->ignoreParentGroups = false;
    SetVisible(confetti, false);
    SetLevelText(viewModel_->UserXPResponse.oldLevel, false);
    SetButtonText(viewModel_->ButtonString);
    rewardsView.UpdateUI(viewModel_->UserXPResponse.levelRewardPopupDtos);
    rewardsView.ResetForFadeIn();
    QueueFlyEffects();
    Play(showSound);
    StartRoutine(Celebrate());
}

void LevelUpPopup::QueueFlyEffects() {
    for (const auto& prize : viewModel_->UserXPResponse.levelRewardPopupDtos) {
        const std::string& title = prize.title.Str();
        // The first mapping whose type occurs in the title wins, so their order matters; a prize
        // without one adds no effect.
        auto mapping = std::ranges::find_if(rewardEffectMappings, [&](const RewardEffectMapping& each) {
            return ContainsIgnoreCase(title, each.rewardType);
        });
        if (mapping != rewardEffectMappings.end()) flyEffects_.push_back(mapping->effectConfig);
    }
}

TweenHandle LevelUpPopup::FillXp(float to) {
    xpFill->Set(0);
    return Tween::To(xpFill, &Slider::Value, &Slider::Set, to, XP_PROGRESS_FILL_DURATION);
}

Routine LevelUpPopup::Celebrate() {
    co_await Tween::Fade(popupGroup, 1, PANEL_FADE_IN_DURATION);
    co_await FillXp(1);

    // The first fill completes the old level; this one starts again from 0. With a progress of 0.3
    // the bar goes from 0 to 1, then from 0 to 0.3. It isn't awaited, so the number, sound and
    // confetti come while it runs.
    FillXp(viewModel_->UserXPResponse.CurrentLevelProgressDisplay());
    SetLevelText(viewModel_->UserXPResponse.level, true);
    Play(levelNumberSound);
    if (confetti) confetti->Play();
    Tween::PunchScale(levelBadge, Vec3(XP_PROGRESS_BUBBLE_SCALE_FACTOR), XP_PROGRESS_BUBBLE_ANIM_DURATION, 1, 1);
    co_await Seconds(1);
    BringInRewardsAndButton();
}

void LevelUpPopup::BringInRewardsAndButton() {
    TweenSequence timeline;
    // Where the button's part of the timeline begins. Without rewards that is 0.2, so the button
    // group fades in from 0.2, and the button grows and sounds at 0.5.
    double position = 0;
    if (rewardsView.Count() > 0)
        rewardsView.AnimateIn(timeline, position, scaleCurve);
    else
        position = 0.2;
    timeline.Insert(position, Tween::Fade(buttonsGroup, 1, COLLECT_BUTTON_FADE_IN_DURATION))
        .Insert(position + 0.3, Tween::Scale(collectButton, 1, 0.3).Ease(scaleCurve))
        .InsertCall(position + 0.3, [sound = buttonAppearsSound] { Play(sound); })
        .Target(this);
}

// ---- collecting

void LevelUpPopup::OnClick() {
    // The button comes alive again while the popup fades.
    if (std::exchange(isCollected_, true)) return;
    collectButton->interactable = false;
    // This copy keeps the model alive to the end of the method. Without effects `FlyNextEffect`
    // completes at once, and the completion callback may destroy the popup, so nothing after that
    // call uses a member.
    auto model = viewModel_;
    model->AccountLevelUpBi.SendConfirmClickEvent(buttonText->text, model->GetRewardsForBi(), model->RequestId,
                                                  model->InstanceId, model->EventId);
    FlyNextEffect();
    const auto& prizes = model->UserXPResponse.levelRewardPopupDtos;
    if (!prizes.empty())
        rewards::RewardsFlowManager::CollectRewards(ForRewardQueue(prizes), nullptr, "LEVEL UP!\nREWARDS");
}

void LevelUpPopup::FlyNextEffect() {
    if (flyEffects_.empty()) return Complete();
    // Taken out of the queue before the flight starts, because an effect without an icon template
    // calls back at once and enters this method again.
    RewardFlyEffect::EffectConfigs effect = std::move(flyEffects_.front());
    flyEffects_.pop_front();
    RewardFlyEffect::Animate(effect, &collectButton->Owner(), WhileAlive(this, &LevelUpPopup::FlyNextEffect), false,
                             true);
}

void LevelUpPopup::Complete() {
    collectButton->interactable = true;
    Ref<LevelUpPopup> self = this;
    // The callback is cleared before it runs, so it is called once at most. Both it and
    // `HidePanel` may destroy the popup, hence a test of `self` after each.
    if (auto done = std::exchange(OnComplete, nullptr)) done();
    if (self) PanelManager::HidePanel(type, true, true);
    if (self) FadeOut();
}

void LevelUpPopup::FadeOut() {
    // Keeps the XP bar visible while the popup around it fades, as the other screen takes over
    // from the badge's position. After 0.2 seconds it follows the popup's alpha again.
    xpFillGroup->ignoreParentGroups = true;
    if (interactor_) interactor_->StartXPToOriginal(levelBadge->Place().Position());
    Tween::Pass(0.2).OnComplete(WhileAlive(this, [this] { xpFillGroup->ignoreParentGroups = false; }));
    // The block is held until the fade ends, so `Show` is refused during it. Destroying the owner
    // comes last, after the members have been reset.
    Tween::Fade(popupGroup, 0, PANEL_FADE_OUT_DURATION).OnComplete(WhileAlive(this, [this] {
        Owner().SetActive(false);
        viewModel_.reset();
        backKeyBlock_.reset();
        Destroy(Ref(&Owner()));
    }));
}

void LevelUpPopup::OnDestroyed() {
    // Needed when the popup is destroyed before its fade has ended; after a finished fade the
    // block is already released and this changes nothing.
    backKeyBlock_.reset();
    if (confettiStage) Destroy(confettiStage);
    Panel::OnDestroyed();
}

}
