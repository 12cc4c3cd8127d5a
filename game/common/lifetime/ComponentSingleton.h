#pragma once

#include <string>

#include "engine/app/Global.h"
#include "engine/scene/SceneObject.h"
#include "game/common/lifetime/PersistentObjectManager.h"

namespace common {

/// Base of the components of which one counts in a scene. `Instance` makes an object for it when the scene has none;
/// a second component in the scene stays, but is neither recorded nor initialised.
template <class T>
class ComponentSingleton : public engine::Component {
public:
    static T* Instance() {
        if (!*instance_) engine::SceneObject::Make(std::string(engine::TypeName<T>()))->template Add<T>();
        return (*instance_).Get();
    }
    static bool HasInstance() { return static_cast<bool>(*instance_); }

    void OnCreated() override {
        if (*instance_) return;
        instance_ = static_cast<T*>(this);
        Recorded();
        Init();
    }

protected:
    /// Called once, on the recorded instance.
    virtual void Init() {}
    virtual void Recorded() {}

private:
    static inline engine::Global<engine::Ref<T>> instance_;
};

/// The same for those that stay when the scene changes, until `PersistentObjectManager::DestroyAll`.
template <class T>
class PersistentComponentSingleton : public ComponentSingleton<T> {
protected:
    void Recorded() override { PersistentObjectManager::DontDestroyOnLoad(&this->Owner(), false); }
};

}
