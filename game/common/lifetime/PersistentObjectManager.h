#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace common {

/// Keeps scene objects across scene changes and remembers which of them to destroy when the app starts over.
class PersistentObjectManager {
public:
    /// Immortal objects are not listed: nothing below destroys them.
    static void DontDestroyOnLoad(engine::Ref<engine::SceneObject> object, bool isImmortal);
    static void DestroyAll();
    static void DestroyObject(engine::Ref<engine::SceneObject> object);
    static void DestroyObjectsByName(const std::vector<std::string>& objectNames);
};

}
