#pragma once

#include "engine/app/ErrorLog.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// The components of an object that hear one kind of pointer event.
template <class Interface>
std::vector<Ref<Interface>> HandlersOn(const SceneObject& object) {
    auto all = object.GetAll<Interface>();
    std::erase_if(all,
                  [](const Ref<Interface>& handler) { return !handler.template As<Component>()->ActiveAndEnabled(); });
    return all;
}

/// This object, or the nearest above, that hears it.
template <class Interface>
Ref<SceneObject> HandlerOf(Ref<SceneObject> object) {
    for (; object; object = object->Parent())
        if (!HandlersOn<Interface>(*object).empty()) return object;
    return {};
}

/// Tells them all; one may destroy the next.
template <class Interface, class Event>
void Tell(const Ref<SceneObject>& object, void (Interface::*method)(const Event&), const Event& event) {
    if (!object) return;
    for (auto& handler : HandlersOn<Interface>(*object))
        if (handler) Guarded("touch", [&] { ((*handler).*method)(event); });
}

}
