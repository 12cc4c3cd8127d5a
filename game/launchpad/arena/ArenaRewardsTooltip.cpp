/*
 * Fills the small box that lists a level's rewards and takes it away again after a while.
 * `Populate` passes the rewards to `FillWidget`, adds up how much more room their texts need, and
 * sizes and moves the box by that sum. The template's measures are noted on the first call, so
 * that later fills start from them and not from the last result. `Show` starts the countdown that
 * `OnFrame` runs down.
 */
#include "game/launchpad/arena/ArenaRewardsTooltip.h"

#include "engine/input/Input.h"
#include "game/core/time/TimeUtility.h"
#include "game/launchpad/arena/ArenaUIHandler.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Boxes.h"
#include "game/ui/layout/RebuildAtEndOfFrame.h"

namespace launchpad {

namespace {

// `toolTipWidgets` has to hold at least as many, since `Populate` reaches them with `at`.
constexpr size_t ShownRewards = 2;
/// For each text of full length.
constexpr float Widening = 125, Shift = 50;
constexpr float MultiplierIconScale = 1.4f;

}

BoostDuration::BoostDuration(int seconds) {
    std::string whole = Replace(TimeUtility::ConvertSecondsToDayHrMinFormat(seconds, false, true, true), " ", ":");
    // "01h:00m" loses its minutes and becomes "01h", which marks it as whole hours; "01h:30m" and
    // "30m" stay as they are.
    text = Replace(whole, ":00m", "");
    isWholeHours = text != whole;
}

void ArenaRewardsTooltip::Populate(const std::vector<gameContent::RewardsList>& rewards) {
    if (!original_)
        original_ = {toolTipWidgets.at(0).icon->GetRect().sizeDelta, rewardLayout->anchoredPosition,
                     downArrow->anchoredPosition, rewardLayout->Width()};
    float growth = 0;
    for (size_t i = 0; i < ShownRewards; ++i)
        growth += FillWidget(toolTipWidgets.at(i), i < rewards.size() ? &rewards[i] : nullptr);
    // One text like "01h:30m" gives a growth of 1: the box gets 125 wider and goes 50 to the left.
    // The arrow lies inside the box, so it goes 50 to the right to make up for that.
    rewardLayout->SetSize({original_->boxWidth + Widening * growth, rewardLayout->Height()});
    rewardLayout->anchoredPosition = original_->boxPlace - Vec2(Shift * growth, 0);
    downArrow->anchoredPosition = original_->arrowPlace + Vec2(Shift * growth, 0);
}

float ArenaRewardsTooltip::FillWidget(const TooltipWidget& widget, const gameContent::RewardsList* reward) {
    auto entry = reward ? arenaUIHandler->getSeasonRewardType(reward->dailyRewardType, reward->currencyType) : nullptr;
    ui::SetVisible(widget.icon, entry != nullptr);
    ui::SetVisible(widget.text, entry != nullptr);
    ui::SetVisible(widget.secondaryText, entry && entry->IsMultiplier());
    // A missing reward, or one of an unknown kind, hides its widget and asks for no room.
    if (!entry) return 0;

    float growth = 0;
    widget.icon->sprite = entry->rewardImage;
    widget.text->text = ToText(reward->amount);
    if (entry->IsMultiplier()) {
        BoostDuration duration(reward->duration);
        widget.secondaryText->text = ToText(reward->amount) + "x";
        widget.text->text = duration.text;
        // Hours with minutes need the full extra width, minutes alone half of it.
        if (!duration.isWholeHours) growth = Contains(duration.text, "h:") ? 1 : 0.5f;
    }
    Vec2 textBox = entry->iconSize * arenaUIHandler->getIconScale(original_->icon.x);
    // Taken from the first reward that is filled in and kept, so that the texts widen from one
    // common base.
    if (!originalRewardTextSize_) originalRewardTextSize_ = textBox.x;
    FixSize(widget.text, {*originalRewardTextSize_ + Widening * growth, textBox.y});
    FixSize(widget.icon, original_->icon * (entry->IsMultiplier() ? MultiplierIconScale : 1));
    return growth;
}

void ArenaRewardsTooltip::Show() {
    // Set before the box is switched on; with no time left, `OnFrame` would hide it at once.
    leftTimetoDisappear_ = disapperTime;
    SetVisible(true);
}

void ArenaRewardsTooltip::SetVisible(bool show) {
    Owner().SetActive(show);
    Trigger(animator, show ? "Show" : "Hide");
}

void ArenaRewardsTooltip::OnEnabled() { RebuildAtEndOfFrame(*this, {&layout->Owner()}); }

void ArenaRewardsTooltip::OnFrame() {
    leftTimetoDisappear_ = Input::Current->Pressed() ? 0 : leftTimetoDisappear_ - Time().FrameTime();
    if (leftTimetoDisappear_ <= 0) SetVisible(false);
}

}
