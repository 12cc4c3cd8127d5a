/*
 * Builds and fills the card inside a quest toast: title, description, progress bar and one reward
 * cell. Make builds an inactive template, and the controller clones it for each toast. Initialize
 * must run before UpdateProgress, since it stores the quest from which the bar and its label are
 * worked out. UpdateProgress then fills the bar and reports back when it is done, which is the
 * controller's cue to hide the toast.
 */
#include "game/challenges/toast/ToastCardView.h"

#include "engine/routine/Calls.h"
#include "engine/scene/Clone.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Widgets.h"
#include "game/challenges/flow/QuestRules.h"
#include "game/challenges/screens/QuestProgress.h"
#include "game/challenges/toast/QuestToast.h"
#include "game/common/logging/LogUtil.h"
#include "game/rewards/flight/RewardAnimDestinationSelector.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace challenges {

namespace {

/// Light, to stand out from every screen.
const Color Paper{0.96f, 0.96f, 1, 1};

void FillHeader(ToastCardView& card, SceneObject& row) {
    card.challengeTitleLabel = Share(WriteLine(row, "", Small, Tone::Ink()));
    card.challengeTitleLabel->bold = true;
    // The label's parent is kept rather than the label, so that hiding it hides the whole pill.
    card.premiumLabel = Pill(row, "PREMIUM", Tone::Gold(), 18)->Owner().Parent();
    card.questBackground = QuestBackground::Make(row, card.challengeTitleLabel);
    // The same ink in both states keeps the title readable on the light sheet.
    card.questBackground->normalColor = card.questBackground->completeColor = Tone::Ink();
}

void FillBar(ToastCardView& card, SceneObject& column) {
    card.progressSlider = ProgressBar(column, Tone::Good(), 36);
    SceneObject& bar = card.progressSlider->Owner();
    bar.Get<Image>()->color = Tone::Back();
    card.challengeProgressView = &bar;
    // The sparkles hang on the fill, not on the bar, at its right edge, so they travel with its
    // end as it grows.
    card.progressBarParticles =
        &Pin(Icon(card.progressSlider->fill->Owner(), "sparkles")->Owner(), {1, 0.5f}, Vec2(40), {16, 0});
    card.progressBarOverlay = &Stretch(MakeWidget<Rect>("Done", bar)->Owner());
    RoundGround(*card.progressBarOverlay, Paper.WithAlpha(0.5f));
    card.pointsLabel = WriteLine(bar, "", Small);
    card.pointsLabel->alignment = Align::Center;
    card.pointsLabel->bold = true;
    Stretch(card.pointsLabel->Owner());
}

void FillBody(ToastCardView& card, SceneObject& row) {
    SceneObject& texts = Share(Column(row, {.gap = 8}));
    card.challengeDescLabel = WriteLine(texts, "", Normal, Tone::Ink());
    FillBar(card, texts);
    card.rewardHolder = card.flyFromTransform = &Row(row);
    // Only quests that pay season points get a toast.
    card.toastRewardView = ToastRewardView::Make(row, 76);
    card.toastRewardView->Initialize({.dailyRewardType = gameContent::RewardType::CPPoints});
    Pin(card.toastRewardView->rewardIcon->Owner(), {0.5f, 0.5f}, Vec2(68));
    SetVisible(card.toastRewardView, false);
    card.RewardAnimSelector = card.rewardHolder->Add<RewardAnimDestinationSelector>(
        [&](RewardAnimDestinationSelector& selector) { selector._ui_Reward = card.rewardHolder->Add<UI_Reward>(); });
}

}

Ref<ToastCardView> ToastCardView::Make(SceneObject& parent) {
    SceneObject& root = Stretch(MakeWidget<Rect>("QuestToast", parent)->Owner());
    // Clones start out inactive too, until the card or its toast is switched on. The group lets
    // touches through, so the toast follows the finger itself and tests it against the sheet, its
    // popupRoot. Toast and card must share this object, as the controller gets both from one
    // clone.
    root.SetActive(false);
    root.Add<CanvasGroup>()->blocksTouches = false;
    SceneObject& sheet = Stretch(Column(root, {.gap = 2, .inset = 8, .color = Paper}));
    root.Add<QuestToast>([&](QuestToast& toast) {
        toast.popupRoot = sheet.Get<Rect>();
        toast.showTweenType = ShowTweenTypes::FromUp;
        toast.hideTweenType = HideTweenTypes::ToUp;
    });
    return root.Add<ToastCardView>([&](ToastCardView& card) {
        FillHeader(card, FixSize(Row(sheet, {.inset = 8}), {-1, 52}));
        FillBody(card, Row(sheet, {.inset = 8}));
    });
}

void ToastCardView::Initialize(const QuestToastData& entry) {
    Owner().Get<CanvasGroup>()->alpha = 1;
    // Stored before the steps below, as they read the quest from this member and not from the
    // entry.
    quest_ = entry.AsQuest();
    Owner().SetActive(true);
    SetVisible(progressBarParticles, false);
    SetVisible(premiumLabel, IsPremiumQuest(quest_.data));
    UpdateChallengeData(entry);
    UpdateCardState();
    if (quest_.IsAllClaimed()) questBackground->UpdateHeader(false, true);
    SetVisible(progressBarOverlay, quest_.IsAllClaimed());
    // Comes last, when the reward cell has been replaced, so that the row is laid out with its new
    // content.
    ForceRebuild(rewardHolder);
}

void ToastCardView::UpdateChallengeData(const QuestToastData& entry) {
    challengeTitleLabel->text = entry.sectionName + (entry.status ? " <color=purple>COMPLETED</color>" : "");
    challengeDescLabel->text = GetChallengeDescLabel();
    // The member is emptied first and the old cells are then destroyed, so filling a card twice
    // doesn't pile up rewards.
    for (const auto& cell : std::exchange(addedRewardViews_, {})) Destroy(Ref(&cell->Owner()));
    const auto& level = quest_.CurrentLevel();
    // A level with neither a gift box nor rewards gets no cell. Any other gets exactly one,
    // however many rewards it lists.
    if (level.giftbox == gameContent::GiftBoxType::none && level.rewardsList.empty()) return;
    addedRewardViews_.push_back(Clone(&toastRewardView->Owner(), rewardHolder)->Get<ToastRewardView>());
    SetVisible(addedRewardViews_.back(), true);
}

void ToastCardView::UpdateCardState() {
    SetVisible(challengeProgressView, true);
    // A reward to collect goes before the state in which everything is claimed, and the two are
    // marked differently in the header.
    if (GetCollectRewardStatus()) return questBackground->UpdateHeader(true, false);
    if (quest_.IsAllClaimed()) ChallengeCompleted();
}

void ToastCardView::ChallengeCompleted() { questBackground->UpdateHeader(GetCollectRewardStatus(), true); }

// When animated, the bar starts empty and takes one second to fill once the delay is over: with a
// delay of 1.5 s it is done after 2.5 s. Otherwise it stands at its end value at once, yet
// onComplete still waits for the delay. The callback is skipped if the card is gone by then.
void ToastCardView::UpdateProgress(float delay, bool animate, std::function<void()> onComplete) {
    float end = GetProgressBarValue();
    SetVisible(progressBarParticles, animate && end > 0);
    progressSlider->Set(animate ? 0 : end);
    Tween::To(progressSlider, &Slider::Value, &Slider::Set, end, animate ? 1 : 0)
        .Delay(delay)
        .OnComplete(WhileAlive(this, [this, onComplete] {
            SetVisible(progressBarParticles, false);
            if (onComplete) onComplete();
        }));
    const char* done = GetCollectRewardStatus() ? MILESTONE_COMPLETED : ALL_MILESTONES_COMPLETED;
    // The text is set straight away and doesn't wait for the bar. Below a full bar it gives the
    // points, and from 1 upward one of the two completion texts.
    pointsLabel->text = end < 1 ? GetPointLabel() : done;
}

float ToastCardView::GetProgressBarValue() const {
    // A quest without progress has an empty bar, and GetPointLabel counts it as 0 points.
    if (!quest_.progress) return 0;
    return VisiblePartOf(quest_.progress->parameterProgressValue, float(quest_.CurrentLevel().parameter));
}

std::string ToastCardView::GetPointLabel() const {
    return ProgressText(quest_.progress ? quest_.progress->parameterProgressValue : 0, quest_.CurrentLevel().parameter);
}

void ToastCardView::RewardDisplayText(bool show) {
    // Passing false leaves the description as it is and doesn't bring back an earlier text.
    if (show) challengeDescLabel->text = "Go to Quests to claim your reward!";
}

void ToastCardView::SetAllLevelCompleted() {
    FixSize(progressSlider, {450, progressSlider->Owner().Get<Rect>()->Height()});
    for (const auto& cell : addedRewardViews_) SetVisible(cell, false);
    // The card is dimmed as a whole. Initialize sets the alpha back to 1 when the card is filled
    // again.
    Owner().Get<CanvasGroup>()->alpha = 0.5f;
    SetVisible(progressBarOverlay, true);
}

// Sends the reward flying to the destination chosen by its type and currency, then hides the
// progress bar. Without a catalogue there is no template to fly, so the bar is hidden at once and
// the case is logged, though nothing was thrown. The shield's own animation starts 0.2 s later
// either way.
void ToastCardView::PlayShieldCoinAnimation(const ToastRewardView& cell) {
    if (auto catalogue = spinner::RewardsConfig::Shared()) {
        std::string type = EnumName(cell.rewardType);
        RewardAnimSelector->SetRewardCurrencyDestination(type, cell.CurrencyType);
        RewardAnimSelector->AnimateToDestination(catalogue->GetRewardCollectionAnimTemplate(type, cell.CurrencyType),
                                                 nullptr,
                                                 WhileAlive(this, &ToastCardView::OnPlayShieldAnimationCompleted));
    } else {
        OnPlayShieldAnimationCompleted();
        LogUtil::Instance()->SendLog("[ChallengeCardView] Exception in PlayShieldCoinAnimation");
    }
    StartRoutine(CallAfter(0.2, [] { (*startShieldAnim)(); }));
}

void ToastCardView::OnPlayShieldAnimationCompleted() { SetVisible(challengeProgressView, false); }

}
