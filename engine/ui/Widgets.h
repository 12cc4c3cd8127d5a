#pragma once

#include <string>

#include "engine/ui/Canvas.h"

namespace engine {

class Button;
class Image;
class Label;
class ScrollView;

// The widgets that templates, scenes and tests make most often. Each stands in the middle of its parent until its
// Rect says otherwise.

/// A new object with a component on it.
template <class T>
Ref<T> MakeWidget(std::string name, SceneObject& parent, Vec2 size = {100, 100}) {
    auto object = SceneObject::Make(std::move(name), &parent);
    object->Add<Rect>([&](Rect& rect) { rect.sizeDelta = size; });
    return object->GetOrAdd<T>();
}

/// Fills the screen, grows with it and takes touches.
Ref<Canvas> MakeCanvas(std::string name, int sortingOrder = 0);

Ref<Label> MakeLabel(std::string name, SceneObject& parent, std::string text);

/// A view that takes touches, over an object "content" which begins at its top left and is as large at first.
Ref<ScrollView> MakeScrollView(std::string name, SceneObject& parent, Vec2 size);

/// An image that can be tapped, with a label on it.
Ref<Button> MakeButton(std::string name, SceneObject& parent, std::string text = "");

}
