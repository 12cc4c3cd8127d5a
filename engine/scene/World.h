#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

/// All scene objects of one app, and their hooks in the right order. The game speaks to `SceneObject`, `Find`,
/// `Scenes` and `Templates` instead.
class World {
public:
    // The turns of a frame, see App::Step.
    void StartNew();
    void FixedStep() { RunHook(detail::FrameHookFixedStep, &Component::OnFixedStep); }
    void Frame() { RunHook(detail::FrameHookFrame, &Component::OnFrame); }
    void LateFrame() { RunHook(detail::FrameHookLateFrame, &Component::OnLateFrame); }
    /// Tells components whose rectangles have another size.
    void RectChanges();
    void EndFrame();

    void Pause(bool paused);
    void Focus(bool focused);
    void Quit();
    void Clear();

    /// What is made inside wakes up when it has all been made.
    void Build(const std::function<void()>& build);
    /// At the end of this frame, before destroyed objects are freed.
    void AtFrameEnd(std::function<void()> work) { frameEnd_.push_back(std::move(work)); }

    /// Top objects of all scenes.
    std::vector<Ref<SceneObject>> Roots() const;
    /// Everything of a scene that was not marked to survive, with its destroy hooks; all scenes for 0.
    void DestroyScene(int scene);
    void Keep(SceneObject& object);
    /// New top objects belong to this scene.
    int currentScene = 1;

    void Destroy(SceneObject& object, bool now);
    void Destroy(Component& component, bool now);

private:
    friend class Component;
    friend class SceneObject;
    friend struct Cloner;

    /// Components that want one hook, in script order, then in the order in which they came to life.
    struct Bucket {
        std::vector<Component*> members;
        size_t gaps = 0;
    };

    /// A new object; it wakes up after `init`.
    void Insert(std::unique_ptr<SceneObject> object, SceneObject* parent,
                const std::function<void(SceneObject&)>& init = nullptr);
    void Move(std::unique_ptr<SceneObject> object, SceneObject* parent);
    /// After a change of own flags or parents: wakes or sends to sleep what became active or inactive.
    void Refresh(SceneObject& top);
    void CollectAwakened(SceneObject& object, std::vector<Component*>& components);
    void Wake(std::vector<Component*> components);
    void Create(Component& component);
    void Enable(Component& component);
    void Disable(Component& component);
    void Enlist(Component& component);
    void Delist(Component& component);
    void RunHook(detail::FrameHook hook, void (Component::*method)());
    void ForEachLive(const std::function<void(Component&)>& work);
    void MarkDead(SceneObject& object);
    void End(SceneObject& object);
    void End(Component& component);
    void Bury();
    void Silence(SceneObject& object);
    void CloseGaps(Bucket& bucket, int hook);

    std::vector<std::unique_ptr<SceneObject>> roots_;
    int deadRoots_ = 0;
    std::map<int, Bucket> buckets_[detail::FrameHookCount];
    std::vector<Ref<Component>> newcomers_;
    std::vector<SceneObject*> underConstruction_;
    int building_ = 0;

    std::vector<std::function<void()>> frameEnd_;
    std::vector<SceneObject*> deadObjects_;
    std::vector<Component*> deadComponents_;
};

/// The first component of a class or interface in the open scenes, depth first; on inactive objects only on request.
template <class T>
Ref<T> Find(bool inactiveToo = false);
/// The first active object of that name.
Ref<SceneObject> FindObject(std::string_view name);

/// Marks a top object to stay when the scene is replaced.
void KeepAcrossScenes(Ref<SceneObject> object);

namespace detail {
std::vector<Ref<SceneObject>> SceneRoots();
}

template <class T>
Ref<T> Find(bool inactiveToo) {
    for (const auto& root : detail::SceneRoots())
        if (root->ActiveSelf() || inactiveToo)
            if (Ref<T> found = root->GetInChildren<T>(inactiveToo)) return found;
    return {};
}

template <class T>
std::vector<Ref<T>> FindAll(bool inactiveToo = false) {
    std::vector<Ref<T>> all;
    for (const auto& root : detail::SceneRoots())
        if (root->ActiveSelf() || inactiveToo)
            for (auto& found : root->GetAllInChildren<T>(inactiveToo)) all.push_back(found);
    return all;
}

}
