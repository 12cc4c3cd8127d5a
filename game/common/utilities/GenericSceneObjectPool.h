/*
 * Keeps idle, switched-off clones in a list and hands out the last one, cloning another when the
 * list is empty, so the pool grows with demand. Items in use aren't tracked: whoever calls Get
 * must give the item back through Release, and only once, or two users could get the same one.
 */
#pragma once

#include <vector>

#include "engine/scene/Clone.h"

namespace common {

/// Copies of a template that are used again and again. T is a component of it.
template <class T>
class GenericSceneObjectPool {
public:
    GenericSceneObjectPool(engine::Ref<T> original, int count, engine::Ref<engine::SceneObject> parent)
        : template_(original) {
        for (int i = 0; i < count; ++i) pool_.push_back(Make(parent));
    }

    engine::Ref<T> Get(engine::Ref<engine::SceneObject> parent) {
        if (pool_.empty()) pool_.push_back(Make(parent));
        engine::Ref<T> item = pool_.back();
        pool_.pop_back();
        item->Owner().SetActive(true);
        item->Owner().SetParent(parent);
        return item;
    }

    void Release(engine::Ref<T> componet) {
        componet->Owner().SetActive(false);
        pool_.push_back(componet);
    }

    // Counts the idle items, not those handed out.
    int Count() const { return static_cast<int>(pool_.size()); }

private:
    engine::Ref<T> Make(engine::Ref<engine::SceneObject> parent) const {
        return engine::Clone(template_, parent, [](T& copy) { copy.Owner().SetActive(false); });
    }

    engine::Ref<T> template_;
    std::vector<engine::Ref<T>> pool_;
};

}
