/*
 * Builds ready-made widgets from scene objects and components. What gets a parent goes through
 * MakeWidget, which sets the size before it adds the component; the larger widgets then add more
 * to the object that a simpler call made.
 */
#include "engine/ui/Widgets.h"

#include "engine/ui/Button.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Mask.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TouchReceiver.h"

namespace engine {

Ref<Canvas> MakeCanvas(std::string name, int sortingOrder) {
    auto object = SceneObject::Make(std::move(name));
    object->Add<CanvasScaler>();
    auto canvas = object->Add<Canvas>([&](Canvas& made) { made.sortingOrder = sortingOrder; });
    object->Add<TouchReceiver>();
    return canvas;
}

Ref<Label> MakeLabel(std::string name, SceneObject& parent, std::string text) {
    auto label = MakeWidget<Label>(std::move(name), parent, {200, 50});
    label->text = std::move(text);
    return label;
}

Ref<ScrollView> MakeScrollView(std::string name, SceneObject& parent, Vec2 size) {
    auto view = MakeWidget<Image>(std::move(name), parent, size);
    view->Owner().Add<Mask>();
    auto content = MakeWidget<Rect>("content", view->Owner(), size);
    // Anchors and pivot at the top left corner: when the content grows, that corner stays and the
    // rest extends right and down.
    content->anchorMin = content->anchorMax = content->pivot = Vec2(0, 1);
    return view->Owner().Add<ScrollView>([&](ScrollView& made) { made.content = content; });
}

Ref<Button> MakeButton(std::string name, SceneObject& parent, std::string text) {
    auto image = MakeWidget<Image>(std::move(name), parent, {200, 80});
    auto label = MakeLabel("text", image->Owner(), std::move(text));
    label->alignment = Align::Center;
    // Replaces the 200 by 50 from MakeLabel, so that the label follows the button's size.
    label->GetRect().FillParent();
    return image->Owner().Add<Button>();
}

}
