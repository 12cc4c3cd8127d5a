/*
 * Builds the lock bubble from a shaded cover, a holder that sets its place across the screen, and
 * the bubble itself. Make leaves the cover switched off; callers set the text and switch it on,
 * either directly or through ShowBetween, which moves the holder first.
 */
#include "game/launchpad/home/LockTooltip.h"

#include "engine/ui/Widgets.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/ui/build/Build.h"

namespace launchpad {

namespace {

constexpr float HolderHeight = 510;

class GoesWithATap : public Component, public IPointerClick {
public:
    void OnPointerClick(const PointerEvent&) override { Owner().SetActive(false); }
    // Clears the cover's own active flag too, so a bubble left open does not come back with its
    // page.
    void OnDisabled() override { Owner().SetActive(false); }
};

}

LockTooltip LockTooltip::Make(SceneObject& screen) {
    SceneObject& cover = Cover(screen, Tone::Shade.WithAlpha(0.35f), "Tooltip")->Owner();
    cover.SetActive(false);
    cover.Add<GoesWithATap>();
    Ref<Rect> holder = MakeWidget<Rect>("Holder", cover);
    holder->anchorMin = {0.03f, 0};
    holder->anchorMax = {0.4f, 0};
    holder->pivot = {0.5f, 0};
    holder->SetOffsets({0, 0}, {0, HolderHeight});

    SceneObject& bubble =
        FitHeight(Column(holder->Owner(), {.inset = 18, .color = Tone::Text(), .align = Align::Center}));
    // The bubble's bottom edge lies 90 below the holder's top, at 510 - 90 = 420, and the pivot
    // there makes longer text grow upwards.
    Rect& rect = *bubble.Get<Rect>();
    rect.anchorMin = {0, 1};
    rect.anchorMax = {1, 1};
    rect.pivot = {0.5f, 0};
    rect.SetOffsets({0, -90}, {0, 0});
    return {&cover, Write(bubble, "", Small + 2, Tone::Ink()), holder};
}

std::string LockTooltip::LevelText(int level) {
    std::string format = GameServices::RemoteConfig().GetString(RemoteConfig::QUICK_PLAY_EVENT_UNLOCK_FORMAT);
    // Should Fill throw, format still holds the unfilled sentence.
    Guarded(RemoteConfig::QUICK_PLAY_EVENT_UNLOCK_FORMAT, [&] { format = Fill(format, level); });
    return format;
}

void LockTooltip::ShowBetween(float left, float right) const {
    toolTipHolder->anchorMin = {left, 0};
    toolTipHolder->anchorMax = {right, 0};
    toolTipHolder->pivot = {0.5f, 0};
    toolTipHolder->SetOffsets({0, 0}, {0, HolderHeight});
    toolTip->SetActive(true);
}

}
