/*
 * Builds an inactive card as a child of the widget, so that it moves along with it. Its own canvas
 * lifts it one above `Overlay`, and the touch receiver serves that canvas.
 */
#include "game/ui/build/HeaderTooltipCard.h"

#include "engine/ui/Outline.h"
#include "engine/ui/TouchReceiver.h"
#include "game/ui/build/Build.h"

namespace ui {

SceneObject& MakeHeaderTooltipCard(SceneObject& widget, float side, float width) {
    SceneObject& card = FitHeight(Column(widget, {.gap = 16, .inset = 28, .color = Tone::Back()}));
    card.name = "Tooltip";
    card.SetActive(false);
    Pin(card, {side, 0}, {width, 0});
    // The card's upper edge hangs from the widget's lower one, and the 16 below leave a gap
    // between them.
    card.Get<Rect>()->pivot = {side, 1};
    card.Get<Rect>()->anchoredPosition = {0, -16};
    card.Add<Outline>([](Outline& edge) {
        edge.color = Tone::Accent();
        edge.distance = {3, 3};
    });
    card.Add<Canvas>([](Canvas& canvas) {
        canvas.overrideSorting = true;
        canvas.sortingOrder = SortingOrder::Overlay + 1;
    });
    card.Add<TouchReceiver>();
    return card;
}

}
