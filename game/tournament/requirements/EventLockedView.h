#pragma once

#include <functional>
#include <string>

#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/gameContent/EventList.h"

namespace launchpad {

/// Lies over the card of an event for which the player's level is too low.
class EventLockedView : public Component {
public:
    using Callback = std::function<void(Ref<EventLockedView>)>;

    Ref<Label> lockedText;
    /// May be absent. It shows for any lock but a level.
    Ref<Button> infoButton;
    Ease easeType = Ease::OutBack;
    Color highlightedTextColor{1, 0.92f, 0.016f};
    bool colorHighlightedText = false, boldHighlightedText = true;
    bool showInfoButton = true;

    void Show(gameContent::BattleEvent& battleEvent, Callback infoButtonClickedCallback);
    void HideImmediately();
    void Reset();
    void SetLockedData(gameContent::BattleEvent& battleEvent);
    void AnimateIn();
    void OnInfoButtonClicked();
    /// Without its tags, for analytics.
    std::string GetLockedText() const;
    void ApplyHighlightStyle(std::string& text) const;

private:
    Callback infoButtonClickedCallback_;
    TweenHandle popIn_;
};

/// Grows a little beyond its size, and settles.
TweenSequence PopIn(const Ref<SceneObject>& widget, Ease ease, float delay = 0);

}
