/*
 * Builds the quick-play card, fills it from a mode's current event and animates its two buttons.
 * Make wires the widgets, OnCreated records their resting pose, and each animation starts from
 * that pose and is reset to it. The intro leads into a loop, which in turn starts one short
 * sequence for each button. Apart from that, the view listens to its event: a changed fee index
 * rewrites the fee, and an end status may raise OnEventEnded.
 */
#include "game/launchpad/home/QuickPlayView.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Widgets.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/fue/FueHandler.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/build/Build.h"
#include "game/ui/layout/RebuildAtEndOfFrame.h"

namespace launchpad {

using battle::BattleUtility;

namespace {

// The light covers the whole button, so it must let touches through or the button could not be
// tapped. Its alpha of 0.25 is the peak that OnCreated records and the fades climb to.
Ref<Image> MakeLight(const Ref<Button>& button) {
    Ref<Image> light = RoundGround(Stretch(MakeWidget<Rect>("Light", button->Owner())->Owner()), {1, 1, 1, 0.25f});
    light->catchesTouches = false;
    light->Owner().SetActive(false);
    return light;
}

void SetLight(const Ref<Image>& light, bool active, float alpha) {
    light->color.a = alpha;
    light->Owner().SetActive(active);
}

Vec3 Turned(Vec3 rotation, float degrees) { return rotation + Vec3(0, 0, degrees); }

}

Ref<QuickPlayView> QuickPlayView::Make(SceneObject& parent) {
    SceneObject& card = Column(parent, {.inset = 16, .color = Tone::Card()});
    // The titles, gears and lights must all be set in this callback, since OnCreated reads them.
    return card.Add<QuickPlayView>([&](QuickPlayView& view) {
        SceneObject& facts = Row(card);
        view.gameModeIcon = Icon(facts, "Racket", 56);
        Icon(facts, "friends", 36);
        view.maxPlayersText = WriteLine(facts, "");
        view.rewardAmountText = Grow(WriteLine(facts, "", Normal, Tone::Gold()));
        view.rewardAmountText->alignment = Align::Center;
        view.entryFeeAmount = WriteLine(facts, "");

        SceneObject& buttons = Row(card);
        view.changeButton = Tappable(buttons, "Change", Tone::Quiet());
        view.changeTitle = LabelOf(view.changeButton);
        view.changeLargeGear = Icon(view.changeButton->Owner(), "settings", 44);
        view.changeSmallGear = Icon(view.changeButton->Owner(), "settings", 26);
        view.changeMask = MakeLight(view.changeButton);
        view.quickPlayButton = Grow(Tappable(buttons, "QUICK PLAY", Tone::Good()));
        view.quickPlayTitle = LabelOf(view.quickPlayButton);
        view.quickPlayMask = MakeLight(view.quickPlayButton);
        view.rectTransformToRebuild = {&facts, &card};
    });
}

void QuickPlayView::OnCreated() {
    // These are taken once, before any animation. Read in the middle of one, a tilted or enlarged
    // title would become the pose that every reset returns to.
    titleRotation_ = quickPlayTitle->Place().Euler();
    titleScale_ = quickPlayTitle->Place().LocalScale();
    smallGearRotation_ = changeSmallGear->Place().Euler();
    largeGearRotation_ = changeLargeGear->Place().Euler();
    quickPlayMaskAlpha_ = quickPlayMask->color.a;
    changeMaskAlpha_ = changeMask->color.a;
}

void QuickPlayView::OnEnabled() { RebuildAtEndOfFrame(*this, rectTransformToRebuild); }

void QuickPlayView::UpdateQuickPlayView(const EventModeSelectData& data) {
    gameModeIcon->sprite = data.ModeIcon;
    // The former event is let go before the new one is followed. Otherwise an old event could
    // still change this view, and passing the same event twice would add its handlers twice.
    if (auto former = std::exchange(currentBattleEvent_, data.CurrentBattleEvent)) {
        former->OnEntryFeeIndexChanged.Remove(this, &QuickPlayView::UpdateEntryFee);
        former->OnEventStatusChanged.Remove(this, &QuickPlayView::ResetToPlayButton);
    }
    // The data must carry an event; there is no null check from here on.
    gameContent::BattleEvent& event = *currentBattleEvent_;
    if (event.IsIntervalBasedEvent()) event.OnEntryFeeIndexChanged.Add(this, &QuickPlayView::UpdateEntryFee);
    event.OnEventStatusChanged.Add(this, &QuickPlayView::ResetToPlayButton);

    // Two players unless async play is on and sets a count: on with 4 gives "4", on without a
    // count gives "2", and off gives "2" even if a count is set.
    maxPlayersText->text = std::to_string(event.isAsyncEnabled == true ? event.forcedAsyncPlayerCount.value_or(2) : 2);
    rewardAmountText->text = BattleUtility::GetRewardText(event, " + ", &currencySpriteData);
    UpdateEntryFee();
    RebuildAtEndOfFrame(*this, rectTransformToRebuild);
}

void QuickPlayView::UpdateEntryFee() {
    entryFeeAmount->text = currentBattleEvent_->MaxAttemptExpired()
                               ? maxAttemptsSpriteData.GetFormat()
                               : BattleUtility::GetEntryFeeText(*currentBattleEvent_, &currencySpriteData);
}

void QuickPlayView::ResetToPlayButton(gameContent::EventDisplayStatus status, bool) {
    using enum gameContent::EventDisplayStatus;
    // Only these three statuses count as an end. The event must also be the last one played, or
    // its end is ignored here.
    if (status != notToDisplay && status != result && status != concluded) return;
    auto lastPlayed = BattleUtility::GetLastPlayedBattleEvent();
    if (!lastPlayed || lastPlayed->id != currentBattleEvent_->id) return;
    // The stored match is deleted and flushed before the listeners run, so they already find it
    // gone.
    ReaderWriter::DeleteData(Constant::LAST_PLAYED_BATTLE);
    ReaderWriter::Flush();
    OnEventEnded();
}

void QuickPlayView::StartIntroAnimation() {
    Place().SetLocalScale(Vec3(QUICKPLAY_INTRO_STARTING_SCALE));
    intro_.Kill();
    // With the default values the card waits 0.2 s at scale 0.6, grows to 1.1 by 0.35 s and
    // settles at 1 by 0.45 s. The loop then ignores its own delay, because the intro has already
    // waited for the page to slide in.
    intro_ = TweenSequence()
                 .AppendInterval(DURATION_TO_WAIT_UNTIL_PLAYGROUND_SLIDES_IN)
                 .Append(Tween::Scale(this, QUICKPLAY_INTRO_OVERSHOT_SCALE, QUICKPLAY_INTRO_OVERSHOT_DURATION))
                 .Append(Tween::Scale(this, QUICKPLAY_INTRO_END_SCALE, QUICKPLAY_INTRO_END_DURATION))
                 .OnComplete([this] { StartLoopingAnimation(true); })
                 .OnKill([this] { ResetChangeQuickPlay(); })
                 .Target(this);
}

void QuickPlayView::StartLoopingAnimation(bool ignoreDelay) {
    looping_.Kill();
    // By default a round lasts 4 + 5 = 9 s. The quick-play sequence takes about 2.56 s and the
    // change sequence 3.25 s, so each ends before the other button's turn. Longer animations need
    // longer intervals here.
    looping_ = TweenSequence()
                   .AppendCall([this] { StartQuickPlayAnimationSequence(); })
                   .AppendInterval(WAIT_DURATION_BETWEEN_QUICKPLAY_AND_CHANGE)
                   .AppendCall([this] { StartChangeAnimationSequence(); })
                   .AppendInterval(DURATION_TO_WAIT_UNTIL_LOOP_BEGINS)
                   .Delay(ignoreDelay ? 0 : DURATION_TO_WAIT_UNTIL_PLAYGROUND_SLIDES_IN)
                   .Loop()
                   .OnKill([this] { ResetChangeQuickPlay(); })
                   .Target(this);
}

void QuickPlayView::StartQuickPlayAnimationSequence() {
    // Angles are measured from the resting rotation and not from the present one, so repeated
    // tilts can't add up.
    auto tilt = [this](float degrees, float seconds) {
        return Tween::Rotate(quickPlayTitle, Turned(titleRotation_, degrees), seconds);
    };
    // Kill comes before SetLight because the old sequence's OnKill hides the light, which would
    // undo the line below.
    quickPlaySequence_.Kill();
    SetLight(quickPlayMask, true, 0);
    // Each Join runs beside the last Append. The title is at rest again after about 0.46 s, but
    // the 2 s Pass in the same step keeps the light on until about 2.31 s, when it starts to fade.
    quickPlaySequence_ =
        TweenSequence()
            .Append(Tween::Fade(quickPlayMask, quickPlayMaskAlpha_, QUICKPLAY_MASK_FADE_DURATION))
            .Join(tilt(QUICKPLAY_ROTATION_AMOUNT, QUICKPLAY_ROTATION_DURATION / 2))
            .Join(Tween::Scale(quickPlayTitle, titleScale_ + Vec3(QUICKPLAY_SCALE_AMOUNT), QUICKPLAY_SCALE_DURATION))
            .Append(tilt(-QUICKPLAY_ROTATION_AMOUNT, QUICKPLAY_ROTATION_DURATION / 2))
            .Append(tilt(0, QUICKPLAY_ROTATION_DURATION))
            .Join(Tween::Scale(quickPlayTitle, titleScale_, QUICKPLAY_SCALE_DURATION))
            .Join(Tween::Pass(QUICKPLAY_WAIT_DURATION_BEFORE_SHINE))
            .Append(Tween::Fade(quickPlayMask, 0, QUICKPLAY_MASK_FADE_DURATION))
            .OnKill(WhileAlive(this, &QuickPlayView::ResetQuickPlay));
}

void QuickPlayView::StartChangeAnimationSequence() {
    changeSequence_.Kill();
    SetLight(changeMask, true, 0);
    // The gears turn by equal amounts in opposite directions, relative to where they are. After
    // 180 degrees they are not back at their start, so ResetChange has to restore it.
    changeSequence_ =
        TweenSequence()
            .Append(Tween::Fade(changeMask, changeMaskAlpha_, CHANGE_MASK_FADE_DURATION))
            .Join(Tween::RotateBy(changeSmallGear, {0, 0, CHANGE_ROTATION_AMOUNT}, CHANGE_ROTATION_DURATION))
            .Join(Tween::RotateBy(changeLargeGear, {0, 0, -CHANGE_ROTATION_AMOUNT}, CHANGE_ROTATION_DURATION))
            .Append(Tween::Fade(changeMask, 0, CHANGE_MASK_FADE_DURATION))
            .OnKill(WhileAlive(this, &QuickPlayView::ResetChange));
}

void QuickPlayView::ResetQuickPlay() {
    quickPlayTitle->Place().SetEuler(titleRotation_);
    quickPlayTitle->Place().SetLocalScale(titleScale_);
    // The hidden light gets its full alpha back; the next sequence sets it to 0 itself.
    SetLight(quickPlayMask, false, quickPlayMaskAlpha_);
}

void QuickPlayView::ResetChange() {
    changeSmallGear->Place().SetEuler(smallGearRotation_);
    changeLargeGear->Place().SetEuler(largeGearRotation_);
    SetLight(changeMask, false, changeMaskAlpha_);
}

void QuickPlayView::ResetQuickPlayView() {
    // The intro and the loop go first, as either could start a new button sequence. The explicit
    // resets after them restore the pose even if no sequence was running.
    intro_.Kill();
    looping_.Kill();
    ResetChangeQuickPlay();
    ResetQuickPlay();
    ResetChange();
}

void QuickPlayView::ResetChangeQuickPlay() {
    quickPlaySequence_.Kill();
    changeSequence_.Kill();
}

// The caller has to keep the returned lift, as the view holds no copy to undo it with.
Lift QuickPlayView::SetupButtonFUE(const Ref<Button>& button) {
    Lift lift;
    lift.Raise(&button->Owner(), fue::FUE_SORT_ORDER);
    return lift;
}

}
