/*
 * Covers an event's card with the reason it is locked, or with an info button when there is no
 * level to name. Show resets the view, writes the text, decides on the button and starts the
 * pop-in. Reset undoes the animation and the click handler, and both Show and HideImmediately
 * begin with it, so the view can be shown repeatedly.
 */
#include "game/tournament/requirements/EventLockedView.h"

#include "game/character/EnumExtensions.h"
#include "game/core/text/StringExtensions.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/tournament/requirements/EventRequirements.h"
#include "game/ui/OptionalParts.h"

namespace launchpad {

namespace {

constexpr const char* XP_REQUIRED_FORMAT = "unlocks at\n {0}";
constexpr float ANIMATION_PEAK_SCALE = 1.02f, ANIMATION_FINISH_SCALE = 1;
constexpr double ANIMATION_INITIAL_TO_PEAK_DURATION = 0.15, ANIMATION_PEAK_TO_FINISH_DURATION = 0.05;

}

// Grows from whatever scale the widget has, so a caller wanting it to appear from nothing sets 0
// first. Without a delay it takes 0.15 + 0.05 = 0.2 seconds; the ease shapes only the growth.
TweenSequence PopIn(const Ref<SceneObject>& widget, Ease ease, float delay) {
    TweenSequence sequence;
    sequence.Insert(delay, Tween::Scale(widget, ANIMATION_PEAK_SCALE, ANIMATION_INITIAL_TO_PEAK_DURATION).Ease(ease));
    sequence.Append(Tween::Scale(widget, ANIMATION_FINISH_SCALE, ANIMATION_PEAK_TO_FINISH_DURATION));
    return sequence;
}

void EventLockedView::Show(gameContent::BattleEvent& battleEvent, Callback infoButtonClickedCallback) {
    infoButtonClickedCallback_ = std::move(infoButtonClickedCallback);
    Reset();
    // Must follow Reset, which puts the scale back to 1.
    Place().SetLocalScale(Vec3(0));
    Owner().SetActive(true);
    SetLockedData(battleEvent);
    // SetLockedData has just decided showInfoButton, so the button can't be set up earlier.
    SetVisible(infoButton, showInfoButton);
    if (infoButton && showInfoButton) infoButton->onClick.Add(this, &EventLockedView::OnInfoButtonClicked);
    AnimateIn();
}

void EventLockedView::HideImmediately() {
    Reset();
    Owner().SetActive(false);
}

void EventLockedView::Reset() {
    // Stopped before the scale is set, or a running animation would overwrite it.
    popIn_.Kill();
    Place().SetLocalScale(Vec3(1));
    if (infoButton) infoButton->onClick.Remove(this, &EventLockedView::OnInfoButtonClicked);
}

void EventLockedView::SetLockedData(gameContent::BattleEvent& battleEvent) {
    std::string text;
    for (const auto& lock : battleEvent.EventLockDataList) {
        // Only level locks still closed are written. For level 10 the text is "unlocks at", then
        // "XP Level 10" on the next line, with the highlight tags around the level.
        if (lock.LockTypeEnum != gameContent::LockType::XP || lock.IsUnlocked) continue;
        std::string level = EventRequirements::LevelText(battleEvent);
        ApplyHighlightStyle(level);
        text += Fill(XP_REQUIRED_FORMAT, level) + "\n";
    }
    showInfoButton = text.empty();
    lockedText->text = text;
}

void EventLockedView::AnimateIn() { popIn_ = PopIn(&Owner(), easeType); }

void EventLockedView::OnInfoButtonClicked() {
    // Calls a copy, so the callback may show this view again and thereby replace the stored one
    // while it runs.
    if (Callback callback = infoButtonClickedCallback_) callback(this);
}

std::string EventLockedView::GetLockedText() const { return EnumExtensions::RemoveHTMLTags(lockedText->text); }

void EventLockedView::ApplyHighlightStyle(std::string& text) const {
    // Colour goes on first, so the bold tags enclose the colour tags when both are on.
    if (colorHighlightedText) text = StringExtensions::ToColor(text, highlightedTextColor);
    if (boldHighlightedText) text = StringExtensions::ToBold(text);
}

}
