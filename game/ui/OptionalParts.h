#pragma once
// Changes to parts of a screen that its template may leave out: nothing happens to a part that is absent.

#include <memory>
#include <string>

#include "engine/math/Color.h"
#include "engine/object/Ref.h"
#include "game/Namespaces.h"

namespace engine {
class Animator;
class Component;
class Control;
class Graphic;
class Image;
class Label;
class SceneObject;
class Sprite;
}

namespace ui {

void SetVisible(const Ref<SceneObject>& object, bool visible);
/// The whole object that has this component.
void SetVisible(const Ref<Component>& part, bool visible);
/// The component alone.
void SetPartEnabled(const Ref<Component>& part, bool enabled);
void SetText(const Ref<Label>& label, std::string text);
void SetSprite(const Ref<Image>& image, std::shared_ptr<Sprite> sprite);
void SetColor(const Ref<Graphic>& graphic, Color color);
void SetInteractable(const Ref<Control>& control, bool interactable);
void Trigger(const Ref<Animator>& animator, const std::string& name);
void SetBool(const Ref<Animator>& animator, const std::string& name, bool value);

}
