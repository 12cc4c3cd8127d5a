#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Ref.h"
#include "engine/scene/CastTable.h"
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace engine {

/// A thing in a scene: a name, a place, components and children. Made with `Make`, ended with `Destroy`.
class SceneObject final : public Object {
public:
    /// A new empty object below `parent`, or at the top of the scene.
    static Ref<SceneObject> Make(std::string name = "", Ref<SceneObject> parent = {});
    ~SceneObject() override;

    std::string name;
    std::string tag;
    int layer = 0;
    Transform transform{*this};

    bool ActiveSelf() const { return activeSelf_; }
    /// Own flag and all parents'.
    bool ActiveInHierarchy() const { return active_; }
    /// The hooks run inside this call.
    void SetActive(bool active);

    template <class T>
    Ref<T> Add() {
        T* added = new T();
        TakeIn(added, detail::ClassOf<T>());
        Wake(*added);
        return added;
    }
    /// `init` sets the fields before the created hook runs.
    template <class T, class F>
    Ref<T> Add(F&& init) {
        T* added = new T();
        TakeIn(added, detail::ClassOf<T>());
        init(*added);
        Wake(*added);
        return added;
    }

    /// The first component of a class or interface.
    template <class T>
    Ref<T> Get() const {
        for (const auto& component : components_)
            if (T* found = Cast<T>(*component)) return found;
        return {};
    }
    template <class T>
    Ref<T> GetOrAdd() {
        Ref<T> found = Get<T>();
        return found ? found : Add<T>();
    }
    template <class T>
    std::vector<Ref<T>> GetAll() const {
        std::vector<Ref<T>> all;
        for (const auto& component : components_)
            if (T* found = Cast<T>(*component)) all.push_back(found);
        return all;
    }
    /// The same for work that adds and removes none, without a list of them.
    template <class T, class F>
    void Each(F&& work) const {
        for (const auto& component : components_)
            if (T* found = Cast<T>(*component)) work(*found);
    }
    /// Here or below, depth first; objects that are inactive themselves only on request.
    template <class T>
    Ref<T> GetInChildren(bool inactiveToo = false) const {
        Ref<T> found;
        Visit(inactiveToo, [&](const SceneObject& object) { return static_cast<bool>(found = object.Get<T>()); });
        return found;
    }
    template <class T>
    std::vector<Ref<T>> GetAllInChildren(bool inactiveToo = false) const {
        std::vector<Ref<T>> all;
        Visit(inactiveToo, [&](const SceneObject& object) {
            for (auto& found : object.GetAll<T>()) all.push_back(found);
            return false;
        });
        return all;
    }
    /// Here or nearest above.
    template <class T>
    Ref<T> GetInParents() const {
        for (const SceneObject* object = this; object; object = object->parent_)
            if (Ref<T> found = object->Get<T>()) return found;
        return {};
    }

    Ref<SceneObject> Parent() const { return parent_; }
    SceneObject* ParentObject() const { return parent_; }
    /// The topmost object above, or this one.
    Ref<SceneObject> Root() const;
    enum class Keep { Local, World };
    /// As its last child; none moves it to the top of the scene.
    void SetParent(Ref<SceneObject> parent, Keep keep = Keep::Local);

    /// In sibling order, without destroyed ones.
    std::vector<Ref<SceneObject>> Children() const;
    /// The same for work that leaves the list as it is, without a copy of it.
    template <class F>
    void EachChild(F&& work) const {
        for (const auto& child : children_)
            if (!child->dead_) work(*child);
    }
    int ChildCount() const;
    /// Empty outside the list.
    Ref<SceneObject> Child(int index) const;
    int SiblingIndex() const;
    /// Past the end means last.
    void SetSiblingIndex(int index);
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling() { SetSiblingIndex(255); }

    /// A direct child by name, or one further down by "a/b/c".
    Ref<SceneObject> Find(std::string_view path) const;
    /// Anywhere below, depth first.
    Ref<SceneObject> FindBelow(std::string_view name) const;

    /// On this object and all below.
    void SetLayerBelow(int layer);

    /// Here and below, parents first, until the visitor answers true.
    void Visit(bool inactiveToo, const std::function<bool(const SceneObject&)>& visitor) const;

private:
    friend class Component;
    friend class World;
    friend struct Cloner;

    SceneObject() = default;

    template <class T>
    static T* Cast(Component& component) {
        if (component.dead_) return nullptr;
        if constexpr (std::is_same_v<T, Component>)
            return &component;
        else
            return detail::QuickCast<T>(component);
    }
    void TakeIn(Component* added, const detail::ComponentClass& type);
    void Attach(std::unique_ptr<Component> component, const detail::ComponentClass& type);
    void Wake(Component& component);
    /// The list that this object stands in.
    std::vector<std::unique_ptr<SceneObject>>& Siblings() const;

    SceneObject* parent_ = nullptr;
    std::vector<std::unique_ptr<SceneObject>> children_;
    std::vector<std::unique_ptr<Component>> components_;
    /// Destroyed ones that still stand in `children_`.
    int deadChildren_ = 0;
    int deadComponents_ = 0;
    bool activeSelf_ = true;
    bool active_ = false;
    /// Under construction: nothing below is active yet.
    bool dormant_ = false;
    bool survives_ = false;
    bool ending_ = false;
    bool dead_ = false;
    int scene_ = 0;
};

template <class T>
Ref<T> Component::Get() const {
    return owner_->Get<T>();
}
inline Transform& Component::Place() const { return owner_->transform; }

/// At the end of the frame; from now on all references read empty. Twice is harmless, none too.
void Destroy(Ref<SceneObject> object);
void Destroy(Ref<Component> component);
/// After so many seconds of game time.
void Destroy(Ref<SceneObject> object, double seconds);
/// The destroy hooks run inside the call.
void DestroyNow(Ref<SceneObject> object);
void DestroyNow(Ref<Component> component);
void DestroyChildren(Ref<SceneObject> object);

}
