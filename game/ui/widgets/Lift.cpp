/*
 * Gives widgets a canvas with its own sorting order and later undoes it. Raise pushes a record of
 * the former sorting and of the components it had to add; PutBack works through these records like
 * a stack.
 */
#include "game/ui/widgets/Lift.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/TouchReceiver.h"

namespace ui {

void Lift::Raise(const Ref<SceneObject>& widget, int sortingOrder) {
    if (!widget) return;
    std::vector<Ref<Component>> added;
    if (!widget->Get<Canvas>()) added.push_back(widget->Add<Canvas>());
    if (!widget->Get<TouchReceiver>()) added.push_back(widget->Add<TouchReceiver>());
    auto canvas = widget->Get<Canvas>();
    // Has to come before the two assignments below, which overwrite the values it keeps.
    raised_.push_back({canvas, canvas->overrideSorting, canvas->sortingOrder, std::move(added)});
    canvas->overrideSorting = true;
    canvas->sortingOrder = sortingOrder;
}

// The last one first: a widget may have been raised twice.
void Lift::PutBack() {
    // A canvas at 0 that is raised to 5 and then to 9 has records of 0 and 5; taken from the back,
    // they end at 0.
    for (; !raised_.empty(); raised_.pop_back()) {
        const Raised& last = raised_.back();
        if (last.canvas) {
            last.canvas->overrideSorting = last.overrideSorting;
            last.canvas->sortingOrder = last.sortingOrder;
        }
        for (const auto& component : last.added) Destroy(component);
    }
}

}
