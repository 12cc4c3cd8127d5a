/*
 * Answers what is visible by walking the drawn graphics. The readings by text start from
 * ShownLabels and climb from a label to the widget that holds it, while CanBeReached tests a
 * widget's middle against the tap target there.
 */
#include "engine/script/Sight.h"

#include "engine/text/Strings.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/GraphicOrder.h"
#include "engine/ui/HitTest.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rect.h"

namespace engine {

namespace {

std::string TextOf(const Label& label) { return Trim(label.PlainText()); }

std::vector<Ref<Label>> ShownLabels() {
    std::vector<Ref<Label>> labels;
    for (auto& graphic : GraphicsInOrder()) {
        auto label = graphic.As<Label>();
        // The label's own alpha and that of its groups are multiplied, so a zero in either hides
        // it.
        if (label && label->color.a * GroupState::Of(label->Owner()).alpha > 0 && !TextOf(*label).empty())
            labels.push_back(label);
    }
    std::ranges::reverse(labels);
    return labels;
}

template <class T>
Ref<T> Reading(std::string_view text) {
    for (auto& label : ShownLabels())
        if (auto found = label->Owner().GetInParents<T>(); found && TextOf(*label) == text) return found;
    return {};
}

}

std::vector<std::string> ShownTexts() {
    std::vector<std::string> texts;
    for (auto& label : ShownLabels()) texts.push_back(TextOf(*label));
    return texts;
}

Ref<Label> LabelReading(std::string_view text) { return Reading<Label>(text); }
Ref<Button> ButtonReading(std::string_view text) { return Reading<Button>(text); }
Ref<Control> ControlReading(std::string_view text) { return Reading<Control>(text); }

Vec2 MiddleOf(Ref<SceneObject> widget) {
    // Brings the layout up to date before the corners are read.
    UpdateCanvases();
    // Corners 0 and 2 are opposite: (0, 0) and (4, 2) give (2, 1).
    auto corners = widget->Get<Rect>()->WorldCorners();
    return Vec2(corners[0] + corners[2]) * 0.5f;
}
Vec2 MiddleOf(Ref<Component> widget) { return MiddleOf(Ref<SceneObject>(&widget->Owner())); }

bool CanBeReached(const Ref<Control>& control) {
    return control && control->Responds() && TapTargetAt(MiddleOf(control)).Get() == &control->Owner();
}

}
