/*
 * Shows a speech bubble under the quest tabs, with an arrow that points at the tab it speaks of.
 * The entries in tooltipData link a tab to its lock icon and its place; SetLocked and Show look
 * them up by tab. Show remembers the tab's rect, and OnLateFrame keeps the arrow beneath it until
 * a press hides the bubble.
 */
#include "game/challenges/screens/QuestToolTip.h"

#include "engine/input/Input.h"
#include "engine/ui/Widgets.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace challenges {

Ref<QuestToolTip> QuestToolTip::Make(SceneObject& tabBar) {
    SceneObject& bubble = Column(tabBar, {.inset = 24, .color = Tone::Text(), .align = Align::Center});
    bubble.name = "Bubble";
    bubble.SetActive(false);
    // Pinned to the lower edge of the tab bar with its pivot at the top, the bubble grows
    // downwards as its text gets longer.
    Rect& rect = *FitHeight(Pin(bubble, {0.5f, 0}, {690, 0}, {0, -18})).Get<Rect>();
    rect.pivot.y = 1;
    bubble.Add<Canvas>([](Canvas& above) {
        above.overrideSorting = true;
        above.sortingOrder = SortingOrder::Overlay;
    });
    return bubble.Add<QuestToolTip>([&](QuestToolTip& tip) {
        auto arrow = MakeWidget<Image>("Arrow", bubble);
        arrow->color = Tone::Text();
        tip.tooltipArrow = Pin(arrow->Owner(), {0.5f, 1}, Vec2(28)).Get<Rect>();
        tip.tooltipArrow->pivot = {0.5f, 0.5f};
        // A square of the bubble's colour, turned by 45 degrees about its centre on the upper
        // edge, leaves just a corner sticking out as the arrow.
        arrow->Place().SetLocalEuler({0, 0, 45});
        tip.tooltipText = Write(bubble, "", Normal, Tone::Ink());
    });
}

void QuestToolTip::SetLocked(QuestTab tab, bool isLocked) {
    if (auto data = std::ranges::find(tooltipData, tab, &TooltipData::questTab); data != tooltipData.end())
        SetVisible(data->lockImage, isLocked);
}

void QuestToolTip::Show(QuestTab tab, std::string text) {
    auto data = std::ranges::find(tooltipData, tab, &TooltipData::questTab);
    // For a tab without an entry the text still appears, but the arrow stays where it was.
    pointedAt_ = data == tooltipData.end() ? nullptr : data->questTabRect;
    tooltipText->text = std::move(text);
    Owner().SetActive(true);
}

void QuestToolTip::OnFrame() {
    if (Input::Current->Pressed()) Owner().SetActive(false);
}

/// Where a tab stands depends on which others are shown.
void QuestToolTip::OnLateFrame() {
    if (pointedAt_) tooltipArrow->anchoredPosition.x = Place().ToLocal(pointedAt_->Place().Position()).x;
}

}
