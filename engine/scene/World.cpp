/*
 * Carries scene objects and components from insertion to burial. Changes of flags or parents end
 * in Refresh, which renews the cached active_ flags down the tree and passes the affected
 * components to Wake or Disable. Enabling a component enters it into one bucket per frame hook
 * that its class has, and RunHook walks these buckets in script order. Destruction goes in steps:
 * Destroy puts to sleep and marks dead, End runs the destroy hooks, and Bury frees the memory.
 * Hooks may create, move or destroy objects at nearly any point, so the loops here work on copies,
 * indexes or lists taken out beforehand.
 */
#include "engine/scene/World.h"

#include <algorithm>

#include "engine/app/App.h"
#include "engine/routine/Routines.h"
#include "engine/ui/Rect.h"

namespace engine {

// Answers a copy, so callers may add or destroy top objects while they loop over it. Dead ones
// still lie in roots_ until Bury and are left out.
std::vector<Ref<SceneObject>> World::Roots() const {
    std::vector<Ref<SceneObject>> all;
    for (const auto& root : roots_)
        if (!root->dead_) all.push_back(root.get());
    return all;
}

// The object stays dormant through Move, so the Refresh in there wakes nothing and `init` can fill
// it before its first hook runs. Inside a Build it stays dormant until the outermost Build ends.
void World::Insert(std::unique_ptr<SceneObject> object, SceneObject* parent,
                   const std::function<void(SceneObject&)>& init) {
    SceneObject& added = *object;
    added.scene_ = currentScene;
    added.dormant_ = true;
    Move(std::move(object), parent);
    if (init) init(added);
    if (building_ > 0) {
        underConstruction_.push_back(&added);
        return;
    }
    added.dormant_ = false;
    Refresh(added);
}

// The parent is set before Refresh, because CollectAwakened reads the parent's active_. The
// reference outlives the std::move, since only the pointer changes hands and the object keeps its
// address.
void World::Move(std::unique_ptr<SceneObject> object, SceneObject* parent) {
    SceneObject& moved = *object;
    moved.parent_ = parent;
    (parent ? parent->children_ : roots_).push_back(std::move(object));
    Refresh(moved);
}

// Builds may nest: inner ones only lower the count again, and the outermost wakes everything at
// once.
void World::Build(const std::function<void()>& build) {
    ++building_;
    Guarded("scene or template", build);
    if (--building_ > 0) return;

    // The list is taken out first, as hooks run by Wake may start another Build that fills it
    // anew.
    auto built = std::exchange(underConstruction_, {});
    // All flags fall before the first object is collected. A child listed before its parent still
    // finds the parent inactive and is skipped, but is then reached through the parent.
    for (SceneObject* object : built) object->dormant_ = false;
    std::vector<Component*> all;
    for (SceneObject* object : built) CollectAwakened(*object, all);
    // One Wake for all, so script order holds across all the objects built and not just within
    // each.
    Wake(std::move(all));
}

/// Renews the cached flags of the subtree and gathers the components whose object changed.
void World::CollectAwakened(SceneObject& object, std::vector<Component*>& components) {
    bool active =
        !object.dead_ && !object.dormant_ && object.activeSelf_ && (!object.parent_ || object.parent_->active_);
    // Children depend on this flag and their own, so an unchanged flag ends the descent. Switching
    // on a child under an inactive parent, for example, changes nothing here.
    if (active == object.active_) return;
    // Must be set before the descent, because the children read it as their parent's state.
    object.active_ = active;
    for (auto& component : object.components_)
        if (!component->dead_) components.push_back(component.get());
    for (auto& child : object.children_) CollectAwakened(*child, components);
}

// All collected components changed in the same direction as the top object: an object can't be
// active below an inactive one, and an unchanged top collects nothing.
void World::Refresh(SceneObject& top) {
    std::vector<Component*> changed;
    CollectAwakened(top, changed);
    if (top.active_)
        Wake(std::move(changed));
    else
        for (Component* component : changed)
            if (!component->owner_->active_) Disable(*component); // a hook may have woken or moved it
}

/// All created hooks run before any enabled one. A hook may send others to sleep again, so each is asked anew.
void World::Wake(std::vector<Component*> components) {
    // The sort is stable, so among equal script orders a parent's components stay before those of
    // its children.
    std::stable_sort(components.begin(), components.end(), [](const Component* a, const Component* b) {
        return a->class_->scriptOrder < b->class_->scriptOrder;
    });
    for (Component* component : components) Create(*component);
    for (Component* component : components) Enable(*component);
}

void World::Create(Component& component) {
    if (component.created_ || component.dead_ || !component.owner_->active_) return;
    // Set before the hook, so that a hook which leads back here doesn't run it twice. It stays set
    // through later sleep, and End asks it whether a destroy hook is due.
    component.created_ = true;
    Guarded(component.class_->name, [&] { component.OnCreated(); });
}

// The component is live and enlisted before OnEnabled runs, so a hook that switches its own
// component off finds a complete state for Disable to undo.
void World::Enable(Component& component) {
    if (component.live_ || component.dead_ || !component.enabled_ || !component.owner_->active_) return;
    component.live_ = true;
    Enlist(component);
    // A component switched off and on before its start can stand in this list twice; StartNew
    // skips the second entry by started_.
    if (!component.started_) newcomers_.push_back(&component);
    Guarded(component.class_->name, [&] { component.OnEnabled(); });
}

void World::Disable(Component& component) {
    // OnDisabled runs only for a component that was enabled, and live_ falls first, so a nested
    // call can't repeat it.
    if (component.live_) {
        component.live_ = false;
        Delist(component);
        Guarded(component.class_->name, [&] { component.OnDisabled(); });
    }
    // Switching off just the component leaves its routines running; they end when its object is
    // inactive or the component is dead.
    if (!component.owner_->active_ || component.dead_) component.StopAllRoutines();
}

// Each component remembers its index per hook, so that Delist needs no search.
void World::Enlist(Component& component) {
    for (int hook = 0; hook < detail::FrameHookCount; ++hook) {
        if (!component.class_->hooks[hook]) continue;
        auto& members = buckets_[hook][component.class_->scriptOrder].members;
        component.places_[hook] = static_cast<int>(members.size());
        members.push_back(&component);
    }
}

// Leaves a null in place of the member, because RunHook may be walking this list and the places of
// the others must stay right. From {A, B, C}, taking out B gives {A, null, C}, and C keeps place
// 2. The script order must be the same as at Enlist, or another bucket would be changed.
void World::Delist(Component& component) {
    for (int hook = 0; hook < detail::FrameHookCount; ++hook) {
        if (component.places_[hook] < 0) continue;
        Bucket& bucket = buckets_[hook][component.class_->scriptOrder];
        bucket.members[static_cast<size_t>(component.places_[hook])] = nullptr;
        ++bucket.gaps;
        component.places_[hook] = -1;
    }
}

void World::RunHook(detail::FrameHook hook, void (Component::*method)()) {
    for (auto& [order, bucket] : buckets_[hook]) {
        // The count is fixed beforehand: what hooks append to this bucket waits for the next run.
        // Members are read by index, since appending may move the vector's storage.
        size_t count = bucket.members.size();
        for (size_t i = 0; i < count; ++i) {
            Component* component = bucket.members[i];
            // Null is a gap left by Delist. Components that are enabled but have not had OnStart
            // get no frame hooks yet.
            if (!component || !component->started_) continue;
            // Caught for each component, so one failing hook doesn't keep the rest from their
            // turn.
            try {
                (component->*method)();
            } catch (...) {
                LogCaught(component->class_->name);
            }
        }
    }
}

// Unlike RunHook, this does not wait for started_, so new components count as soon as they are
// enabled.
void World::RectChanges() {
    for (auto& [order, bucket] : buckets_[detail::FrameHookRectChanged])
        for (size_t i = 0, count = bucket.members.size(); i < count; ++i)
            if (Component* component = bucket.members[i])
                if (Rect* rect = component->owner_->transform.GetRect()) rect->TellChange();
}

void World::StartNew() {
    // OnStart may bring new components to life; they start in this same call, in a further batch.
    while (!newcomers_.empty()) {
        auto batch = std::exchange(newcomers_, {});
        // Empty references must go before the sort, whose comparison reads the class of both
        // sides.
        std::erase_if(batch, [](const Ref<Component>& component) { return !component; });
        std::stable_sort(batch.begin(), batch.end(), [](const Ref<Component>& a, const Ref<Component>& b) {
            return a->class_->scriptOrder < b->class_->scriptOrder;
        });
        for (auto& component : batch) {
            // Asked again, because an earlier OnStart in the batch may have destroyed or disabled
            // this one. A disabled one drops out here, and Enable lists it again later.
            if (!component || !component->live_ || component->started_) continue;
            component->started_ = true;
            Guarded(component->class_->name, [&] { component->OnStart(); });
        }
    }
}

// References are gathered first, so the work may change the scene. Components created on the way
// are not called in this round.
void World::ForEachLive(const std::function<void(Component&)>& work) {
    std::vector<Ref<Component>> all;
    for (auto& root : Roots())
        for (auto& component : root->GetAllInChildren<Component>()) all.push_back(component);
    for (auto& component : all)
        if (component && component->live_) Guarded(component->class_->name, [&] { work(*component); });
}

void World::Pause(bool paused) {
    ForEachLive([&](Component& component) { component.OnAppPaused(paused); });
}
void World::Focus(bool focused) {
    ForEachLive([&](Component& component) { component.OnAppFocused(focused); });
}
void World::Quit() {
    ForEachLive([](Component& component) { component.OnAppQuit(); });
}

// The ending_ flag lets a second call, even one from a hook run by Refresh, pass without queueing
// the object twice. With `now`, destroy hooks run at once, but the memory stays until Bury.
void World::Destroy(SceneObject& object, bool now) {
    if (!object.dead_ && !std::exchange(object.ending_, true)) {
        object.activeSelf_ = false;
        // Runs the OnDisabled hooks before anything is marked dead. The parent's counter is raised
        // afterwards, since a hook may have moved the object.
        Refresh(object);
        (object.parent_ ? object.parent_->deadChildren_ : deadRoots_)++;
        MarkDead(object);
        deadObjects_.push_back(&object);
    }
    if (now) End(object);
}

void World::Destroy(Component& component, bool now) {
    if (!component.dead_ && !std::exchange(component.ending_, true)) {
        component.enabled_ = false;
        // Comes before dead_ is set, so OnDisabled still meets a living component. On an active
        // object Disable leaves the routines alone, hence the explicit stop below.
        Disable(component);
        component.dead_ = true;
        component.MarkDead();
        component.StopAllRoutines();
        ++component.owner_->deadComponents_;
        deadComponents_.push_back(&component);
    }
    if (now) End(component);
}

// Marks everything below as well, but raises no counters for it: these parts are freed together
// with the destroyed object at the top.
void World::MarkDead(SceneObject& object) {
    if (object.dead_) return;
    object.dead_ = true;
    static_cast<Object&>(object).MarkDead();
    for (auto& component : object.components_) {
        if (component->dead_) continue;
        component->dead_ = true;
        component->MarkDead();
        component->StopAllRoutines();
    }
    for (auto& child : object.children_) MarkDead(*child);
}

// Sizes are read anew on each turn, because destroy hooks may add to these lists.
void World::End(SceneObject& object) {
    for (size_t i = 0; i < object.components_.size(); ++i) End(*object.components_[i]);
    for (size_t i = 0; i < object.children_.size(); ++i) End(*object.children_[i]);
}

void World::End(Component& component) {
    if (component.ended_) return;
    component.ended_ = true;
    // A component that never woke gets no destroy hook, as it had no OnCreated either.
    if (component.created_) Guarded(component.class_->name, [&] { component.OnDestroyed(); });
}

void World::EndFrame() {
    // Work that asks for more work at the frame's end fills a new list, which waits for the next
    // frame.
    for (auto& work : std::exchange(frameEnd_, {})) Guarded("end of frame", work);
    Bury();
    // Gaps are closed here, after the frame's hooks, because closing them shifts the indexes that
    // RunHook walks by.
    for (int hook = 0; hook < detail::FrameHookCount; ++hook)
        for (auto& [order, bucket] : buckets_[hook]) CloseGaps(bucket, hook);
}

/// Destroy hooks may destroy more. Nothing is freed before all hooks have run, and a parent's list is searched once.
void World::Bury() {
    if (deadObjects_.empty() && deadComponents_.empty()) return;
    // Goes on until neither list has grown. Indexes are used since the hooks append to both lists.
    for (size_t objects = 0, components = 0; objects < deadObjects_.size() || components < deadComponents_.size();) {
        for (; objects < deadObjects_.size(); ++objects) End(*deadObjects_[objects]);
        for (; components < deadComponents_.size(); ++components) End(*deadComponents_[components]);
        App::Current().Persistent().StopOrphans();
    }

    // These hold the dead until the function ends, so parent_ and owner_ below can still be
    // followed when the parent was taken out first.
    std::vector<std::unique_ptr<SceneObject>> objects;
    std::vector<std::unique_ptr<Component>> components;
    // From {A, dead B, C, dead D} the first call takes B and D, keeps A and C in order and sets
    // the counter to 0; the call for D then returns at once.
    auto takeDead = [](auto& from, auto& to, int& dead) {
        if (dead == 0) return;
        auto firstDead = std::stable_partition(from.begin(), from.end(), [](const auto& item) { return !item->dead_; });
        std::move(firstDead, from.end(), std::back_inserter(to));
        from.erase(firstDead, from.end());
        dead = 0;
    };
    for (SceneObject* object : std::exchange(deadObjects_, {})) {
        SceneObject* parent = object->parent_;
        takeDead(parent ? parent->children_ : roots_, objects, parent ? parent->deadChildren_ : deadRoots_);
    }
    for (Component* component : std::exchange(deadComponents_, {}))
        takeDead(component->owner_->components_, components, component->owner_->deadComponents_);
}

// Hooks of one top object may destroy another on the list, so each reference is tested again
// before use.
void World::DestroyScene(int scene) {
    std::vector<Ref<SceneObject>> leaving;
    for (auto& root : Roots())
        if (!root->survives_ && (scene == 0 || root->scene_ == scene)) leaving.push_back(root);
    for (auto& root : leaving)
        if (root) Destroy(*root, true);
}

/// Services that ask for one another as they end would come back for ever: these end without hooks.
void World::Silence(SceneObject& object) {
    // With live_ cleared, Disable passes over OnDisabled and its Delist, so the component is
    // delisted here. With created_ cleared, End passes over OnDestroyed.
    for (auto& component : object.GetAllInChildren<Component>(true)) {
        if (std::exchange(component->live_, false)) Delist(*component);
        component->created_ = false;
    }
}

void World::Clear() {
    // Destroy hooks may create new top objects, so it repeats until none are left. Rounds 0 to 7
    // run the hooks; from round 8 on the objects are silenced first. Objects marked to survive go
    // too.
    for (int round = 0; !Roots().empty() || !deadObjects_.empty(); ++round) {
        for (auto& root : Roots()) {
            if (!root) continue;
            if (round >= 8) Silence(*root);
            Destroy(*root, true);
        }
        Bury();
    }
    frameEnd_.clear();
}

void World::CloseGaps(Bucket& bucket, int hook) {
    // Closes gaps only when they are more than a quarter: with 8 members, 2 gaps stay and 3 are
    // closed. This spares most frames the renumbering.
    if (bucket.gaps * 4 <= bucket.members.size()) return;
    std::erase(bucket.members, nullptr);
    for (size_t i = 0; i < bucket.members.size(); ++i) bucket.members[i]->places_[hook] = static_cast<int>(i);
    bucket.gaps = 0;
}

std::vector<Ref<SceneObject>> detail::SceneRoots() { return App::Current().Scene().Roots(); }

// Top objects are asked in their order, so among equal names the one under the earlier top object
// wins.
Ref<SceneObject> FindObject(std::string_view name) {
    for (const auto& root : detail::SceneRoots()) {
        if (!root->ActiveSelf()) continue;
        Ref<SceneObject> found;
        root->Visit(false, [&](const SceneObject& object) {
            if (object.name == name) found = const_cast<SceneObject*>(&object);
            return static_cast<bool>(found);
        });
        if (found) return found;
    }
    return {};
}

void KeepAcrossScenes(Ref<SceneObject> object) { App::Current().Scene().Keep(*object); }

void World::Keep(SceneObject& object) {
    // DestroyScene reads the mark on top objects only, so on a child it would have no effect.
    if (object.parent_) {
        LogWarning("only a top object can stay across scenes, and {} has a parent", object.name);
        return;
    }
    object.survives_ = true;
}

}
