#pragma once

#include <map>
#include <memory>
#include <typeindex>

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace spinner {

/// Keeps one model of each type for the parts of a screen. It stands on the screen's root, before any of them is added.
class ModelLocator : public Component {
public:
    /// The nearest one at or above a part, also while the screen is hidden. Throws without one.
    static ModelLocator& Above(const Component& part) { return *part.Owner().GetInParents<ModelLocator>(); }

    template <class T>
    std::shared_ptr<T> GetOrCreate() {
        std::shared_ptr<void>& model = _models[typeid(T)];
        if (!model) model = std::make_shared<T>();
        return std::static_pointer_cast<T>(model);
    }

private:
    std::map<std::type_index, std::shared_ptr<void>> _models;
};

}
