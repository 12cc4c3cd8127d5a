/*
 * Shows how far a champ has come in his tier and drives the filling of the bar. Show stores the
 * champ, looks up the upgrade fee, stops what still runs and lets Initialize write the rest; then
 * it sets the bar at once or starts AnimateProgress. Both ways go through SetLevelProgress, and a
 * filling ends in OnProgressBarCompleted, which tells the owner. The champ, his points and the
 * flag for a missing upgrade are shared by nearly all methods, so they must be up to date before a
 * text or the bar is written.
 */
#include "game/inventory/champ/levelup/CharacterLevelInfoView.h"

#include "engine/animation/Animator.h"
#include "engine/routine/Calls.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Layout.h"
#include "game/authentication/pictures/OthersProfilePicUpdater.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/character/ChampEvents.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/attributes/TraitViewPopup.h"
#include "game/character/grades/CharacterGradesInfo.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/inventory/champ/bi/CharacterInfoBi.h"
#include "game/inventory/champ/panel/CharacterInfoPanel.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/layout/RebuildAtEndOfFrame.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace character {

using gameContent::Costs;
using wallet_and_xp::UserWalletUseCase;

namespace {

// In seconds. The first filling starts after 0.5 + 0.25 = 0.75, later ones after 0.25.
constexpr double FIRST_WAIT = 0.5, WAIT = 0.25, FILL_DURATION = 1;
constexpr const char *UPGRADE_READY = "UPGRADE!", *MAXED_OUT = "MAXED OUT";
constexpr const char *METER_FILLING = "meter_Filling", *METER_FILLED = "meter_Filled";

}

void CharacterLevelInfoView::Show(const Item& record, bool animateIn, bool snapToProgress) {
    // Must not be null here, since the fee is asked for through Champ(), which dereferences it.
    champ_ = record;
    auto fee = UserWalletUseCase::Instance()->FetchCharacterUpgradeFee(Champ());
    // Has to be known before Initialize: it empties the reward text, changes the text for the next
    // tier and decides which callback comes at the end.
    upgradeNotAvailable_ = !fee || fee->empty();
    Owner().SetActive(true);
    if (animateIn) PlayIntro();
    // Each showing takes the tap handler away, so an owner has to set it after Show.
    SetLevelProgressButtonInteractability(false, nullptr);
    Listen();
    // A killed tween writes its end value, so it has to go before the new champ's values are
    // written.
    StopFilling();
    Initialize(record);
    // Stays set until the bar has finished. If the view can't be seen now, StartFilling does
    // nothing and OnEnabled tries again.
    hasToFill_ = !snapToProgress;
    hasToFill_ ? StartFilling() : SetLevelProgress(false);
}

void CharacterLevelInfoView::Listen() {
    panelHides_ = CharacterInfoPanel::OnHide->Add([this](UiPage, bool) { Reset(); });
    // The popup passes false when it closes without an upgrade, and then this view stays as it is.
    upgradeEnds_ = ChampEvents::OnUpgradePopupHide->Add([this](bool success) {
        if (success && champ_) OnUpgraded();
    });
}

void CharacterLevelInfoView::OnUpgraded() {
    const Items& champs = CharacterModelInfo::Instance()->Revealed();
    // The stored record may date from before the upgrade, so the champ is looked up again by his
    // id. He is shown with his progress snapped; if he isn't among the revealed champs, nothing
    // changes.
    auto found = std::ranges::find(champs, champ_->id, [](const Item& champ) { return champ->id; });
    if (found != champs.end()) Show(Item(*found), true, true);
}

void CharacterLevelInfoView::PlayIntro() {
    if (auto animator = Get<Animator>()) animator->Play("Intro");
}

Routine CharacterLevelInfoView::AnimateProgress() {
    // Else the points of the champ who was shown before stay until the bar fills.
    SetText(levelProgressText, ProgressText(xp_.previous));
    SetProgress(xp_.PreviousPart());
    if (firstProgressInitialization_) co_await Seconds(FIRST_WAIT);
    co_await Seconds(WAIT);
    SetLevelProgress(true);
    // Cleared only after the waits, so a routine that is stopped while it waits leaves the long
    // first wait for the next try.
    firstProgressInitialization_ = false;
}

void CharacterLevelInfoView::Initialize(const Item& record) {
    champ_ = record;
    if (!champ_) return;
    SetVisible(background, showBackground);
    SetVisible(progressXPCompleteSpark, false);
    if (gradesInfo) gradesInfo->Initialize(champ_, showNextAvailableGrade, 0);
    ShowIcon();
    // Refreshes xp_ too, by way of InitializeProgress. Show relies on that when it touches the bar
    // afterwards.
    ShowRewards();
    ShowAttributes();
    SetCurrentLevelText();
    SetNextLevelText();
    // With a maximum grade of 10, grades below 5 get the default colour and the others the red
    // one.
    bool isEarly = Champ().GetCurrentGrade(false) < Champ().GetMaximumGrade() / 2;
    SetColor(progressBarStarImage, isEarly ? defaultStarColor : redColorStarColor);
}

void CharacterLevelInfoView::ShowIcon() {
    bool isPortrait = iconDisplayType == LevelInfoIconDisplayType::Nft;
    SetVisible(cpIconHolder, !isPortrait);
    SetVisible(nftIconHolder, isPortrait);
    // Without a display in the config the portrait isn't touched.
    auto config = Champ().CharacterConfig();
    if (isPortrait && nftProfilePicUpdater && config && config->display)
        nftProfilePicUpdater->SetPic(config->display->profile_url(), false);
}

void CharacterLevelInfoView::ShowRewards() {
    auto wallet = UserWalletUseCase::Instance();
    ItemFees::Fee rewards = wallet->FetchCharacterUpgradeRewards(champ_, "-1"), later;
    int tier = int(Champ().GetCurrentTier()), laterTier = 0;
    // Turns a tier of this grade into one counted over all grades. At tier 2 with an absolute tier
    // of 12 there are 10 before this grade, so tier 3 is asked for as "13".
    int tiersBefore = int(Champ().GetAbsoluteCurrentTier(false)) - tier;
    if (!rewards || rewards->empty())
        for (int next = tier + 1; next < int(Champ().GetCurrentGradeMaxTier()) && !laterTier; ++next) {
            // Runs only if the current tier brings nothing, and stops at the first tier that does.
            // At tier 2 of 5 it asks for 3 and then 4. If neither has rewards, laterTier stays 0,
            // which stands for none.
            later = wallet->FetchCharacterUpgradeRewards(champ_, std::to_string(tiersBefore + next));
            if (later && !later->empty()) laterTier = next;
        }
    if (laterTier)
        SetReward(later.get(), laterTier);
    else
        SetReward(rewards.get(), tier);
    InitializeProgress(rewards.get(), later.get(), laterTier);
}

/// They come when the tier is full, so with the one after it.
void CharacterLevelInfoView::SetReward(const Costs* rewards, int fullTier) {
    bool hasRewards = rewards && !rewards->empty();
    std::string text =
        hasRewards ? battle::BattleUtility::GetRewardText(*rewards, " ", &rewardTextSpriteData, true) : "--";
    // A reward of the current tier can be announced as the next tier's. One found further ahead
    // names its tier: fullTier 3 gives "TIER 4", since the reward comes with the tier after the
    // full one.
    if (upgradeNotAvailable_)
        text = "";
    else if (nextRewardDisplayType == LevelInfoNextRewardDisplayType::NextTierReward &&
             fullTier == int(Champ().GetCurrentTier()))
        text = Fill("NEXT TIER REWARD: {0}", text);
    else
        text = Fill("NEXT REWARD AT TIER {0}: {1}", fullTier + 1, text);
    SetText(rewardText, text);
    // Only the first reward gives the icon. Without rewards the icon stays as it was.
    if (hasRewards)
        SetSprite(levelUpRewardIcon,
                  spinner::RewardsConfig::SharedIcon(rewards->front().rewardType, rewards->front().currencyType));
}

void CharacterLevelInfoView::InitializeProgress(const Costs* rewards, const Costs* laterRewards, int laterTier) {
    // Must come first, as both the state and the test for completion read xp_.
    UpdateXp();
    TierState state{.tier = int(Champ().GetCurrentTier()),
                    .highest = int(Champ().GetCurrentGradeMaxTier()),
                    .filled = std::min(xp_.CurrentPart(), 1.0f),
                    .isFullyMaxed = Champ().IsLevelProgressionFullyMaxed(),
                    .laterTierWithRewards = laterTier};
    // Changes the sprite of the whole row: nothing is left to fill, the last tier of the grade is
    // full, or the tier is full and no upgrade can be had.
    bool isCompleted =
        state.isFullyMaxed || (state.tier == state.highest && state.filled >= 1) || IsFullWithoutUpgrade();
    // Segments and bars share an index, so no more segments may come back than there are bars.
    // That is why the number of bars is passed in.
    std::vector<TierSegment> segments = TierSegments(int(tierSliders.size()), state);
    for (size_t i = 0; i < segments.size(); ++i) {
        const TierSegment& segment = segments[i];
        const Ref<TierSliderUI>& bar = tierSliders[i];
        SetVisible(bar, segment.isShown);
        bar->IsLastTier = segment.isLast;
        // Only the segment of this tier or of the later one carries rewards; the others get null.
        const Costs* shown = segment.rewards == TierSegment::Rewards::OfThisTier    ? rewards
                             : segment.rewards == TierSegment::Rewards::OfLaterTier ? laterRewards
                                                                                    : nullptr;
        bar->Initialize(segment.value, segment.seconds, segment.delay, shown);
        bar->SetSliderSprite(isCompleted);
    }
    RebuildAtEndOfFrame(*this, {tierSliderLayout});
}

void CharacterLevelInfoView::ShowAttributes() {
    for (const auto& row : characterAttributeViews) row->SetAttributeData(champ_);
    // The layout is marked only after a delay, and only if the view is active. The callback holds
    // its own reference to the column and doesn't need this view.
    if (attributeLayout && Owner().ActiveInHierarchy())
        StartRoutine(CallAfter(attributeLayoutTime, [box = attributeLayout] { MarkForRebuild(box->Get<Rect>()); }));
    SetVisible(traitButton, showTraitButton && !Champ().IsDefault());
}

void CharacterLevelInfoView::Hide(bool) {
    // Without this the next OnEnabled would start the filling again.
    hasToFill_ = false;
    StopFilling();
    SetVisible(progressXPCompleteSpark, false);
}

void CharacterLevelInfoView::StartFilling() {
    if (hasToFill_ && Owner().ActiveInHierarchy()) StartRoutine(progressRoutine_, AnimateProgress());
}

// Leaves hasToFill_ alone, so a bar that is switched off halfway starts over when it is enabled
// again. Hide clears the flag itself.
void CharacterLevelInfoView::StopFilling() {
    progressRoutine_.Stop();
    levelProgressTween_.Kill();
    levelProgressTextTween_.Kill();
}

// ---- the bar

void CharacterLevelInfoView::UpdateXp() { xp_ = TierXp::Of(Champ()); }

void CharacterLevelInfoView::SetProgress(float value) {
    // A fully maxed champ has a full bar whatever value comes in.
    if (levelProgress) levelProgress->Set(Champ().IsLevelProgressionFullyMaxed() ? 1 : value);
}

void CharacterLevelInfoView::SetLevelProgress(bool tweenValue) {
    float target = xp_.CurrentPart();
    // Snapping tells the owner nothing, with one exception: a full bar without an upgrade reports
    // its end at once, whether it was to be tweened or not.
    if (!tweenValue || IsFullWithoutUpgrade()) {
        SetProgressText(false);
        SetProgress(target);
        if (IsFullWithoutUpgrade()) OnProgressBarCompleted(target, false);
        return;
    }
    SetProgressText(true);
    SetProgress(xp_.PreviousPart());
    // With parts of 0.3 before and 0.8 now the bar runs from 0.3 to 0.8. If there is nothing to
    // gain, as from 0.8 to 0.8, it ends at once and without the spark.
    if (!levelProgress || xp_.PreviousPart() >= target) return OnProgressBarCompleted(target, false);
    // A sound that still plays is stopped first, or its reference would be overwritten and nobody
    // could stop it.
    StopFillingSound();
    fillingSound_ = AudioManager::Instance()->PlaySFX(METER_FILLING, 1, 1, true);
    auto fill = [this](float value) { SetProgress(value); };
    // Reaching the end tells the owner. Being killed only stops the sound and puts the bar at the
    // target, which was copied when the tween began.
    levelProgressTween_ = Tween::Value(xp_.PreviousPart(), target, FILL_DURATION, fill)
                              .Ease(levelProgressEaseType)
                              .Target(this)
                              .OnComplete([this, target] { OnProgressBarCompleted(target, true); })
                              .OnKill([this, target] {
                                  StopFillingSound();
                                  SetProgress(target);
                              });
}

void CharacterLevelInfoView::StopFillingSound() {
    if (fillingSound_) fillingSound_->Stop();
    fillingSound_ = {};
}

// Ends a filling, or one that had no way to go. The flag and the bar are settled before the owner
// is told, so he may show something new from his callback. He gets OnCharacterMaxTierComplete if
// no upgrade can be had, else OnCharacterXpProgressCompleted.
void CharacterLevelInfoView::OnProgressBarCompleted(float target, bool hasProgressToAnimate) {
    hasToFill_ = false;
    StopFillingSound();
    SetProgress(target);
    if (hasProgressToAnimate && progressXPCompleteSpark && Owner().ActiveInHierarchy()) {
        SetVisible(progressXPCompleteSpark, true);
        AudioManager::Instance()->PlaySFX(METER_FILLED);
    }
    (upgradeNotAvailable_ ? OnCharacterMaxTierComplete : OnCharacterXpProgressCompleted)();
}

std::string CharacterLevelInfoView::ProgressText(int64_t xp) const {
    // Goes before the chosen kind of text. Only the XP kind uses the points that are passed in, as
    // in "120/300"; the others name the tier.
    if (Champ().IsLevelProgressionFullyMaxed()) return MAXED_OUT;
    switch (progressInfoType) {
        case LevelInfoProgressInfoType::XP:
            return Fill("{0}/{1}", xp, xp_.required);
        case LevelInfoProgressInfoType::LEVEL:
            return Fill("TIER {0}", Champ().GetCurrentTier());
        default:
            return Fill("TIER {0}/{1}", Champ().GetCurrentTier(), Champ().GetCurrentGradeMaxTier());
    }
}

void CharacterLevelInfoView::SetProgressText(bool tweenValue) {
    if (!levelProgressText) return;
    auto write = [this](int64_t xp) { SetText(levelProgressText, ProgressText(xp)); };
    write(tweenValue ? xp_.previous : xp_.current);
    if (!tweenValue) return;
    // Duration and ease are those of the bar, so the number and the fill arrive together.
    levelProgressTextTween_ = Tween::Value(xp_.previous, xp_.current, FILL_DURATION, write)
                                  .Ease(levelProgressEaseType)
                                  .Target(this)
                                  .OnKill([this, write] { write(xp_.current); });
}

// ---- the name of the tier

std::string CharacterLevelInfoView::GetCurrentLevelFormatted() const {
    return currentLevelInfoType == LevelInfoProgressInfoType::LEVEL_PROGRESS
               ? Fill("TIER {0}/{1}", Champ().GetCurrentTier(), Champ().GetCurrentGradeMaxTier())
               : Fill("TIER {0}", Champ().GetCurrentTier());
}

/// Also in a text that still slides in: it may be another champ's.
void CharacterLevelInfoView::SetCurrentLevelText() {
    SetText(currentLevelText, GetCurrentLevelFormatted());
    if (progressTextTweener) progressTextTweener->SetText(GetCurrentLevelFormatted());
}

void CharacterLevelInfoView::SetNextLevelText() {
    if (upgradeNotAvailable_)
        return SetText(nextLevelText, GameServices::RemoteConfig().GetString(RemoteConfig::MAX_TIER_REACHED));
    bool isNext = nextTierDisplayType == LevelInfoNextTierDisplayType::NextTier;
    SetText(nextLevelText, Fill(isNext ? "NEXT TIER: {0}" : "TIER: {0}", Champ().GetNextTier()));
}

void CharacterLevelInfoView::TweenCurrentLevelText(const std::string& text) {
    if (!progressTextTweener) return SetText(currentLevelText, text);
    // The tweener hands over the Rect that is shown after the slide. The label is taken from
    // there, so that later texts are written where they can be seen.
    progressTextTweener->Tween(text,
                               WhileAlive(this, [this](Ref<Rect> shown) { currentLevelText = shown->Get<Label>(); }));
}

void CharacterLevelInfoView::TweenToCurrentLevelText() {
    std::string text = GetCurrentLevelFormatted();
    // Slides only if the text differs, for example from "UPGRADE!" back to "TIER 3".
    if (progressTextTweener && progressTextTweener->GetText() != text)
        TweenCurrentLevelText(text);
    else
        SetCurrentLevelText();
}

// ---- ready for the next grade

void CharacterLevelInfoView::AnimateLevelProgress() {
    if (currentLevelText) TweenCurrentLevelText(UPGRADE_READY);
    // Ends an older pulse first, so that two never scale the bar at once.
    StopAnimatingLevelProgress();
    StartPulseAnimation();
}

void CharacterLevelInfoView::StartPulseAnimation() {
    if (!levelProgress) return;
    auto settle = [bar = levelProgress] { bar->Place().SetLocalScale(1); };
    settle();
    TweenSequence pulse;
    // One round takes 2 seconds: the bar grows to 1.1 until 0.5, rests until 1, shrinks back until
    // 1.5 and rests until 2.
    pulse.Append(Tween::Scale(levelProgress, 1.1f, 0.5))
        .AppendInterval(0.5)
        .Append(Tween::Scale(levelProgress, 1, 0.5))
        .AppendInterval(0.5);
    if (upgradeGlow) {
        SetVisible(upgradeGlow, true);
        // Inserted at 0 and 1, the fades run exactly while the bar grows and shrinks.
        pulse.Insert(0, Tween::Fade(upgradeGlow, 1, 0.5)).Insert(1, Tween::Fade(upgradeGlow, 0, 0.5));
    }
    // A killed pulse may leave the bar at any size between 1 and 1.1, so settle puts it back to 1.
    pulseAnimationSequence_ = pulse.Ease(pulseEaseType).Loop().Target(levelProgress).OnKill(settle);
}

void CharacterLevelInfoView::StopAnimatingLevelProgress() {
    pulseAnimationSequence_.Complete();
    if (!upgradeGlow) return;
    upgradeGlow->SetAlpha(0);
    SetVisible(upgradeGlow, false);
}

// The champ and his points have to be renewed before the bar and the text, which read them.
// Rewards, tier bars and attributes aren't touched; they change with the next Initialize.
void CharacterLevelInfoView::OnCharacterLevelUpSuccess(const Item& record) {
    champ_ = record;
    UpdateXp();
    SetLevelProgress(false);
    StopAnimatingLevelProgress();
    TweenCurrentLevelText(GetCurrentLevelFormatted());
}

// ---- what can be tapped

void CharacterLevelInfoView::SetLevelProgressButtonInteractability(bool interactable, std::function<void()> onClick) {
    // The old handler goes first in any case, so there is never more than one, and a bar that is
    // made inactive keeps none.
    buttonClicks_ = {};
    if (!levelProgressButton) return;
    levelProgressButton->interactable = interactable;
    if (interactable && onClick) buttonClicks_ = levelProgressButton->onClick.Add(std::move(onClick));
}

void CharacterLevelInfoView::OpenTraitPanel() {
    auto config = champ_ ? champ_->CharacterConfig() : nullptr;
    if (!config) return;
    // Stays off while the popup is open; the popup's callback turns it on again. The popup is made
    // at the first tap and used again later.
    traitButton->interactable = false;
    if (!traitViewPopup_) traitViewPopup_ = TraitViewPopup::Make();
    traitViewPopup_->ShowPopup(*config, "nft_view", WhileAlive(this, [this] { SetInteractable(traitButton, true); }));
    CharacterInfoBi().SendCharacterInfoBi(
        {.type = "view_open", .value = "cosmetics", .triggerSource = "nft_view", .section = "info", .champ = champ_});
}

void CharacterLevelInfoView::OnDestroyed() {
    // It was made without this view as its parent, so it has to be removed here.
    if (traitViewPopup_) Destroy(&traitViewPopup_->Owner());
}

}
