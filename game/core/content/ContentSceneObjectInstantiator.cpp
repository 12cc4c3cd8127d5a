/*
 * Loads templates by address and makes objects from them. Requests by type are resolved through
 * the lookups and end in the overload that takes a reference, which spawns at once or queues until
 * `OnLoaded`. Each object carries a `ContentIdentifier` whose `Destroyed` event leads to `Remove`.
 * The shared `templates` map keeps the load handle, queue and object count of each address, and an
 * entry goes when its count is 0 and its queue is empty.
 */
#include "game/core/content/ContentSceneObjectInstantiator.h"

#include <deque>

#include "game/core/content/ContentAssetLookup.h"
#include "game/core/content/ContentIdentifier.h"
#include "game/core/content/ContentPanelLookup.h"

namespace core {

namespace {

constexpr std::string_view Tag = "Content";

const ContentReference<>* Listed(const ContentReference<>* reference, auto type) {
    if (!reference) CustomLogger::LogError(Tag, EnumName(type) + " is null");
    return reference;
}

}

struct ContentSceneObjectInstantiator::SpawnInfo {
    Ref<SceneObject> parentTransform;
    // Holds more than one when later requests joined this one; all of them get the same object.
    std::vector<OnCompleteDelegate> onComplete;

    void Complete(const Ref<SceneObject>& object) const {
        for (const OnCompleteDelegate& callback : onComplete)
            if (callback) Guarded("content callback", [&] { callback(object); });
    }
};

struct ContentSceneObjectInstantiator::Template {
    std::shared_ptr<ContentLoad<void>> assetOperationHandle;
    std::deque<SpawnInfo> queuedSpawnRequests;
    // Living objects made from the template, plus one while `OnLoaded` is serving a request.
    int spawnedObjects = 0;
};

Global<std::map<std::string, ContentSceneObjectInstantiator::Template>> ContentSceneObjectInstantiator::templates;

void ContentSceneObjectInstantiator::InstantiateAssetAsync(ContentAssetType assetType, Ref<SceneObject> parentTransform,
                                                           OnCompleteDelegate OnCompleteAction) {
    const auto& assets = *ContentAssetLookup::assetLookup;
    if (auto* reference = Listed(assets.contains(assetType) ? &assets.at(assetType) : nullptr, assetType))
        InstantiateAssetAsync(*reference, parentTransform, std::move(OnCompleteAction), false);
}

void ContentSceneObjectInstantiator::InstantiateAssetAsync(ui::PanelType panelType, Ref<SceneObject> parentTransform,
                                                           OnCompleteDelegate OnCompleteAction,
                                                           const std::string& panelClass) {
    if (auto* reference = Listed(ContentPanelLookup::Find(panelType, panelClass), panelType))
        InstantiateAssetAsync(*reference, parentTransform, std::move(OnCompleteAction), true);
}

void ContentSceneObjectInstantiator::InstantiateAssetAsync(const ContentReference<>& assetReference,
                                                           Ref<SceneObject> parentTransform,
                                                           OnCompleteDelegate OnCompleteAction, bool appendOnComplete) {
    const std::string address = assetReference.address;
    Template& source = (*templates)[address];
    auto& [handle, queue, spawned] = source;
    // Once loaded, nothing is queued or joined: each request makes its own object, and the
    // callback runs before this call returns.
    if (handle && handle->Succeeded()) return SpawnSceneObject(address, {parentTransform, {OnCompleteAction}});
    // The joining request's parent is dropped, as the object goes under that of the first. Two
    // panel requests during a load give one object and two callbacks; with `appendOnComplete`
    // false they give two objects.
    if (appendOnComplete && !queue.empty())
        queue.front().onComplete.push_back(std::move(OnCompleteAction));
    else
        queue.push_back({parentTransform, {std::move(OnCompleteAction)}});
    // A load is already under way, and its `OnLoaded` will serve what was just queued.
    if (handle) return;
    handle = Content::Load<void>(address);
    // Captures the address by value, not the entry, because the load may end after this call has
    // returned.
    handle->WhenDone([address] { OnLoaded(address); });
}

void ContentSceneObjectInstantiator::OnLoaded(const std::string& address) {
    Template& source = (*templates)[address];
    if (!source.assetOperationHandle->Succeeded()) {
        CustomLogger::LogError(Tag,
                               fmt::format("{} can't be loaded: {}", address, source.assetOperationHandle->Error()));
        // Moved out and erased before anyone is told, so a callback that asks again starts a new
        // load and can't change the queue being walked here.
        Template failed = std::move(source);
        templates->erase(address); // so that the next request tries again
        for (const SpawnInfo& request : failed.queuedSpawnRequests) request.Complete({});
        return;
    }
    auto& queue = source.queuedSpawnRequests;
    while (!queue.empty()) {
        // Taken off the queue before its callbacks run, since they may ask for the same template
        // or destroy the object.
        SpawnInfo next = std::move(queue.front());
        queue.pop_front();
        // If a callback destroys the new object at once, the count goes 1, 2, 1 and the entry
        // stays. Without this it would go 0, 1, 0, and with an empty queue `Remove` would erase
        // the entry that `source` and `queue` refer to.
        ++source.spawnedObjects; // holds the template meanwhile
        SpawnSceneObject(address, next);
        --source.spawnedObjects;
    }
    // Needed when no object is left after the queue was served, as then no later `Remove` would
    // let the template go.
    ReleaseUnused(address);
}

void ContentSceneObjectInstantiator::SpawnSceneObject(const std::string& address, const SpawnInfo& request) {
    auto instance = Content::Instantiate(address, request.parentTransform, [&](SceneObject& made) {
        auto identifier = made.GetOrAdd<ContentIdentifier>();
        identifier->AssetReference = address;
        identifier->Destroyed.Add(&Remove);
        // Matched by the one count down in `Remove` when this object is destroyed.
        ++(*templates)[address].spawnedObjects;
    });
    // All that it needs is loaded, so it is made now or never.
    if (!instance->FinishNow()) {
        CustomLogger::LogError(Tag, fmt::format("{} can't be made: {}", address, instance->Error()));
        instance->Release();
    }
    request.Complete(instance->Object());
}

void ContentSceneObjectInstantiator::Remove(const ContentReference<>& assetReference, SceneObject&) {
    --(*templates)[assetReference.address].spawnedObjects;
    ReleaseUnused(assetReference.address);
}

void ContentSceneObjectInstantiator::ReleaseUnused(const std::string& address) {
    auto found = templates->find(address);
    // Uses `find` because `[]` would create the very entry that is to be gone.
    if (found == templates->end()) return;
    if (found->second.spawnedObjects == 0 && found->second.queuedSpawnRequests.empty()) templates->erase(found);
}

}
