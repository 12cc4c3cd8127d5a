#pragma once

#include <string>
#include <vector>

#include "engine/object/Ref.h"
#include "engine/routine/Routine.h"
#include "engine/scene/ComponentClass.h"

namespace engine {

class Collider;
class SceneObject;
class Transform;
class World;
struct Contact;

/// One ability of a scene object. Fields that the scene sets are plain public members. Override the hooks you need;
/// classes with a lower `scriptOrder` come first.
class Component : public Object {
public:
    static constexpr int scriptOrder = 0;

    Component() = default;
    /// Copies what the scene set; the copy's life begins anew.
    Component(const Component& other) : Object(other), enabled_(other.enabled_) {}
    ~Component() override;

    /// Once, when the object is first active; inside the call that adds or activates it, its fields being set.
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    /// Once, before the first frame.
    virtual void OnStart() {}
    virtual void OnFrame() {}
    virtual void OnFixedStep() {}
    virtual void OnLateFrame() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}

    virtual void OnAppPaused(bool paused) { (void)paused; }
    virtual void OnAppFocused(bool focused) { (void)focused; }
    virtual void OnAppQuit() {}
    virtual void OnTriggerEntered(Collider& other) { (void)other; }
    virtual void OnTriggerLeft(Collider& other) { (void)other; }
    virtual void OnCollision(const Contact& contact) { (void)contact; }
    /// The object's `Rect` has another size than when this was last called.
    virtual void OnRectChanged() {}

    /// The scene object that has this component.
    SceneObject& Owner() const { return *owner_; }
    Transform& Place() const;
    bool Enabled() const { return enabled_; }
    void SetEnabled(bool enabled);
    bool ActiveAndEnabled() const;

    /// Of the same object; empty when it has none.
    template <class T>
    Ref<T> Get() const;

    /// The routine ends when the object is deactivated or destroyed. On an inactive object it is refused and logged.
    Running StartRoutine(Routine routine);
    /// Stores the handle before the routine takes its first step.
    void StartRoutine(Running& handle, Routine routine);
    void StopAllRoutines();

protected:
    /// Inside `Add`, before the scene sets the fields: adds to the object what the component can't do without.
    virtual void OnAdded() {}

private:
    friend class SceneObject;
    friend class World;
    friend struct Cloner;

    SceneObject* owner_ = nullptr;
    const detail::ComponentClass* class_ = nullptr;
    std::vector<Running> routines_;
    int places_[detail::FrameHookCount] = {-1, -1, -1, -1};
    bool enabled_ = true;
    bool created_ = false;
    bool live_ = false;
    bool started_ = false;
    bool ending_ = false;
    bool dead_ = false;
    bool ended_ = false;
};

}
