#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"

namespace engine {

/// Copies a live object with its children and what the scene set on their components; references inside point into
/// the copy. `init` may place and fill it before its hooks run, which they do inside this call when it is active.
Ref<SceneObject> Clone(Ref<SceneObject> original, Ref<SceneObject> parent = {},
                       const std::function<void(SceneObject&)>& init = nullptr);

/// Copies the component's whole object and answers its counterpart.
template <class T>
    requires std::derived_from<T, Component>
Ref<T> Clone(Ref<T> original, Ref<SceneObject> parent = {},
             const std::function<void(std::type_identity_t<T>&)>& init = nullptr) {
    size_t place = 0;
    auto all = original->Owner().template GetAll<T>();
    while (all[place] != original) ++place;
    Ref<T> copy;
    Clone(Ref<SceneObject>(&original->Owner()), parent, [&](SceneObject& object) {
        copy = object.GetAll<T>()[place];
        if (init) init(*copy);
    });
    return copy;
}

/// Copies one component onto another object.
Ref<Component> CloneOnto(Ref<Component> original, Ref<SceneObject> object);

}
