#pragma once

#include <map>

#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/HorizontalLayout.h"
#include "game/launchpad/spare/modes/SelectModeEvent.h"
#include "game/tournament/icons/ISelectModeIconAnimator.h"

namespace launchpad {

/// One mode with its current events side by side. When they all end together it shows one timer for them.
class SelectModeCard : public Component {
public:
    using ModeType = gameContent::SelectModeType;
    struct SelectModeBgOption {
        std::shared_ptr<Sprite> BgSprite;
        Color HeaderColor;
    };

    /// An event that has attempts left was tapped.
    Event<SelectModeEvent::Chosen> OnModeSelected;

    ModeType Mode{};
    std::shared_ptr<Sprite> modeIcon;
    Ref<Label> titleText, statusText;
    InlineTextSpriteData timerTextSpriteData{.spriteIndexOrName = "clock"};
    Ref<SceneObject> iconParent;
    /// The widgets stand in it. It has a row's layout and fits its size to them.
    Ref<SceneObject> scrollContent;
    Ref<Image> modeBg, modeHeaderLine;
    /// Two or more take turns down the list.
    std::vector<SelectModeBgOption> modeBgs;
    /// One for each event that it can show.
    std::vector<Ref<SelectModeEvent>> eventTemplates;
    float delayBetweenEventsAnimating = 0.05f;
    Ease easeType = Ease::OutBack;

    void Initialize(int index, const SelectModeEvent::LockedCallback& lockedEventClickedCallback);
    const std::vector<Ref<SelectModeEvent>>& Events() const { return modeEvents_; }
    /// Absent when none shows the event.
    Ref<SelectModeEvent> WidgetOf(const gameContent::BattleEvent& battleEvent) const;
    void SetTitle(std::string title) { titleText->text = std::move(title); }
    void ClearEvents();
    /// Off: a widget can be taken out and the others stay where they are.
    void SetLayoutGroupEnabled(bool enabled);

    TweenSequence GetAnimationSequence(float delay);
    void PlayFinalAnimations();

    /// Waits for the next occurrence of each event that is between two.
    void CheckForIntervalBasedEvents();
    void OnAppPaused(bool paused) override;

private:
    void GenerateEvents(const SelectModeEvent::LockedCallback& lockedEventClickedCallback);
    void SetStatus();
    void OnEventSelected(SelectModeEvent::Chosen data);
    Routine ActivateAfter(int64_t seconds, Ref<SelectModeEvent> widget);

    Ref<ISelectModeIconAnimator> iconAnimator_;
    std::vector<Ref<SelectModeEvent>> modeEvents_;
    bool showTimerStatus_ = false;
    EventCountdown countdown_;
    Running iconAnimRoutine_;
    /// By event id.
    std::map<int32_t, Running> intervalTimers_;
};

}
