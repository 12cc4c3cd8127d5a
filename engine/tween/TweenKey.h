#pragma once

#include <concepts>
#include <memory>
#include <string>

#include "engine/event/Handlers.h"

namespace engine {

class Component;
class SceneObject;

/// What a tween is found by: the object that it changes, or an id given to it. Movements change the scene object, of
/// which its `Rect` is a part; looks change their component.
class TweenKey {
public:
    TweenKey() = default;
    TweenKey(std::string id) : text_(std::move(id)) {}
    TweenKey(const char* id) : text_(id) {}
    TweenKey(const Object& object) { Take(&object); }
    template <class T>
    TweenKey(T* object) {
        Take(detail::AsObject(object));
    }
    template <class T>
    TweenKey(const Ref<T>& object) : TweenKey(object.Get()) {}
    /// Also for assets, like a material.
    template <class T>
    TweenKey(const std::shared_ptr<T>& object) {
        if constexpr (std::derived_from<T, Object>)
            Take(object.get());
        else
            asset_ = object.get();
    }

    /// A movement is found by the object that it moves and by the component through which it was asked for.
    TweenKey(const Ref<SceneObject>& moved, const Ref<Component>& through);

    /// Was an object that is destroyed now.
    bool Gone() const { return object_.Id() != 0 && !object_; }
    /// None equals nothing.
    bool operator==(const TweenKey& other) const;

private:
    void Take(const Object* object);

    std::string text_;
    Ref<Object> object_;
    Ref<Object> through_;
    const void* asset_ = nullptr;
};

}
