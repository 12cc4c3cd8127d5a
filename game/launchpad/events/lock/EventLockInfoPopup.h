#pragma once

#include "engine/tween/TweenHandle.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/launchpad/events/lock/LockExplanation.h"

namespace engine {
class ScrollView;
}

namespace launchpad {

class EventModeSelectCard;
class EventModeSelectPanel;
class SelectModeCard;
class SelectModeEvent;
class SelectModePanel;

/// A speech bubble at a locked event: what the player lacks, and how he gets it. A tap anywhere closes it, and opens
/// the link that it hits.
class EventLockInfoPopup : public Component {
public:
    /// The bubble as it stands above its target, or below it.
    struct Orientation {
        Ref<CanvasGroup> root;
        Ref<Rect> content, cloudBaseTip;
        Ref<Label> lockConditionsText, descriptionText;
    };

    Orientation up, down;
    /// Holds both, and is moved to the target.
    Ref<Rect> contentRoot;
    Ref<Button> blockerButton;
    /// For a target further than this from the panel's middle the bubble comes halfway in.
    float xMargin = 200;
    Color highlightedTextColor{0, 0, 1, 1};
    bool colorHighlightedText = false, boldHighlightedText = true;

    /// Over all of its parent, and inactive.
    static Ref<EventLockInfoPopup> Make(SceneObject& sheet);

    /// The widget comes above the shade meanwhile, and looks as if it were open.
    void ShowPopupAt(Ref<SelectModeEvent> selectModeEvent, Ref<SelectModePanel> selectModePanel);
    void ShowPopupAt(Ref<EventModeSelectCard> selectModeCard, Ref<EventModeSelectPanel> eventModeSelectPanel);
    void PopulateData(gameContent::BattleEvent& battleEvent);
    /// Without a fade.
    void CloseImmediately();
    bool IsDownOriented() const { return isDownOriented_; }

    void OnEnabled() override { LockExplanation::ReadTips(tips_); }

private:
    struct Target {
        Ref<Rect> rect, panel;
        Ref<ScrollView> list;
        /// The room above it also counts where it has left the view at the top.
        bool absoluteRoom = false;
    };

    Orientation& Shown() { return isDownOriented_ ? down : up; }
    std::string ApplyHighlightStyle(std::string text) const;
    void Open(gameContent::BattleEvent& battleEvent, Target target);
    Routine ShowRoutine(Target target);
    void ChooseOrientation(const Target& target);
    void PlaceAt(const Target& target);
    void PutWidgetBack();
    void OnPopupTapped();

    LockExplanation::Tips tips_;
    bool isDownOriented_ = false;
    Ref<SelectModeEvent> currentEvent_;
    Ref<SelectModeCard> currentCard_;
    int currEventSiblingIndexInCardLayout_ = 0;
    Subscription taps_;
    Running showing_;
    TweenHandle fade_;
};

}
