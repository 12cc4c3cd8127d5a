/*
 * Copies a tree of objects, or one component onto an existing object. `CopyObject` makes the bare
 * objects and plans their components, noting in `map` how far each copy lies from its original.
 * `ConstructComponents` then fills the planned memory while `map` is in force, so all planning
 * must come first. A finished tree enters the scene through `Insert`, while a single component is
 * woken directly.
 */
#include "engine/scene/Clone.h"

#include "engine/app/App.h"
#include "engine/object/CloneMap.h"
#include "engine/scene/World.h"
#include "engine/ui/Rect.h"

namespace engine {

/// Objects are copied first, then the memory and identity of every component is laid out, and only then are the
/// components constructed: so each can copy references to all others.
struct Cloner {
    struct Planned {
        const Component* original;
        SceneObject* owner;
        // Null once a component has been constructed in it; the destructor frees the rest as raw
        // memory.
        void* memory;
    };

    detail::CloneMap map;
    std::vector<Planned> planned;

    static bool IsPlain(const detail::ComponentClass& type) {
        // Larger alignments need the aligned form of `operator new`, and the delete must match it.
        return static_cast<size_t>(type.alignment) <= __STDCPP_DEFAULT_NEW_ALIGNMENT__;
    }
    static void* Allocate(const detail::ComponentClass& type) {
        return IsPlain(type) ? ::operator new(type.size) : ::operator new(type.size, type.alignment);
    }
    static void Free(void* memory, const detail::ComponentClass& type) {
        // Not with ?:, for which Clang 19 makes both calls.
        if (IsPlain(type))
            ::operator delete(memory);
        else
            ::operator delete(memory, type.alignment);
    }

    // With the original at 1000 and the copy at 5000 this is 4000, so a member at 1016 has its
    // counterpart at 5016.
    static std::ptrdiff_t Distance(const void* from, const void* to) {
        return static_cast<const char*>(to) - static_cast<const char*>(from);
    }

    std::unique_ptr<SceneObject> CopyObject(const SceneObject& original) {
        std::unique_ptr<SceneObject> copy(new SceneObject);
        copy->name = original.name;
        copy->tag = original.tag;
        copy->layer = original.layer;
        copy->activeSelf_ = original.activeSelf_;
        copy->transform.CopyFrom(original.transform);
        map.Add(original, *copy, Distance(&original, copy.get()));
        for (const auto& component : original.components_)
            if (!component->dead_) Plan(*component, *copy);
        for (const auto& child : original.children_) {
            // A dead child is left out with everything below it.
            if (child->dead_) continue;
            copy->children_.push_back(CopyObject(*child));
            copy->children_.back()->parent_ = copy.get();
        }
        return copy;
    }

    void Plan(const Component& original, SceneObject& owner) {
        const auto& type = *original.class_;
        // Thrown before this component gets memory; what earlier ones were given is freed by the
        // destructor.
        if (!type.copy) throw std::logic_error(fmt::format("a {} can't be copied", type.name));
        void* memory = Allocate(type);
        planned.push_back({&original, &owner, memory});
        // The cast to void gives the start of the complete object, which can differ from the
        // address of its `Component` part.
        map.Announce(original, Distance(dynamic_cast<const void*>(&original), memory));
    }

    void ConstructComponents() {
        detail::CloneMap::Scope scope(map);
        for (Planned& plan : planned) {
            Component* copy = plan.original->class_->copy(*plan.original, plan.memory);
            // Cleared only after the copy succeeded: if that throws, the destructor still frees
            // the memory, and otherwise it must not.
            plan.memory = nullptr;
            plan.owner->Attach(std::unique_ptr<Component>(copy), *plan.original->class_);
        }
    }

    SceneObject* Copy(const SceneObject& original, SceneObject* parent, const std::function<void(SceneObject&)>& init) {
        std::unique_ptr<SceneObject> made = CopyObject(original);
        ConstructComponents();
        // Taken before `made` is moved away.
        SceneObject* copy = made.get();
        App::Current().Scene().Insert(std::move(made), parent, init);
        return copy;
    }

    Component* CopyOnto(const Component& original, SceneObject& owner) {
        Plan(original, owner);
        ConstructComponents();
        // Relies on `Attach` having put the new component last.
        Component* copy = owner.components_.back().get();
        owner.Wake(*copy);
        return copy;
    }

    ~Cloner() {
        for (Planned& plan : planned)
            if (plan.memory) Free(plan.memory, *plan.original->class_);
    }
};

Ref<SceneObject> Clone(Ref<SceneObject> original, Ref<SceneObject> parent,
                       const std::function<void(SceneObject&)>& init) {
    return Cloner().Copy(*original, parent.Get(), init);
}

Ref<Component> CloneOnto(Ref<Component> original, Ref<SceneObject> object) {
    return Cloner().CopyOnto(*original, *object);
}

}
