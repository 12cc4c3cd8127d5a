#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/content/ContentReference.h"
#include "game/core/content/ContentAssetType.h"
#include "game/ui/panel/PanelType.h"

namespace core {

/// Makes panels and other objects from content templates. A template is loaded once, when it is first asked for, and
/// let go when the last object made from it is destroyed.
class ContentSceneObjectInstantiator {
public:
    /// Gets the new object, or none when its content could not be loaded.
    using OnCompleteDelegate = std::function<void(Ref<SceneObject>)>;

    // What the lookups don't list is logged, and nobody is called back.

    /// A new object for each request.
    static void InstantiateAssetAsync(ContentAssetType assetType, Ref<SceneObject> parentTransform,
                                      OnCompleteDelegate OnCompleteAction);
    /// Those who ask while the panel is loading get the same one.
    static void InstantiateAssetAsync(ui::PanelType panelType, Ref<SceneObject> parentTransform,
                                      OnCompleteDelegate OnCompleteAction, const std::string& panelClass = "");
    /// `appendOnComplete`: join a request that waits for this template, if there is one.
    static void InstantiateAssetAsync(const ContentReference<>& assetReference, Ref<SceneObject> parentTransform,
                                      OnCompleteDelegate OnCompleteAction, bool appendOnComplete);

private:
    struct SpawnInfo;
    struct Template;
    /// Those in use, by address.
    static Global<std::map<std::string, Template>> templates;

    static void OnLoaded(const std::string& address);
    static void SpawnSceneObject(const std::string& address, const SpawnInfo& request);
    static void Remove(const ContentReference<>& assetReference, SceneObject& obj);
    static void ReleaseUnused(const std::string& address);
};

}
