#pragma once

#include <functional>
#include <string>

#include "engine/event/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/ui/panel/UiPage.h"

namespace launchpad {

class LaunchpadItemsTransitioner;

enum class LaunchpadTabType { None = -1, Tab1, Tab2, Tab3, Tab4, Tab5, Tab6 };

/// A page of the lobby's strip.
class LaunchpadtabBase : public Component {
public:
    static constexpr float TWEEN_DURATION = 0.3f;

    bool IsInTransition = false;
    Event<bool> OnNoFueEventFound;

    /// Only describes it: nothing in the lobby goes by this.
    virtual LaunchpadTabType GetLaunchpadTabType() const = 0;
    virtual UiPage GetUiPage() const = 0;
    /// It has arrived.
    virtual void ShowTab(const std::string& triggerSource);
    /// It is asked for while it shows.
    virtual void ResetTab() {}
    /// Another page has arrived.
    virtual void HideTab() {}
    /// Code leads away from it.
    virtual void Hide();
    virtual void Arrange(int index);
    /// To a place on the screen, in pixels. A move that still runs ends first, and calls the new callback.
    virtual void MoveTo(float target, UiPage page, bool snapping, std::function<void()> onTransitionComplete = nullptr);

    /// May be none.
    Ref<LaunchpadItemsTransitioner> ItemsTransitioner();
    void TransitionItems(bool show, std::function<void()> onComplete = nullptr);

private:
    void OnMoved();

    Ref<LaunchpadItemsTransitioner> itemsTransitioner_;
    std::function<void()> onTransitionComplete_;
};

}
