#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/launchpad/home/widgets/WidgetDto.h"

namespace core {
class TimerStatusDisplay;
}
namespace ui {
class ButtonEffects_JumpStretchSqueeze;
}

namespace launchpad {

/// A small button beside the champ: a picture, perhaps with a badge and a countdown.
class WidgetSlotUi : public Component {
public:
    static constexpr float DISABLED_ALPHA = 0.7f;
    static constexpr const char* WIDGET_IMAGE = "WidgetImage";
    static constexpr const char* FOMO_BADGE = "Fomobadge";

    Ref<SceneObject> badge, timerContainer, blocker;
    Ref<Label> badgeText;
    Ref<TimerStatusDisplay> timer;
    Ref<Image> picture;
    Ref<Button> button;
    Ref<ButtonEffects_JumpStretchSqueeze> pictureBounce, badgeBounce;
    std::vector<Ref<SceneObject>> layouts;

    /// Builds its parts into its own object, which is a column.
    void Build(const std::string& plainPicture);

    virtual void Initialize(const WidgetDto& dto);
    virtual void RefreshData();

    void OnCreated() override { button->onClick.Add(this, &WidgetSlotUi::OnWidgetClicked); }

protected:
    virtual void OnWidgetClicked() = 0;
    virtual void OnTimerEnded();

    void SetLabel(const std::string& text);
    void UpdateVisibility(bool show) { Owner().SetActive(show); }
    void UpdateBlockerVisibility(bool isBlocked);
    void RunAnimation(bool run);
    void UpdateTimerVisibility(bool show) { timerContainer->SetActive(show); }
    void EnableButton(bool enable) { button->Owner().SetActive(enable); }
    void LoadImage(const std::string& name);
    /// By the server's clock. Without an end the countdown hides.
    void CountDownTo(int64_t endTime);
    void RebuildLayouts();

    WidgetDto widgetDto;
};

}
