#pragma once
// Changes to parts of a display that the scene may leave out.

#include <string>

#include "engine/animation/Animator.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"

namespace match {

inline void Write(const engine::Ref<engine::Label>& label, std::string text) {
    if (label) label->text = std::move(text);
}

inline void SetVisible(const engine::Ref<engine::SceneObject>& object, bool visible) {
    if (object) object->SetActive(visible);
}

inline void Trigger(const engine::Ref<engine::Animator>& animator, const char* name) {
    if (animator) animator->SetTrigger(name);
}

}
