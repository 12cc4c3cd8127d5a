/*
 * Null-checked setters that let a screen's code drive its widgets without testing each reference
 * first. A call tests the reference it is given, then writes one property or forwards one call, so
 * nothing is remembered for a part that is assigned later.
 */
#include "game/ui/OptionalParts.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace ui {

void SetVisible(const Ref<SceneObject>& object, bool visible) {
    if (object) object->SetActive(visible);
}

// Switches off the owner, so its children and other components go with it, which `SetPartEnabled`
// avoids.
void SetVisible(const Ref<Component>& part, bool visible) {
    if (part) part->Owner().SetActive(visible);
}

void SetPartEnabled(const Ref<Component>& part, bool enabled) {
    if (part) part->SetEnabled(enabled);
}

void SetText(const Ref<Label>& label, std::string text) {
    if (label) label->text = std::move(text);
}

void SetSprite(const Ref<Image>& image, std::shared_ptr<Sprite> sprite) {
    if (image) image->sprite = std::move(sprite);
}

void SetColor(const Ref<Graphic>& graphic, Color color) {
    if (graphic) graphic->color = color;
}

void SetInteractable(const Ref<Control>& control, bool interactable) {
    if (control) control->interactable = interactable;
}

void Trigger(const Ref<Animator>& animator, const std::string& name) {
    if (animator) animator->SetTrigger(name);
}

void SetBool(const Ref<Animator>& animator, const std::string& name, bool value) {
    if (animator) animator->SetBool(name, value);
}

}
